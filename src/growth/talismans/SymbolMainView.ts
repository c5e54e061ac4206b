import { explain } from '../../common';
import { showLines } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Display, Group, Label } from '../../engine';
import type { Hero } from '../../hero/Hero';
import { HeroEvent } from '../../hero/HeroEvent';
import { StringUtils, withSkin } from '../../ui';
import { SymbolConfig, type Talisman } from './SymbolConfig';
import { SymbolEvent } from './SymbolEvent';
import type { SymbolItemRenderer } from './SymbolItemRenderer';
import { isSlotOpen, SLOTS } from './talismans';
import { attributeLines, fineLines, starText } from './words';

const RESONANCES_VIEW = 47702;
const GROUND_EFFECT = 'bfxt_db_cjtx1_1';

/** Page with a general's two talismans and their attributes. */
export class SymbolMainView extends withSkin(BaseUiView, 'SymbolMainSkin', 'release_symbol') {
  #id = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labHint.text = App.tr(17205);
    for (const slot of SLOTS) this.#part<Label>('labTalentTitle', slot).text = App.tr(17204);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    for (const slot of SLOTS)
      this.scope.skeleton(this.#slot(slot).gGround, GROUND_EFFECT, { animationName: `bf${slot}`, playNum: 0 });
    this.scope.tap(this.btnResonance, () => App.ViewMgr.open(RESONANCES_VIEW));
    this.scope.tap(this.btnHelp, () => explain(App.tr(17252), App.tr(17253)));
    const { SYMBOL_UPGRADE, SYMBOL_UP_STAR, SYMBOL_ACTIVE } = SymbolEvent;
    const { HERO_SYMBOL_PUTON, HERO_SYMBOL_PUTOFF } = HeroEvent;
    const changes = [HERO_SYMBOL_PUTON, HERO_SYMBOL_PUTOFF, SYMBOL_UPGRADE, SYMBOL_UP_STAR, SYMBOL_ACTIVE];
    this.scope.on([...changes, CommEvent.DAOJU_GX], this.#show, this);
    this.#show();
  }

  /** Shows another general on the same page. */
  set(id: number): void {
    this.#id = id;
    this.#show();
  }

  #part<T = Display>(name: string, slot: number): T {
    return (this as unknown as Record<string, T>)[`${name}${slot}`]!;
  }
  #slot(slot: number): SymbolItemRenderer {
    return this.#part('slot', slot);
  }

  #show(): void {
    const hero = App.UserData.hero.get(this.#id);
    if (!hero) return;
    for (const slot of SLOTS) this.#showSlot(hero, slot);
    this.labHint.visible = SLOTS.some(slot => hero.psy?.[slot]);
    this.btnResonance.setRedPoint(App.UserData.symbol.checkActiveRed());
  }

  #showSlot(hero: Hero, pos: number): void {
    const { hero: heroes, symbol } = App.UserData;
    const itemData = symbol.get(hero.psy?.[pos] ?? 0);
    const isLock = !itemData && !isSlotOpen(hero, pos);
    const tests = [heroes.canSymbolWear, heroes.canSymbolUpGrade, heroes.canSymbolUpStar];
    const isRed = !isLock && tests.some(test => test.call(heroes, hero.id, pos));
    this.#slot(pos).updateData({ heroId: hero.id, pos, itemData, isWear: Boolean(itemData), isLock, isRed });
    this.#part('gFull', pos).visible = Boolean(itemData);
    this.#part('gEmpty', pos).visible = !itemData;
    this.#part<Label>('labEmpty', pos).text = App.tr(isLock ? 17202 : 17250);
    if (itemData) this.#showWorth(itemData, pos);
  }

  #showWorth(talisman: Talisman, slot: number): void {
    const total = SymbolConfig.getTotalAttribute(talisman);
    this.#part<Label>('labName', slot).text = SymbolConfig.symbol_base[talisman.tid]?.name ?? '';
    this.#part<Label>('labLv', slot).textFlow = App.tr2(17258, talisman.lv);
    this.#part<Label>('labStar', slot).textFlow = starText(talisman);
    showLines(this.#part<Group>('gLines', slot), slot === 1 ? attributeLines(total) : fineLines(total));
    this.#part<Label>('labTalent', slot).textFlow = StringUtils.formatTextFlow(SymbolConfig.getTalent(talisman));
  }
}
