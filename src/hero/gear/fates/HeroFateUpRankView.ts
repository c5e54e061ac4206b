import { explain, leadToRecharge } from '../../../common';
import { payAll } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { GameUtils } from '../../../core/GameUtils';
import { type KV, pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { ItemRenderer, type Label, Rows } from '../../../engine';
import { ItemConfig, StringUtils, UIUtils, withSkin } from '../../../ui';
import { HeroEvent } from '../../HeroEvent';
import { HeroFateConfig } from '../../HeroFateConfig';
import { HeroProxy } from '../../HeroProxy';
import { starValue } from './popups';

const ADVANCE_TYPE = 2;
/** Position of the next level on the track. Reached levels are before it. */
const NEXT_PLACE = 3;
const MOVE_MS = 200;
const TOTAL_ATTRIBUTES = [101, 201, 301, 401];

interface TrackLevel {
  id: number;
  imgNameStr: string;
  isSelect: boolean;
  isActive: boolean;
  isAdvance: boolean;
  attr: string;
}

/** Returns the level for each position of the track; 0 if the position is empty. */
export function trackLevels(level: number, top: number, places: number): number[] {
  const first = level < NEXT_PLACE ? NEXT_PLACE - level : 0;
  const from = level < NEXT_PLACE ? 1 : level - (level >= top ? NEXT_PLACE : NEXT_PLACE - 1);
  return Array.from({ length: places }, (_, place) => {
    const shown = from + place - first;
    return place < first || shown > top ? 0 : shown;
  });
}

/** A level on the track. */
export class HeroFateUpRankItemRenderer extends withSkin(ItemRenderer<TrackLevel>, 'HeroFateUpRankItemRendererSkin') {
  protected override dataChanged(): void {
    const { imgNameStr, isSelect, isActive, isAdvance, attr } = this.data;
    this.imgName.source = imgNameStr;
    this.imgBg.source = isAdvance ? 'mxjj_img_hxd_png' : 'mxjj_img_lxd_png';
    this.imgIcon.source = isAdvance ? 'mxjj_img_hsx_png' : 'mxjj_img_lsx_png';
    this.imgLight.visible = isSelect;
    UIUtils.setGrayFilter(this.imgIcon, !isActive);
    const [gain] = starValue(pairs(attr));
    this.labAttr.textFlow = gain ? App.tr2(19110, gain.name, gain.text) : [];
  }
}

export class HeroFateUpRankCostItemRenderer extends withSkin(ItemRenderer<KV>, 'HeroFateUpRankCostItemRendererSkin') {
  protected override dataChanged(): void {
    const { k, v } = this.data;
    const own = ItemConfig.getItemCount(k);
    const itemData = ItemConfig.getItemData(k);
    if (itemData) this.icon.data = { itemData, scale: 0.8, isBottom: false };
    this.labName.text = itemData?.name ?? '';
    const [have, need] = [own, v].map(count => StringUtils.getResourcesStr(count));
    this.labCount.textFlow = App.tr2(own >= v ? 19108 : 19109, have, need);
  }
}

/** Raises the rank of all fates, level by level on a track of stars. */
export class HeroFateUpRankView extends withSkin(BaseUiView, 'HeroFateUpRankSkin', 'release_fateuprank') {
  /** Whether the track is moving. */
  isPlay = false;
  /** Whether a request is pending. */
  isUpRank = false;
  /** The level that was shown last. */
  advanceId?: number;
  #places: { x: number; y: number; scale: number }[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTotals.text = App.tr(19105);
    this.labCosts.text = App.tr(19106);
    this.listCost.renderer = HeroFateUpRankCostItemRenderer;
    this.#places = this.#nodes.map(({ x, y, scaleX }) => ({ x, y, scale: scaleX }));
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnUp, this.#up, this);
    this.scope.tap(this.btnHelp, () => explain(App.tr(19113), App.tr(19114)));
    this.scope.on([HeroEvent.FATE_UP_RANK, CommEvent.DAOJU_GX], this.#show, this);
    this.scope.onEnd(() => {
      this.isPlay = this.isUpRank = false;
      this.advanceId = undefined;
      this.#resetNodes();
    });
    this.#show();
  }

  get #nodes(): HeroFateUpRankItemRenderer[] {
    return this.gTrack.children as HeroFateUpRankItemRenderer[];
  }
  get #level(): number {
    return App.UserData.hero.getFateUpRankId();
  }
  get #next() {
    return HeroFateConfig.advanced[this.#level + 1];
  }

  #show(): void {
    const level = this.#level;
    const shouldMove = Boolean(this.#next) && !this.isPlay && this.advanceId !== undefined && this.advanceId !== level;
    this.advanceId = level;
    this.labRank.text = String(HeroFateConfig.advanced[level]?.degree ?? 0);
    if (shouldMove) this.#move();
    else if (!this.isPlay) this.#drawTrack();
    const totals = HeroFateConfig.getAttrValueById(level);
    const lines = starValue(TOTAL_ATTRIBUTES.map(k => ({ k, v: totals[k] ?? 0 })));
    for (const [index, label] of (this.gTotals.children as Label[]).entries())
      label.textFlow = App.tr2(19107, lines[index]!.name, lines[index]!.text);
    this.#showCosts();
  }

  #drawTrack(): void {
    const top = Object.keys(HeroFateConfig.advanced).length;
    const levels = trackLevels(this.#level, top, this.#places.length);
    for (const [place, node] of this.#nodes.entries()) {
      const id = levels[place]!;
      const row = HeroFateConfig.advanced[id];
      node.visible = Boolean(row);
      if (!row) continue;
      const { icon: imgNameStr, type, attr } = row;
      const isSelect = id === this.#level + 1;
      node.data = {
        id,
        imgNameStr,
        isSelect,
        isActive: place <= NEXT_PLACE,
        isAdvance: Number(type) === ADVANCE_TYPE,
        attr,
      };
    }
  }

  /** Moves every node to the previous position. The first node moves to the end of the track. */
  #move(): void {
    this.isPlay = true;
    this.gTrack.addChild(this.#nodes[0]!);
    this.#drawTrack();
    const last = this.#nodes.at(-1)!;
    const shown = last.visible;
    last.visible = false;
    for (const [place, node] of this.#nodes.entries()) {
      const { x, y, scale } = this.#places[place]!;
      if (node === last) Object.assign(node, { x, y, scale });
      else this.scope.tween(node).to({ x, y, scale }, MOVE_MS);
    }
    this.scope.after(MOVE_MS, () => {
      last.visible = shown;
      this.isPlay = false;
    });
  }

  #resetNodes(): void {
    for (const [place, node] of this.#nodes.entries()) Object.assign(node, this.#places[place]);
  }

  #showCosts(): void {
    const next = this.#next;
    this.gCosts.visible = Boolean(next);
    this.listCost.rows = new Rows(pairs(next?.consume));
    this.btnUp.label = App.tr(next ? (Number(next.type) === ADVANCE_TYPE ? 19103 : 19102) : 19104);
    this.btnUp.setRedPoint(Boolean(next) && App.UserData.hero.getFateUpRankRed());
    const { k, v } = GameUtils.str2kv1(next?.condition ?? '0:0');
    this.labCondition.visible = App.UserData.hero.getAllFateActiveUseItemCount() < v;
    this.labCondition.textFlow = App.tr2(19111, v, ItemConfig.getItemName(k));
  }

  #up(): void {
    const next = this.#next;
    if (this.isPlay || this.isUpRank) return;
    if (!next) {
      ui.toast(App.tr(19112));
      return;
    }
    const { k, v } = GameUtils.str2kv1(next.condition);
    if (App.UserData.hero.getAllFateActiveUseItemCount() < v) {
      ui.toast(App.tr(19115, v, ItemConfig.getItemName(k)));
      return;
    }
    payAll(pairs(next.consume), () => this.#send(), leadToRecharge);
  }

  /** Sends the request. The button is enabled again after any reply, including a refusal. */
  async #send(): Promise<void> {
    this.isUpRank = true;
    await HeroProxy.inst().upRankHeroFateReq();
    this.isUpRank = false;
  }
}
