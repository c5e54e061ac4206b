import { App } from '../../core/App';
import { type Group, ItemRenderer, stopTweens, tween, UIEvent } from '../../engine';
import { withSkin } from '../../ui';
import { changbanpo, ONE_SERVER } from './mode';
import type { Find, Squad } from './types';

/** A clip, and where the corner of its frames stands from the feet. */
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

/** How far and how fast whoever has lost is thrown off the road. */
const THROW = { far: 200, turn: 720, ms: 500 };

/** A squad on its way. */
export class ChangbanpoGameItem extends withSkin(ItemRenderer<Squad>, 'ChangbanpoGameItemSkin') {
  /** Its camp is the player's: it marches upwards. */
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

  /** Two squads have met: nobody sees who, and one of them flies out of the dust. */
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

  /** Whoever takes it next finds it as new. */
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
  /** What is seen when somebody comes upon it. */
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
    // Whoever takes it next finds nothing in it, also of what was still to come.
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
