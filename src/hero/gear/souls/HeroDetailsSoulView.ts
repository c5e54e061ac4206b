import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { ui } from '../../../core/ui';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Display, type Image, ItemRenderer } from '../../../engine';
import { ColorUtils, type CommonListBase, listIn, Row, StringUtils, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroConst } from '../../HeroConst';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { colouredName, rowOf, type SoulRow } from './souls';

const GALLERY_VIEW = 30147;
const DETAILS_VIEW = 30118;
const BAG_VIEW = 30148;
const CHOICE_TAB = 30149;
const MIN_SLOTS = 3;
/** Number of slots in a row, and the height of the background for one or two rows. */
const SLOTS_PER_ROW = 5;
const CHAIN_HEIGHT = { one: 268, two: 476 };
const LOCK = 'com_img_suo_png';
const PLUS = 'com_img_jia_png';

interface Slot {
  index: number;
  /** Id of the worn soul. */
  id?: number;
  unlock: boolean;
  red: boolean;
  /** Player level that unlocks the slot, and the general's star. */
  lv: number;
  sr: number;
}

/** Returns the number of visible slots: the unlocked ones and those that unlock next, but at least three. */
export function slotsShown(unlocks: readonly number[], level: number): number {
  const next = unlocks.filter(each => each > level);
  const target = next.length ? Math.min(...next) : level;
  return Math.max(MIN_SLOTS, unlocks.filter(each => each <= target).length);
}

/** A slot, with its soul or the condition that unlocks it. */
export class HeroDetailsSoulItemRenderer extends withSkin(ItemRenderer<Slot>, 'HeroDetailsSoulItemSkin') {
  protected override dataChanged(): void {
    const { id, unlock, red } = this.data;
    const row = id ? rowOf(App.UserData.hero.ss_[id] ?? { tid: 0 }) : undefined;
    this.imgRed.visible = unlock && red;
    this.icon.visible = Boolean(row);
    this.btnRemove.visible = Boolean(row);
    this.imgLock.source = unlock ? (red ? PLUS : '') : LOCK;
    this.imgLock.visible = !row;
    if (row) this.icon.data = { itemData: row, isBottom: false, popItemTips: false };
    this.labName.textColor = ColorUtils.getHexFlyColorByQuality(row?.quality ?? 1);
    this.labName.textFlow = row ? App.tr3(row.name) : this.#emptyText();
  }

  #emptyText() {
    const { unlock, red, sr, lv } = this.data;
    if (unlock) return App.tr2(red ? 1507 : 7912);
    const { soulStar } = HeroConfig;
    return sr < soulStar ? App.tr2(7953, StringUtils.NumberToChinese(soulStar)) : App.tr2(10518, lv);
  }
}

/** Effect of a worn soul. */
export class HeroDetailsSoulItem2ItemRenderer extends withSkin(Row<SoulRow>, 'HeroDetailsSoulItem2Skin') {
  protected draw(row: SoulRow): void {
    this.labName.textFlow = App.tr3(`${colouredName(row)}：`);
    this.labDesc.textFlow = App.tr3(row.desc);
  }
}

/** Shows a general's war souls: the slots, and the effects of the worn souls. */
export class HeroDetailsSoulView extends withSkin(BaseUiView, 'HeroDetailsSoulSkin') {
  #id = 0;
  #effects!: CommonListBase<SoulRow>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labNone.text = App.tr(7911);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.#effects = listIn(this.scope, this.itemGroup, { row: HeroDetailsSoulItem2ItemRenderer, gap: 8 });
    this.scope.tap(this.btnIllustrated, () => App.ViewMgr.open(GALLERY_VIEW, this.#id));
    for (const [index, cell] of this.#cells.entries()) {
      this.scope.tap(cell, () => this.#tap(cell.data));
      this.scope.tap(cell.btnRemove, event => {
        event.stopPropagation();
        void HeroProxy.inst().soulPutOff(this.#id, index + 1);
      });
    }
    const { SOUL_PUT_FIN, SOUL_PUT_OFF_FIN, SOUL_SELL } = HeroEvent;
    this.scope.on([SOUL_PUT_FIN, SOUL_PUT_OFF_FIN, SOUL_SELL, CommEvent.DAOJU_GX], this.#show, this);
    this.#show();
  }

  get #cells(): HeroDetailsSoulItemRenderer[] {
    return this.gSlots.children as HeroDetailsSoulItemRenderer[];
  }

  /** Shows another general. */
  set(id: number): void {
    this.#id = id;
    this.#show();
  }

  #show(): void {
    const { hero: model, avatar } = App.UserData;
    const hero = model.get(this.#id);
    if (!hero) return;
    const { soulUnlock, soulStar } = HeroConfig;
    const shown = slotsShown(Object.values(soulUnlock), avatar.level);
    for (const [place, cell] of this.#cells.entries()) {
      const index = place + 1;
      const lv = soulUnlock[index] ?? Number.POSITIVE_INFINITY;
      const unlock = lv <= avatar.level && hero.sr >= soulStar;
      cell.visible = index <= shown;
      cell.data = { index, id: hero.ps?.[index], unlock, red: model.canSoulWear(hero.id, index), lv, sr: hero.sr };
    }
    this.gChain.height = shown > SLOTS_PER_ROW ? CHAIN_HEIGHT.two : CHAIN_HEIGHT.one;
    this.gWorn.top = this.gChain.height + 16;
    this.#link(shown);
    const worn = Object.values(hero.ps ?? {}).flatMap(id => rowOf(model.ss_[id] ?? { tid: 0 }) ?? []);
    this.gNone.visible = !worn.length;
    this.#effects.refreshList(worn);
  }

  /** Draws lines between the visible slots. */
  #link(shown: number): void {
    const middle = ({ x, y, width }: Display) => ({ x: x + width / 2, y: y + width / 2 });
    for (const [index, line] of (this.gLines.children as Image[]).entries()) {
      line.visible = index + 1 < shown;
      const [from, to] = [middle(this.#cells[index]!), middle(this.#cells[index + 1]!)];
      const [dx, dy] = [to.x - from.x, to.y - from.y];
      Object.assign(line, { ...from, width: Math.hypot(dx, dy), rotation: (Math.atan2(dy, dx) * 180) / Math.PI });
    }
  }

  #tap({ id, index, unlock, sr, lv }: Slot): void {
    const soul = id && App.UserData.hero.ss_[id];
    if (!unlock) {
      if (sr >= HeroConfig.soulStar) ui.toast(App.tr(10521, lv));
    } else if (soul) App.ViewMgr.open(DETAILS_VIEW, soul, HeroConst.DETAILS);
    else App.ViewMgr.open(BAG_VIEW, CHOICE_TAB, this.#id, index);
  }
}
