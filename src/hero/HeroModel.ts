import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { merge } from '../core/merge';
import { ui } from '../core/ui';
import { ItemConfig } from '../ui/items/ItemConfig';
import { sharedLevel } from './contributions';
import type { Hero, Rebirth, Worn } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroEvent } from './HeroEvent';
import { HeroGear } from './HeroGear';
import { HeroUtils } from './HeroUtils';
import { HeroVo } from './HeroVo';
import { levelCost, levelsFrom, levelsPerTap, rankCost } from './levels';
import { practiceCost, practiceStateOf } from './practice';
import { applyReply } from './replies';

/** Numbers of the systems that unlock parts of a general's growth. */
const SYSTEMS = {
  souls: 4,
  books: 45,
  awakening: 54,
  talismans: 55,
  fates: 59,
  potential: 60,
  practice: 61,
  degrees: 65,
};

/** Conditions for the boundary's extra levels: the general's highest possible star, and his current rank. */
const EXTRA_LEVELS = { starmaxAbove: 10, rankFrom: 6 };

/** Marks the reply of a completed rebirth, not of a preview. */
const REBORN = 2;

const isOpen = (system: number): boolean => GameUtils.systemCanOpen(system, false);
const affords = (cost: readonly KV[]): boolean => App.UserData.bag.canConsume(cost);

/** Reply to an upgrade: the general's id, his new level (`lv`) or rank (`sg`), and his points for trainings (`po`). */
export interface LevelUp {
  hid: number;
  lv?: number;
  sg?: number;
  po?: number;
  /** Growing sequence number, so that an outdated reply does not undo a newer one. */
  t?: number;
}

/** Model of the player's generals: their records, strength, and available upgrades. */
export class HeroModel extends HeroGear {
  /** Attributes and power. */
  heroVo = new HeroVo(this);
  /** Sequence number of the last upgrade that was applied. Older ones are ignored. */
  private upgradet = 0;

  override replace(hero: Hero): void {
    super.replace(hero);
    this.heroVo.markUpdate(hero.id);
    this.checkUpdateAttr(hero.id);
  }

  // ---- levels and ranks --------------------------------------------------------------------------------------------

  upgradeRes(body: LevelUp): void {
    if ((body.t ?? 0) <= this.upgradet) return;
    this.upgradet = body.t!;
    this.uprankRes(body);
  }

  uprankRes({ hid, lv, sg, po }: LevelUp): void {
    const hero = this.get(hid);
    const rank = hero?.sg ?? 0;
    if (hero && lv) hero.lv = lv;
    else if (hero) hero.sg = sg ?? rank;
    if (hero && po !== undefined && po !== null) hero.ppv = { ...hero.ppv, po };
    if (hero && hero.sg > rank) App.EventMgr.event(HeroEvent.UPRANK_FIN, hero.id);
    App.EventMgr.event(HeroEvent.UPGRADE_FIN);
    ui.toast(App.tr(lv ? 1516 : 2355));
  }

  /** Applies the pushed progress of breakthroughs, by the general's id. */
  updateAdvanceHeroRes(progress: Record<number, number>): void {
    for (const [id, b] of Object.entries(progress)) {
      const hero = this.get(id);
      if (hero) hero.ppv = merge({ ...hero.ppv }, { b });
    }
    App.EventMgr.event(HeroEvent.UPDATE_HERO_ADVANCE);
  }

  onHeroEquipChangePush(worn: Record<number, Worn>): void {
    for (const [id, pe] of Object.entries(worn)) Object.assign(this.get(id) ?? {}, { pe });
    App.EventMgr.event(HeroEvent.EQUIP_UPDATE);
  }

  /** Applies changed equipment from a reply of any module. */
  equipPutRes(body: object): void {
    applyReply(this, 'equips', body);
  }

  heroRebirthRes(body: Rebirth): void {
    if (body.ty !== REBORN) {
      App.EventMgr.event(HeroEvent.HERO_REBRITH_SHOW, body);
      return;
    }
    ui.gains(body.ob);
    this.replace(body.hv!);
    App.EventMgr.event(HeroEvent.HERO_REBRITH_GET, body);
  }

  /** Returns the highest level. `maxLevelOfRank` ignores the star; `hasNextRank`: the star allows a higher rank. */
  limits({ tid, sg, sr }: Hero): { level: number; hasNextRank: boolean; maxLevelOfRank: number } {
    const rank = HeroConfig.hero_rank[sg];
    const star = HeroConfig.hero_star[sr];
    const beyond = (HeroConfig.hero_base[tid]?.starmax ?? 0) > EXTRA_LEVELS.starmaxAbove && sg >= EXTRA_LEVELS.rankFrom;
    return {
      level: Math.min(rank?.levelmax ?? 0, star?.levelmax ?? 0) + (beyond ? sharedLevel().added() : 0),
      hasNextRank: sg < (star?.rankmax ?? 0),
      maxLevelOfRank: rank?.levelmax ?? 0,
    };
  }

  /** Returns the cost of the next tap on "upgrade": as many levels as the player can afford, or the next rank. */
  getUpgradeConsume(id: number): KV[] {
    const hero = this.get(id);
    if (!hero) return [];
    const { level, hasNextRank, maxLevelOfRank } = this.limits(hero);
    if (hero.lv >= level) {
      return hero.lv === maxLevelOfRank && hasNextRank ? rankCost(hero.sg + 1) : [];
    }
    return levelsFrom(hero.lv, Math.min(level, hero.lv + levelsPerTap(hero.lv)), affords).cost;
  }

  /** Whether the general can rise a level or rank. While generals share a level, none can be raised alone. */
  canUpgrade(id: number): boolean {
    const hero = this.get(id);
    if (!hero || sharedLevel().active()) return false;
    const { level, hasNextRank, maxLevelOfRank } = this.limits(hero);
    if (hero.lv < level) return affords(levelCost(hero.lv + 1));
    return hero.lv === maxLevelOfRank && hasNextRank && affords(rankCost(hero.sg + 1));
  }

  // ---- stars -------------------------------------------------------------------------------------------------------

  getHeroStarRed(id: number): boolean {
    const hero = this.get(id);
    if (!hero) return false;
    const { own, v: needed } = HeroUtils.getUpstarProgress(hero.tid, hero.sr + 1, hero.id);
    return own >= needed;
  }

  /** Whether the general's next star is unlocked. Only the awakening and the degrees after it need a system. */
  checkHeroAwakeRed(id: number): boolean {
    const hero = this.get(id);
    if (!hero) return false;
    const { wakeStar } = HeroConfig;
    if ((HeroConfig.hero_base[hero.tid]?.starmax ?? 0) < wakeStar || hero.sr < wakeStar - 1) return true;
    return isOpen(hero.sr < wakeStar ? SYSTEMS.awakening : SYSTEMS.degrees);
  }

  /** Whether the player's generals suffice to compose another one. */
  getMergeHeroRed(): boolean {
    const low = Math.min(...HeroConfig.composeStar);
    const top = Math.max(...HeroConfig.composeStar);
    return Object.values(HeroConfig.hero_base).some(({ id, starmax, isshield }) => {
      if (isshield || starmax < low) return false;
      const { own, v: needed } = HeroUtils.getUpstarProgress(id, Math.min(starmax, top));
      return own >= needed;
    });
  }

  /** If the line-up that other players see has this general, recalculates it: its members strengthen each other. */
  checkUpdateAttr(id: number): void {
    this.derived.clear();
    if (this.inShow(id)) for (const hero of this.shown) this.heroVo.markUpdate(hero.id);
  }

  /** Applies pushed parts of records. `cav`, a general's bonuses for his line-up, also affects its other members. */
  updateRecords(parts: (Partial<Hero> & { id: number })[]): void {
    for (const { id, ...part } of parts) {
      const hero = this.get(id);
      if (!hero) continue;
      Object.assign(hero, part);
      this.heroVo.markUpdate(hero.id);
      if (part.cav) this.checkUpdateAttr(hero.id);
    }
    this.derived.clear();
  }

  // ---- potential and practice --------------------------------------------------------------------------------------

  /** Returns the sum of a general's potentials. */
  getAllPotentialByHero(id: number): number {
    const grown = this.get(id)?.ppv?.pv ?? {};
    return Object.keys(HeroConfig.hero_potential).reduce((sum, each) => sum + Math.max(0, grown[Number(each)] ?? 0), 0);
  }

  getPotentialRed(id: number, times = 1): boolean {
    const price = HeroConfig.potentialItem[times];
    const points = this.get(id)?.ppv?.po ?? 0;
    return Boolean(price) && points >= times * HeroConfig.proficiency && affords([price!]);
  }

  getPotentialPelletRed(id: number): boolean {
    const hero = this.get(id);
    const most = HeroConfig.hero_star[hero?.sr ?? 0]?.pelletnum ?? 0;
    return (
      Boolean(hero) &&
      pellets().some(pellet => ItemConfig.getItemCount(pellet) > 0 && Math.max(0, hero!.ppv?.pt?.[pellet] ?? 0) < most)
    );
  }

  /** Whether the next step of practice is available. A breakthrough has several prices, chosen by `option`. */
  getTrainRed(id: number, option = 0): boolean {
    const hero = this.get(id);
    const practice = practiceStateOf(hero?.ppv);
    if (!hero || practice.phase === 'max' || !affords(practiceCost(practice, option))) return false;
    return practice.phase === 'advance' || this.getAllPotentialByHero(id) >= practice.stageRow.openlimit;
  }

  // ---- red dots ----------------------------------------------------------------------------------------------------

  getHeroAttributeRed(id: number): boolean {
    const hero = this.get(id);
    return Boolean(
      hero &&
        (this.canEquipByHero(id) ||
          this.canToolWaer(id) ||
          this.canArtifactWaer(id) ||
          this.canUpgrade(id) ||
          this.canArtifactStrength(id) ||
          this.canImproveTool(hero) ||
          (isOpen(SYSTEMS.talismans) && this.getSymbolRed(id)) ||
          this.getFateUpRankRed()),
    );
  }

  /** Whether any upgrade is available for a general. Cheap checks come first. */
  getHeroRed(id: number): boolean {
    if (!this.get(id)) return false;
    return (
      (this.checkHeroAwakeRed(id) && HeroUtils.checkStarCostEnough(id) && this.getHeroStarRed(id)) ||
      this.getHeroAttributeRed(id) ||
      (isOpen(SYSTEMS.souls) && this.getHeroSoulRed(id)) ||
      (isOpen(SYSTEMS.books) && this.getBookRed(id)) ||
      (isOpen(SYSTEMS.fates) && this.getFateRed(id)) ||
      (isOpen(SYSTEMS.potential) && (this.getPotentialRed(id) || this.getPotentialPelletRed(id))) ||
      (isOpen(SYSTEMS.practice) && this.getTrainRed(id))
    );
  }
}

/** Returns the ids of the items that raise potentials. */
const pellets = (): number[] =>
  Object.values(HeroConfig.hero_potential).map(({ pellet }) => Number.parseInt(pellet, 10));
