import { App } from '../../core/App';
import { type Group, ItemRenderer, stopTweens, tween, UIEvent } from '../../engine';
import { withSkin } from '../../ui';
import { changbanpo, ONE_SERVER } from './mode';
import type { Find, Squad } from './types';

/** Name of a clip, and the position of its frames relative to the feet. */
type Placed = readonly [name: string, x: number, y: number];

const UP: Placed = ['q_nan_move_u', -85, -115];
const DOWN: Placed = ['q_nan_move_d', -90, -115];
const CLASH: Placed = ['jzcbp_mc_bhgr', -160, -115];
const LYING = [-195, -190] as const;

const OWN = 0xecd235;
const OTHERS = 0xffffff;

const play = (group: Group, [name, x, y]: Placed, done?: () => void): void =>
  void App.MCUtils.addUIEffect(group, name, x, y, done ? 1 : -1, done);
const stop = (group: Group, clips: readonly Placed[]): void => {
  for (const [name] of clips) App.MCUtils.removeEffect(group, name);
};

/** Distance, rotation and duration when a beaten squad is thrown off the road. */
const THROW = { far: 200, turn: 720, ms: 500 };

/** A squad on its way. */
export class ChangbanpoGameItem extends withSkin(ItemRenderer<Squad>, 'ChangbanpoGameItemSkin') {
  /** Whether the squad belongs to the player's camp, which marches upwards. */
  own = true;
  #walks?: Placed;

  constructor() {
    super();
    this.wire(UIEvent.REMOVED, this.#leave, this);
  }

  protected override dataChanged(): void {
    const { aid, name, svrName, hp, mk } = this.data;
    this.#walk(this.own ? UP : DOWN);
    this.lbName.text = changbanpo.data.ty === ONE_SERVER ? name : `${name}.${svrName}`;
    this.lbName.textColor = aid === App.UserData.avatar.id ? OWN : OTHERS;
    this.hpPro.visible = true;
    this.hpPro.value = 100 * hp;
    this.grpMk.visible = Boolean(mk);
    this.lbMk.text = mk ?? '';
  }

  #walk(clip: Placed): void {
    if (this.#walks === clip) return;
    if (this.#walks) stop(this.wGroup, [this.#walks]);
    this.#walks = clip;
    play(this.wGroup, clip);
  }

  #strip(): void {
    this.lbName.text = '';
    this.hpPro.visible = this.grpMk.visible = false;
  }

  /** Shows a fight between unnamed squads, after which one of them is thrown off the road. */
  showZD(done: () => void): void {
    this.#strip();
    play(this.wGroup, CLASH, () => this.showXZ(done));
  }

  showXZ(done: () => void): void {
    this.#strip();
    const up = Math.random() > 0.5;
    const way = up ? -1 : 1;
    this.#walk(up ? DOWN : UP);
    const { far, turn, ms } = THROW;
    tween(this)
      .to({ x: this.x + way * far, y: this.y + way * far, rotation: way * turn }, ms)
      .call(done);
  }

  /** Resets the object before it is used again. */
  #leave(): void {
    stopTweens(this);
    stop(this.wGroup, [UP, DOWN, CLASH]);
    this.#walks = undefined;
    this.rotation = 0;
    this.#strip();
  }
}

interface Kind {
  idle: Placed;
  /** Effect when a squad uses it. */
  used?: Placed;
}

const KINDS: Record<number, Kind> = {
  1: { idle: ['jzcbp_mc_zd_dj', ...LYING], used: ['jzcbp_mc_zd_bz', ...LYING] },
  2: { idle: ['jzcbp_mc_ljf_s', ...LYING], used: ['jzcbp_mc_ljf_b', ...LYING] },
  3: { idle: ['jzcbp_mc_xz', ...LYING] },
};
const CLIPS = Object.values(KINDS).flatMap(({ idle, used }) => (used ? [idle, used] : [idle]));

/** Powder, a whirlwind or a chest on a road. */
export class ChangbanpoEventItem extends withSkin(ItemRenderer<Find>, 'ChangbanpoGameItemSkin') {
  constructor() {
    super();
    // Also stops clips that are still loading, before the object is used again.
    this.wire(UIEvent.REMOVED, () => stop(this.wGroup, CLIPS), this);
  }

  protected override dataChanged(): void {
    this.lbName.text = '';
    this.hpPro.visible = this.grpMk.visible = false;
    const kind = KINDS[this.data.tid];
    if (kind) play(this.wGroup, kind.idle);
  }

  showTx(): void {
    const { idle, used } = KINDS[this.data.tid] ?? {};
    if (idle) stop(this.wGroup, [idle]);
    if (used) play(this.wGroup, used, () => this.removeFromParent());
    else this.removeFromParent();
  }
}
