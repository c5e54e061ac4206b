import { Clip, Component, type Image, loadClip, type Point, stopTweens } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { type BattleAction, ModelStatus, ModelUnit } from '../../ui/figure/ModelUnit';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig, type FighterRow, isLargeBoss } from '../BattleConfig';
import { BattleUtil } from '../BattleUtil';
import type { FightBuff, FightTreasure, FightUnit } from '../report';
import { BODY, FEET, homeOf } from './places';
import type { Run } from './Run';

/** Position of the figure in the unit. */
const MODEL = { x: 34, y: 20 };
const BOSS_MODEL = { x: 5, y: -50 };
/** Vertical position of the bars over a boss. */
const BOSS_HEAD = -90;
/** How long a unit takes to reach its target. */
const WALK_MS = 150;
/** Kinds of figures: generals and NPCs, and state treasures. */
const HERO = 1;
const WARE = 2;
/** Number of the marks that show a unit's anger, and their pictures: lit, unlit, and when all are lit. */
const ANGER_MARKS = 4;
const LIT = 'zd_img_nuqi_png';
const UNLIT = 'zd_img_nuqid_png';
const FULL = 'zd_img_nuqim_png';
/** Effect beside the marks when all are lit. */
const FLAMES = 'nuqi';
/** Position of effects on a figure. */
const MIDDLE = { x: 50, y: 78 };
/** Buff types that show their text only once in a list of effects. */
const TEXT_ONCE = [307, 308];
/** Value in the tables for a missing text or effect. */
const NOTHING = '-1';

/** Placeholder for the record of a state treasure, which has no level, anger or hit points. */
const TREASURE_RECORD = { p: 0, id: 0, sr: 0, lv: 0, ag: 0, hp: 1, thp: 1 };

/** A fighter or state treasure on the field: its figure, the bars over its head, and the effects of its buffs. */
export class BattleUnit extends withSkin(Component, 'BattleUnitSkin') {
  /** A copy of the report's record, because the report must stay unchanged. */
  u: FightUnit = TREASURE_RECORD;
  /** Side as drawn: 1 is the player's own, at the bottom. */
  side = 1;
  /** The animated figure. */
  munit!: ModelUnit;
  row: FighterRow | undefined;
  /** Skin id, which names the pictures of the figure and of its hits. */
  skin: number | string = 0;
  isGod = false;
  /** Whether the unit cannot fall below 1 hit point. */
  undying = false;
  dead = false;
  #run!: Run;
  #buffs = new Map<number, FightBuff>();
  #clips = new Map<number, Clip>();
  /** By buff type, the id of the effect list in which the text of that type was last shown. */
  #lastTextLists = new Map<number, number>();

  constructor() {
    super();
    this.touchEnabled = false;
    this.touchChildren = false;
    this.includeInLayout = false;
  }

  // ---- setup -------------------------------------------------------------------------------------------------------

  initData(run: Run, side: number, unit: FightUnit): this {
    this.#run = run;
    this.side = side;
    this.u = { ...unit };
    this.row = BattleConfig.getHeroData(unit.id);
    this.name = `${side}_pos${unit.p}`;
    this.#createFigure(this.row?.skinid ?? 0);
    this.#drawHead();
    Object.assign(this, this.home);
    return this;
  }

  initTreasure(run: Run, side: number, { id, p }: FightTreasure): this {
    this.#run = run;
    this.side = side;
    this.u = { ...TREASURE_RECORD, id, p };
    this.name = `${side}_pos${p}_guoqi`;
    this.head.visible = false;
    this.#createFigure(BattleConfig.treasure(id)?.model ?? 0, WARE);
    this.munit.shadow.visible = false;
    return this;
  }

  #createFigure(skin: number | string, type = HERO): void {
    this.munit?.removeFromParent();
    this.skin = skin;
    this.munit = new ModelUnit();
    const large = isLargeBoss(this.row);
    Object.assign(this.munit, large ? { ...BOSS_MODEL, scale: Number(this.row!.enlarge) } : MODEL);
    this.addChildAt(this.munit, 0);
    const light = this.#isAwake ? this.row?.battlelight : '';
    this.munit.initModel(ModelStatus.BATTLE, skin, this.side, `pos${this.u.p}`, type, light);
    if (large) this.head.y = BOSS_HEAD;
  }

  get #isAwake(): boolean {
    return HeroConfig.wakeStar > 0 && this.u.sr >= HeroConfig.wakeStar;
  }

  get isBoss(): boolean {
    return Boolean(Number(this.row?.isboss));
  }

  get home(): Point {
    return homeOf(this.side, this.u.p);
  }

  #drawHead(): void {
    const { n, lv, ag, thp, hp } = this.u;
    this.icon.source = BattleUtil.getCountrIcon(this.row?.country ?? 0);
    this.hname.text = n || (this.#isAwake && this.row?.wakename) || this.row?.name || '';
    this.lv.text = String(lv);
    this.hpbar.imgBar.source = this.side === 1 ? 'zd_bar_xuetiao_png' : 'zd_bar_xuetiaoh_png';
    this.hpbar.start(thp, hp);
    this.armor.start(0, 0);
    this.resetAngryGp(ag);
  }

  setHeadVisible(visible: boolean): void {
    this.head.visible = visible;
  }

  // ---- anger -------------------------------------------------------------------------------------------------------

  /** Changes the anger. */
  changeAg(change: number): void {
    if (!change) return;
    this.u.ag = Math.max(0, this.u.ag + change);
    this.resetAngryGp(this.u.ag);
  }

  /** Shows the anger as four marks. When all are lit, a flame burns beside them; above four, a number appears. */
  resetAngryGp(anger: number): void {
    const lit = anger >= ANGER_MARKS ? FULL : LIT;
    for (const [index, mark] of this.nuqigp.children.entries()) (mark as Image).source = index < anger ? lit : UNLIT;
    this.anger.visible = anger > ANGER_MARKS;
    this.anger.text = String(anger);
    this.flames.visible = anger >= ANGER_MARKS;
    if (anger >= ANGER_MARKS && !this.flames.numChildren) void this.#lightFlames();
  }

  async #lightFlames(): Promise<void> {
    const data = await this.#run.until(loadClip(FLAMES));
    if (data && !this.flames.numChildren) this.flames.addChild(Object.assign(new Clip(data), { scale: 1.7 })).play();
  }

  // ---- hit points --------------------------------------------------------------------------------------------------

  /** Takes hit points, and returns how many were lost. A unit without hit points dies only after the last blow. */
  decHp(amount: number, blowsLeft = 0): number {
    if (this.isGod || this.dead) return 0;
    const before = this.u.hp;
    const least = this.undying ? 1 : 0;
    this.u.hp = Math.max(least, before - amount);
    this.hpbar.set(this.u.hp);
    if (!this.u.hp && blowsLeft <= 0) this.die();
    return before - this.u.hp;
  }

  addHp(amount: number): void {
    if (this.isGod || this.dead) return;
    this.u.hp = Math.min(this.u.thp, this.u.hp + amount);
    this.hpbar.set(this.u.hp);
  }

  die(): void {
    if (this.dead) return;
    this.dead = true;
    this.head.visible = false;
    for (const clip of this.#clips.values()) clip.removeFromParent();
    this.munit.doAction('die');
    this.emit(DIE_FINISH);
  }

  /** Turns the unit into its god form, which cannot be hurt. It dies when the form ends. */
  addGod(): void {
    this.isGod = true;
    this.u.hp = 1;
    this.#createFigure(this.row?.god || this.skin);
  }

  removeGod(): void {
    this.isGod = false;
    this.decHp(this.u.hp);
  }

  // ---- buffs -------------------------------------------------------------------------------------------------------

  /** Updates a buff. Returns what to show: nothing, numbers, or also the text. `listId` is as in `FightStep`. */
  resetBuffGp(buff: FightBuff, listId: number): 'silent' | 'numbers' | 'all' {
    // `c` is 1 for an added buff, 3 for a triggered one, and -1 for a removed one.
    const { id, bid, c } = buff;
    const row = BattleConfig.skill_buff[bid];
    const known = this.#buffs.get(id);
    if (c === -1 && known) {
      this.#buffs.delete(id);
      this.removeBuff(bid);
    }
    if (c === 1 && !known) {
      this.#buffs.set(id, buff);
      this.playBuff(bid);
      return row?.hittext && row.hittext !== NOTHING ? 'all' : 'silent';
    }
    if (c !== 3 || !known) return 'silent';
    const type = row?.type ?? 0;
    const wasShown = TEXT_ONCE.includes(type) && this.#lastTextLists.get(type) === listId;
    this.#lastTextLists.set(type, listId);
    return wasShown ? 'numbers' : 'all';
  }

  /** Adds the buffs that a revived unit starts with. */
  resetReviveBuffGp(buffs: FightBuff[]): void {
    for (const buff of buffs) {
      this.#buffs.set(buff.id, buff);
      this.playBuff(buff.bid);
    }
  }

  /** Shows the effect of a buff. Buffs with the same `bid` share one clip. */
  playBuff(bid: number): void {
    const row = BattleConfig.skill_buff[bid];
    if (!row?.effects || row.effects === NOTHING || this.#clips.has(bid)) return;
    const boss = this.isBoss;
    const clip = new Clip();
    clip.x = Number((boss && row.bossposx) || row.posx) || MIDDLE.x;
    clip.y = Number((boss && row.bossposy) || row.posy) || MIDDLE.y;
    this.#clips.set(bid, clip);
    void this.#run.until(loadClip(row.effects)).then(data => {
      if (!data || this.#clips.get(bid) !== clip) return;
      clip.data = data;
      this.munit.addChild(clip).play('act');
      this.#stack();
    });
  }

  removeBuff(bid: number): void {
    if ([...this.#buffs.values()].some(other => other.bid === bid)) return;
    this.#clips.get(bid)?.removeFromParent();
    this.#clips.delete(bid);
  }

  /** Orders the effects by the column `show` of `skill_buff`. */
  #stack(): void {
    const shown = [...this.#clips]
      .filter(([, clip]) => clip.parent)
      .map(([bid, clip]) => ({
        clip,
        bid,
        show: Number(BattleConfig.skill_buff[bid]?.show),
      }));
    for (const { clip } of shown.filter(({ show }) => show).sort((a, b) => a.show - b.show || a.bid - b.bid))
      this.munit.addChild(clip);
  }

  // ---- moving ------------------------------------------------------------------------------------------------------

  act(action: BattleAction): void {
    this.munit.doAction(action);
  }

  /** Moves the unit back to its own row after a blow has pushed it. */
  stand(): void {
    if (this.dead) return;
    stopTweens(this);
    this.y = this.home.y;
  }

  async goTo({ x, y }: Point): Promise<void> {
    stopTweens(this);
    await this.#run.move(this, { x, y }, BattleUtil.getSpeedTime(WALK_MS));
  }

  /** The middle of the unit's body, in coordinates of the field. */
  get middle(): Point {
    return { x: this.x + BODY.x, y: this.y + BODY.y };
  }

  /** The position of the unit's feet, in coordinates of the field. */
  get feet(): Point {
    return { x: this.x + FEET.x, y: this.y + FEET.y };
  }
}

/** Fired on the unit when it dies or leaves the field. */
export const DIE_FINISH = 'DIE_FINISH';
