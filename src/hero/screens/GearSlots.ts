import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { contributions } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { Scope } from '../../core/scope';
import { TOOLS_SYSTEM } from '../../core/systems';
import { ui } from '../../core/ui';
import { TOOLS_WINDOW } from '../../core/views/screens';
import type { Group, Image, Label } from '../../engine';
import { type IconData, type ItemIconView, type ItemRow, StringUtils } from '../../ui';
import { equipmentOf, sharedLevel } from '../contributions';
import { ArtifactConfig } from '../gear/artifacts/ArtifactConfig';
import type { Hero } from '../Hero';
import { HeroConfig, type HeroRow } from '../HeroConfig';
import { HeroConst } from '../HeroConst';
import { HeroProxy } from '../HeroProxy';
import { itemRowOf } from './tableRows';

export interface GearParts {
  gEquips: Group;
  toolItem1: Group;
  toolItem2: Group;
  labTool1: Label;
  labTool2: Label;
  gArtifact: Group;
  itemArtifact: ItemIconView;
  gArtifactEffect: Group;
  imgPlus: Image;
  labArtifact: Label;
}

/** Positions of equipment. */
const PLACES = [1, 2, 3, 4];
const PIECE = { scale: 0.86, popItemTips: false, isBottom: false } as const;
const LIGHT = 0xfffaf3;
const GLOW = 'zbgx_mc_lk';
const GLOW_AT = { x: 57.5, y: 57.5 };
const PLUS = 'com_img_jia_png';

const EQUIPMENT_VIEW = 30121;
const EQUIPMENT_CHOICE_VIEW = 30122;
const TOOL_VIEW = 43300;
const ARTIFACT_VIEW = 31001;
const ARTIFACT_BAG_VIEW = 30152;
const ARTIFACT_CHOICE_TAB = 30153;

const rowsOf = (table: 'equip_base' | 'equip_tool'): ItemRow[] => Object.values(GameData.config[table] ?? {});
/** Returns the rules for tools, the generals' own weapons, which their module contributes. */
const toolKind = () => contributions.all('gear').find(({ worn }) => worn === 'pt');
const iconIn = (slot: Group): ItemIconView => slot.getChildAt(0) as ItemIconView;

/** The gear slots around a general, with red dots for better pieces. */
export class GearSlots {
  #hero: Hero | undefined;
  #row!: HeroRow;

  constructor(
    private readonly scope: Scope,
    private readonly parts: GearParts,
  ) {
    for (const place of PLACES) scope.tap(parts.gEquips.getChildAt(place - 1), () => this.#openEquipment(place));
    scope.tap(parts.toolItem1, () => this.#openTool(1));
    scope.tap(parts.toolItem2, () => this.#openTool(2));
    scope.tap(parts.gArtifact, this.#openArtifact, this);
  }

  /** Shows the gear of `hero`, a general of the player. Without `hero`, shows only the artifact of the type `row`. */
  show(row: HeroRow, hero?: Hero): void {
    this.#row = row;
    this.#hero = hero;
    this.parts.gArtifact.visible = !hero || Boolean(row.artifact);
    this.#showArtifact();
    if (!hero) return;
    for (const place of PLACES) this.#showEquipment(place, hero);
    this.#showTool(1, hero, this.parts.toolItem1, this.parts.labTool1);
    this.#showTool(2, hero, this.parts.toolItem2, this.parts.labTool2);
  }

  // ---- equipment ---------------------------------------------------------------------------------------------------

  #worn(place: number): { tid: number | undefined; lent: boolean } {
    const { worn, lent } = equipmentOf(this.#hero);
    return { tid: worn[place], lent };
  }

  #showEquipment(place: number, { id }: Hero): void {
    const { tid, lent } = this.#worn(place);
    const worn = tid ? itemRowOf(tid) : undefined;
    const itemData = worn ?? rowsOf('equip_base').find(({ position }) => position === place);
    if (!itemData) return;
    const red = !(worn && lent) && App.UserData.hero.canEquipByHeroSlot(id, place);
    // Equipment glows if the boundary has lent it to a general who wears none of his own.
    const showEffect = worn && lent ? 1 : 0;
    iconIn(this.parts.gEquips.getChildAt(place - 1) as Group).data = {
      ...PIECE,
      itemData,
      red,
      showEffect,
      isGray: !worn && !red,
      isShowStar: Boolean(worn),
    } satisfies IconData;
  }

  #openEquipment(pos: number): void {
    const hid = this.#hero!.id;
    const { tid, lent } = this.#worn(pos);
    if (tid) {
      App.ViewMgr.open(EQUIPMENT_VIEW, { tid, hid, pos }, lent ? HeroConst.SHARE : HeroConst.DETAILS);
      return;
    }
    const bag = App.ViewMgr.open(EQUIPMENT_CHOICE_VIEW, hid, pos);
    if (bag) {
      this.scope.listen(bag, HeroConst.Selected, ({ data }) => void HeroProxy.inst().equipPut(hid, Number(data)));
    }
  }

  // ---- tools -------------------------------------------------------------------------------------------------------

  #showTool(slot: number, hero: Hero, group: Group, lock: Label): void {
    const open = GameUtils.systemCanOpen(TOOLS_SYSTEM, false);
    const kind = toolKind();
    const uid = open ? hero.pt?.[slot] : undefined;
    const worn = uid ? itemRowOf(kind?.piece(uid)?.tid ?? 0) : undefined;
    const example = rowsOf('equip_tool').find(row => row.country === this.#row.country && row.position === slot);
    const itemData = worn ?? example;
    lock.visible = !open;
    lock.text = App.tr(10431, GameData.config['open_base']?.[TOOLS_SYSTEM]?.openlv ?? 0);
    const canImprove = Boolean(uid && (kind?.canUpgrade?.(uid) || kind?.canRefine?.(uid)));
    const red = open && (canImprove || App.UserData.hero.canToolWaer(hero.id, slot));
    const extra = (uid && kind?.extra?.(uid)) || {};
    if (itemData) iconIn(group).data = { ...PIECE, itemData, red, extra, isGray: !worn && !red } satisfies IconData;
  }

  #openTool(slot: number): void {
    const hero = this.#hero;
    if (!hero || !GameUtils.systemCanOpen(TOOLS_SYSTEM)) return;
    const uid = hero.pt?.[slot];
    const closesAfterChoice = true;
    if (uid) App.ViewMgr.open(TOOL_VIEW, App.UserData.find('heroTool')?.get(uid), HeroConst.DETAILS);
    else App.ViewMgr.open(TOOLS_WINDOW, hero.id, this.#row.country, slot, closesAfterChoice);
  }

  // ---- the artifact ------------------------------------------------------------------------------------------------

  get #artifact(): ItemRow | undefined {
    return ArtifactConfig.artifact_base[this.#row.artifact];
  }

  #showArtifact(): void {
    const { itemArtifact, labArtifact, imgPlus, gArtifactEffect } = this.parts;
    const row = this.#artifact;
    const hero = this.#hero;
    const worn = App.UserData.artifact.get(hero?.paf ?? 0);
    const sharedMinimum = sharedLevel().artifact();
    // An artifact below the shared minimum level is shown with that level.
    const isRaised = Boolean(worn) && sharedMinimum > worn!.slv;
    const unlocked = hero && hero.sr >= HeroConfig.artifactStar;
    const red = Boolean(unlocked && !isRaised && this.#canImprove(hero.id));

    App.MCUtils.removeEffect(gArtifactEffect, GLOW);
    if (isRaised) this.scope.clip(gArtifactEffect, GLOW, GLOW_AT);
    itemArtifact.visible = Boolean(row);
    const lv = isRaised ? sharedMinimum : worn?.slv;
    if (row)
      itemArtifact.data = {
        ...PIECE,
        itemData: row,
        lv,
        red,
        isGray: Boolean(hero) && !worn && !red,
      } satisfies IconData;
    imgPlus.source = red && !worn ? PLUS : '';
    labArtifact.textColor = LIGHT;
    if (hero && !unlocked) labArtifact.text = App.tr(1519, StringUtils.NumberToChinese(HeroConfig.artifactStar));
    else if (!row) labArtifact.textFlow = App.tr2(1508);
    else if (red && !worn) labArtifact.textFlow = App.tr2(1507);
    else labArtifact.text = row.name;
  }

  #canImprove(id: number): boolean {
    const { hero } = App.UserData;
    return hero.canArtifactWaer(id) || hero.canArtifactStrength(id);
  }

  #openArtifact(): void {
    const hero = this.#hero;
    if (!hero || hero.sr < HeroConfig.artifactStar) {
      if (this.#artifact) App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, this.#artifact);
      else ui.toast(App.tr(1557));
      return;
    }
    const worn = App.UserData.artifact.get(hero.paf ?? 0);
    const shared = sharedLevel().artifact();
    if (!worn) App.ViewMgr.open(ARTIFACT_BAG_VIEW, ARTIFACT_CHOICE_TAB, hero.id);
    else if (shared > worn.slv) App.ViewMgr.open(ARTIFACT_VIEW, { ...worn, slv: shared }, HeroConst.SHARE);
    else App.ViewMgr.open(ARTIFACT_VIEW, { ...worn }, HeroConst.DETAILS);
  }
}
