import { App } from '../../core/App';
import { coerceRecord } from '../../core/coerce';
import { GameData } from '../../core/GameData';
import { ui } from '../../core/ui';
import { type Image, Shape } from '../../engine';
import { DialogView, ItemConfig, Row, StringUtils, TWO_UNITS, withSkin } from '../../ui';
import { NEXT_LIGHT } from '../shared/marks';
import { StageState, stagePicture } from '../shared/stages';
import { checkpointsOf, type Garrison, lastCleared, type RoadPlace, stageStateOf, territory } from './mode';
import { HELP, showTries } from './TerritoryView';

const DETAILS_VIEW = 51403;
/** Pictures of the lands. */
const LAND_PICTURES = ['kjpt_bg_donghai_jpg', 'kjpt_bg_xiyu_jpg', 'kjpt_bg_nanjiang_jpg', 'kjpt_bg_beimo_jpg'];

/** Values for the fields of a garrison that the server omits. */
const EMPTY_GARRISON: Garrison = { hs: {}, sc: 0, n: '' };

/** A checkpoint, and its defenders (`vo`). */
export interface Post {
  place: RoadPlace;
  vo: Garrison;
}

/** A storey of a land: the road from one checkpoint to the next. */
export class TerritoryLevelView extends withSkin(DialogView, 'TerritoryLevelViewSkin', 'release_territorylevel') {
  protected override readonly dialog = { title: 21233, back: 51400, help: HELP };
  #place: RoadPlace = [1, 1, 1];
  #posts: Post[] = [];

  override open(...place: RoadPlace): void {
    super.open();
    this.#place = place;
    this.leftTip.text = App.tr(21231);
    this.rightTip.text = App.tr(21232);
    this.imgLand.source = LAND_PICTURES[place[0] - 1] ?? LAND_PICTURES[0]!;
    showTries(this.scope, this);
    this.scope.tap(this.leftBtn, () => this.#go(-1));
    this.scope.tap(this.rightBtn, () => this.#go(1));
    this.#posts = [];
    territory.follow(this.scope, () => this.#draw());
    this.scope.load(() => this.#loadDefenders());
  }

  #go(step: number): void {
    const [land, storey] = this.#place;
    this.#place = [land, storey + step, lastCleared(land, storey + step) || 1];
    this.#posts = [];
    this.#draw();
    this.#loadDefenders();
  }

  /** Loads the defenders of the checkpoints. A reply for a storey that is no longer shown is ignored. */
  #loadDefenders(): void {
    const [land, storey] = this.#place;
    this.scope.wait(territory.proxy.garrisons(land, storey), reply => {
      if (!reply || land !== this.#place[0] || storey !== this.#place[1]) return;
      const garrisons = Object.values(reply.tnv ?? {}).map(vo => coerceRecord(EMPTY_GARRISON, vo, 'garrison'));
      this.#posts = garrisons.map((vo, index) => ({ place: [land, storey, index + 1], vo }));
      this.#draw();
    });
  }

  #draw(): void {
    const [land, storey] = this.#place;
    const last = lastCleared(land, storey);
    this.tip.text = App.tr(21221, storey);
    this.scope.countdown(this.tipTime, territory.data.ccd, { text: 21220, form: TWO_UNITS });
    for (const [index, piece] of (this.mapGp.children as Image[]).entries()) piece.visible = last > index;
    this.leftBtn.visible = this.leftTip.visible = storey > 1 && lastCleared(land, storey - 1) > 0;
    const isStoreyCleared = last >= checkpointsOf(land, storey).length;
    const canGoUp =
      lastCleared(land, storey + 1) > 0 || (isStoreyCleared && checkpointsOf(land, storey + 1).length > 0);
    this.rightBtn.visible = this.rightTip.visible = canGoUp;
    this.#placeCheckpoints(land);
  }

  /** Places the checkpoints along the land's road. */
  #placeCheckpoints(land: number): void {
    const { lvGp } = this;
    const spots = String(GameData.config['territory_type']?.[land]?.coordinate).split('|');
    while (lvGp.numChildren < spots.length) lvGp.addChild(new TerritoryLevelItemRenderer());
    for (const [index, node] of (lvGp.children as TerritoryLevelItemRenderer[]).entries()) {
      const [x = 0, y = 0] = (spots[index] ?? '').split(',').map(Number);
      node.visible = index < this.#posts.length;
      if (node.visible) Object.assign(node, { x, y, data: { ...this.#posts[index] } });
    }
  }
}

/** Radius of the circle to which a head is cropped. */
const RADIUS = 32;

export class TerritoryLevelItemRenderer extends withSkin(Row<Post>, 'TerritoryLevelItemRendererSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.head.mask = this.btnGp.addChild(new Shape().circle(this.head.x + RADIUS, this.head.y + RADIUS, RADIUS));
  }

  protected draw({ place, vo: { hs: generals, sc: power } }: Post): void {
    const state = stageStateOf(place);
    const [, storey, checkpoint] = place;
    const [leader] = Object.values(generals);
    this.taizi.source = stagePicture('tent', state);
    this.hg.visible = this.head.visible = state !== StageState.LOCKED;
    this.head.source = leader ? ItemConfig.getItemIcon(leader.tid) : '';
    this.tip.visible = this.tipAni.visible = state === StageState.NEXT;
    this.labName.text = App.tr(21225, storey, checkpoint);
    this.labPower.text = StringUtils.getResourcesStr(power);
    if (state === StageState.NEXT) this.scope.clip(this.tipAni, NEXT_LIGHT);
    this.scope.tap(this.btnGp, () => {
      if (state === StageState.LOCKED) ui.toast(App.tr(21224));
      else App.ViewMgr.open(DETAILS_VIEW, this.data);
    });
  }
}
