import { App } from '../../core/App';
import { type Group, ItemRenderer, stopTweens, tween, UIEvent } from '../../engine';
import { withSkin } from '../../ui';
import { showName } from '../shared/map/Walker';
import { changbanpo, ONE_SERVER } from './mode';
import type { RoadObject, Squad } from './types';

/** Name of a clip, and the position of its frames relative to the feet. */
type Clip = readonly [name: string, x: number, y: number];

const UP: Clip = ['q_nan_move_u', -85, -115];
const DOWN: Clip = ['q_nan_move_d', -90, -115];
const CLASH: Clip = ['jzcbp_mc_bhgr', -160, -115];
/** Position of the frames of objects. */
const OBJECT_OFFSET = [-195, -190] as const;

const play = (group: Group, [name, x, y]: Clip, done?: () => void): void =>
  void App.MCUtils.addUIEffect(group, name, x, y, done ? 1 : -1, done);
const stop = (group: Group, clips: readonly Clip[]): void => {
  for (const [name] of clips) App.MCUtils.removeEffect(group, name);
};

/** Distance, rotation and duration when a beaten squad is thrown off the road. */
const THROW = { far: 200, turn: 720, ms: 500 };

/** A squad on its way. */
export class ChangbanpoGameItem extends withSkin(ItemRenderer<Squad>, 'ChangbanpoGameItemSkin') {
  /** Whether the squad belongs to the player's camp, which marches upwards. */
  own = true;
  #clip?: Clip;

  constructor() {
    super();
    this.onPermanent(UIEvent.REMOVED, this.#reset, this);
  }

  protected override dataChanged(): void {
    const { aid, name, svrName, hp, mk } = this.data;
    this.#walk(this.own ? UP : DOWN);
    const fullName = changbanpo.data.ty === ONE_SERVER ? name : `${name}.${svrName}`;
    showName(this.lbName, fullName, aid === App.UserData.avatar.id);
    this.hpPro.visible = true;
    this.hpPro.value = 100 * hp;
    this.grpMk.visible = Boolean(mk);
    this.lbMk.text = mk ?? '';
  }

  #walk(clip: Clip): void {
    if (this.#clip === clip) return;
    if (this.#clip) stop(this.wGroup, [this.#clip]);
    this.#clip = clip;
    play(this.wGroup, clip);
  }

  #hideLabels(): void {
    this.lbName.text = '';
    this.hpPro.visible = this.grpMk.visible = false;
  }

  /** Shows a fight between unnamed squads, after which one of them is thrown off the road. */
  showZD(done: () => void): void {
    this.#hideLabels();
    play(this.wGroup, CLASH, () => this.showXZ(done));
  }

  /** Throws the squad off the road. */
  showXZ(done: () => void): void {
    this.#hideLabels();
    const up = Math.random() > 0.5;
    const direction = up ? -1 : 1;
    this.#walk(up ? DOWN : UP);
    const { far, turn, ms } = THROW;
    tween(this)
      .to({ x: this.x + direction * far, y: this.y + direction * far, rotation: direction * turn }, ms)
      .call(done);
  }

  /** Resets the object before it is used again. */
  #reset(): void {
    stopTweens(this);
    stop(this.wGroup, [UP, DOWN, CLASH]);
    this.#clip = undefined;
    this.rotation = 0;
    this.#hideLabels();
  }
}

interface Kind {
  idle: Clip;
  /** Effect when a squad uses it. */
  used?: Clip;
}

/** Clips by type of object: powder, a whirlwind or a chest. */
const KINDS: Record<number, Kind> = {
  1: { idle: ['jzcbp_mc_zd_dj', ...OBJECT_OFFSET], used: ['jzcbp_mc_zd_bz', ...OBJECT_OFFSET] },
  2: { idle: ['jzcbp_mc_ljf_s', ...OBJECT_OFFSET], used: ['jzcbp_mc_ljf_b', ...OBJECT_OFFSET] },
  3: { idle: ['jzcbp_mc_xz', ...OBJECT_OFFSET] },
};
const CLIPS = Object.values(KINDS).flatMap(({ idle, used }) => (used ? [idle, used] : [idle]));

/** Powder, a whirlwind or a chest on a road. */
export class ChangbanpoEventItem extends withSkin(ItemRenderer<RoadObject>, 'ChangbanpoGameItemSkin') {
  constructor() {
    super();
    // Also stops clips that are still loading, before the object is used again.
    this.onPermanent(UIEvent.REMOVED, () => stop(this.wGroup, CLIPS), this);
  }

  protected override dataChanged(): void {
    this.lbName.text = '';
    this.hpPro.visible = this.grpMk.visible = false;
    const kind = KINDS[this.data.tid];
    if (kind) play(this.wGroup, kind.idle);
  }

  /** Shows that a squad has used the object, and removes it. */
  showTx(): void {
    const { idle, used } = KINDS[this.data.tid] ?? {};
    if (idle) stop(this.wGroup, [idle]);
    if (used) play(this.wGroup, used, () => this.removeFromParent());
    else this.removeFromParent();
  }
}
