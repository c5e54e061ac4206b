import { BattleProxy } from '../../battle/BattleProxy';
import { bindShareButton } from '../../common';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { ItemRenderer } from '../../engine';
import type { RecordItemRendererSkin } from '../../skins.gen';
import { ChatNewConfig, Row, withSkin } from '../../ui';
import { hall } from './hall';
import type { Fight, RecordModel, RecordSide } from './RecordModel';
import { RecordProxy } from './RecordProxy';

/** Sides of a fight, in the field `w`. */
const [LEFT, RIGHT] = [0, 1];
const HALL_WINDOW = 48000;
const OWN_WINDOW = 48001;

const record = (): RecordModel => App.UserData.record;

/** One side of a fight: the player and his combat power. */
export class RecordHeadItemRenderer extends withSkin(
  ItemRenderer<{ side: RecordSide; w: number }>,
  'RecordHeadItemRendererSkin',
) {
  protected override dataChanged(): void {
    const { side, w } = this.data;
    this.bg.source = w === RIGHT ? 'lxg_img_dzh_png' : 'lxg_img_dzl_png';
    this.head.source = AvatarConfig.headOf(side.h);
    this.lv.text = String(side.l);
    this.namelb.text = side.sa ? `${side.sa}.${side.n}` : side.n;
    this.rbit.text = String(side.p);
  }
}

/** Parts that all views of a fight have. */
type Parts = Pick<
  RecordItemRendererSkin,
  'titlelb' | 'lw' | 'rw' | 'lh' | 'rh' | 'imgCollect' | 'shareNum' | 'likeNum' | 'videoNum' | 'likeBtn'
>;

export function showFight(parts: Parts, { sy, cg, win, lef, rig }: Fight): void {
  parts.titlelb.text = record().getBattleName(sy, cg);
  parts.lw.source = win ? 'bwc_s_png' : 'bwc_bai_png';
  parts.rw.source = win ? 'bwc_bai_png' : 'bwc_s_png';
  parts.lh.data = { side: lef, w: LEFT };
  parts.rh.data = { side: rig, w: RIGHT };
}

export function showCounters(parts: Parts, { co, sn, ln, pn, rl }: Fight): void {
  parts.imgCollect.source = co ? 'zd_btn_cxb_png' : 'zd_btn_cxa_png';
  parts.shareNum.text = String(sn);
  parts.likeNum.text = String(ln);
  parts.videoNum.text = String(pn);
  parts.likeBtn.setEnabled(!rl);
}

/** Returns the template for sharing a fight in the chat, and its values. */
export const sharedFight = ({ lef, rig, fid, ty = 0 }: Fight): [unknown, ...unknown[]] => [
  ChatNewConfig.chat_init['battleShare']?.value,
  lef.n,
  rig.n,
  fid,
  ty,
];

/** Replays a fight. Afterwards the player returns to the same place in the hall. */
export function watch(
  { fid, ty }: Fight,
  ...place: [list: number, style?: number, fid?: number | string, ty?: number]
) {
  const back = () => hall().openView(...place);
  void BattleProxy.inst().reportPlayBackReq(fid, ty, 0, undefined, back);
}

export interface ListedFight {
  /** Number of the list that contains the fight. */
  staly: number;
  inf: Fight;
}

export class RecordItemRenderer extends withSkin(Row<ListedFight>, 'RecordItemRendererSkin') {
  protected override draw({ staly, inf }: ListedFight): void {
    const { scope } = this;
    const { sy, fid, ty, rl } = inf;
    const openFight = () => hall().openView(staly, sy, fid, ty);
    showFight(this, inf);
    showCounters(this, inf);
    this.lLook.textFlow = App.tr2(16220);
    this.likeBtn.setRedPoint(!rl && staly >= 0 && record().getRed());
    scope.tap(this.videoBtn, () => watch(inf, staly));
    scope.tap(this.likeBtn, () => void RecordProxy.inst().likeReq(sy, fid));
    scope.tap(this.imgCollect, () => void RecordProxy.inst().collectReq(sy, fid));
    scope.tap(this.lLook, openFight);
    scope.tap(this.gpBtn, openFight);
    const view = App.ViewMgr.getOpenView(staly < 0 ? OWN_WINDOW : HALL_WINDOW)!;
    bindShareButton(scope, view, this.shareBtn, () => sharedFight(inf));
  }
}
