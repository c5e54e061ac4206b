import { Clip, Component, type Image, loadClip, type Point, stopTweens } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { type BattleAction, ModelStatus, ModelUnit } from '../../ui/figure/ModelUnit';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig, type FighterRow } from '../BattleConfig';
import { BattleUtil } from '../BattleUtil';
import type { FightBuff, FightTreasure, FightUnit } from '../report';
import { BODY, FEET, homeOf } from './places';
import type { Run } from './Run';

/** Where the model stands in the unit. */
const MODEL = { x: 34, y: 20 };
const BOSS_MODEL = { x: 5, y: -50 };
const BOSS_HEAD = -90;
const WALK_MS = 150;
const HERO = 1;
const WARE = 2;
const MARKS = 4;
const LIT = 'zd_img_nuqi_png';
const UNLIT = 'zd_img_nuqid_png';
const FULL = 'zd_img_nuqim_png';
const FLAMES = 'nuqi';
/** Where effects stand on a figure. */
const MIDDLE = { x: 50, y: 78 };
/** Triggers of these kinds tell their text once in a list of effects. */
const TOLD_ONCE = [307, 308];
const NOTHING = '-1';

const treasureState = { p: 0, id: 0, sr: 0, lv: 0, ag: 0, hp: 1, thp: 1 };

/** Somebody on the field: his figure, his state over his head, and what works on him. */
export class BattleUnit extends withSkin(Component, 'BattleUnitSkin') {
  /** His own copy: the report stays as it came. */
  u: FightUnit = treasureState;
  /** 1 for the player's own, who stand below. */
  side = 1;
  munit!: ModelUnit;
  row: FighterRow | undefined;
  /** Its pictures are named by it: the figure's own, and the traces of its blows. */
  skin: number | string = 0;
  isGod = false;
  /** Keeps his last hit point. */
  undying = false;
  dead = false;
  #run!: Run;
  #buffs = new Map<number, FightBuff>();
  #clips = new Map<number, Clip>();
  #told = new Map<number, number>();

  constructor() {
    super();
    this.touchEnabled = false;
    this.touchChildren = false;
    this.includeInLayout = false;
  }

  // ---- coming ------------------------------------------------------------------------------------------------------

  initData(run: Run, side: number, unit: FightUnit): this {
    this.#run = run;
    this.side = side;
    this.u = { ...unit };
    this.row = BattleConfig.getHeroData(unit.id);
    this.name = `${side}_pos${unit.p}`;
    this.#figure(this.row?.skinid ?? 0);
    this.#drawHead();
    Object.assign(this, this.home);
    return this;
  }

  initTreasure(run: Run, side: number, { id, p }: FightTreasure): this {
    this.#run = run;
    this.side = side;
    this.u = { ...treasureState, id, p };
    this.name = `${side}_pos${p}_guoqi`;
    this.head.visible = false;
    this.#figure(BattleConfig.treasure(id)?.model ?? 0, WARE);
    this.munit.shadow.visible = false;
    return this;
  }

  #figure(skin: number | string, type = HERO): void {
    this.munit?.removeFromParent();
    this.skin = skin;
    this.munit = new ModelUnit();
    const large = this.#isLarge;
    Object.assign(this.munit, large ? { ...BOSS_MODEL, scale: Number(this.row!.enlarge) } : MODEL);
    this.addChildAt(this.munit, 0);
    const light = this.#isAwake ? this.row?.battlelight : '';
    this.munit.initModel(ModelStatus.BATTLE, skin, this.side, `pos${this.u.p}`, type, light);
    if (large) this.head.y = BOSS_HEAD;
  }

  get #isLarge(): boolean {
    return Boolean(Number(this.row?.isboss)) && Number(this.row?.enlarge) > 1;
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

  changeAg(change: number): void {
    if (!change) return;
    this.u.ag = Math.max(0, this.u.ag + change);
    this.resetAngryGp(this.u.ag);
  }

  /** Four marks; once all are lit a flame burns beside them, and a number tells of more. */
  resetAngryGp(anger: number): void {
    const lit = anger >= MARKS ? FULL : LIT;
    for (const [index, mark] of this.nuqigp.children.entries()) (mark as Image).source = index < anger ? lit : UNLIT;
    this.anger.visible = anger > MARKS;
    this.anger.text = String(anger);
    this.flames.visible = anger >= MARKS;
    if (anger >= MARKS && !this.flames.numChildren) void this.#kindle();
  }

  async #kindle(): Promise<void> {
    const data = await this.#run.until(loadClip(FLAMES));
    if (data && !this.flames.numChildren) this.flames.addChild(Object.assign(new Clip(data), { scale: 1.7 })).play();
  }

  // ---- hit points --------------------------------------------------------------------------------------------------

  /** Takes hit points, and answers how many; who has none left falls, but not before the last blow has landed. */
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

  /** A god cannot be hurt; when his time is over he dies. */
  addGod(): void {
    this.isGod = true;
    this.u.hp = 1;
    this.#figure(this.row?.god || this.skin);
  }

  removeGod(): void {
    this.isGod = false;
    this.decHp(this.u.hp);
  }

  // ---- buffs -------------------------------------------------------------------------------------------------------

  /** Answers whether the change is told: not at all, by its numbers only, or by its text too. */
  resetBuffGp(buff: FightBuff, list: number): 'silent' | 'numbers' | 'all' {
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
    const told = TOLD_ONCE.includes(type) && this.#told.get(type) === list;
    this.#told.set(type, list);
    return told ? 'numbers' : 'all';
  }

  /** Who rises again brings these with him. */
  resetReviveBuffGp(buffs: FightBuff[]): void {
    for (const buff of buffs) {
      this.#buffs.set(buff.id, buff);
      this.playBuff(buff.bid);
    }
  }

  /** Several of one kind look like one. */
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

  /** The tables say what lies over what. */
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

  /** Back from where a blow has driven him. */
  stand(): void {
    if (this.dead) return;
    stopTweens(this);
    this.y = this.home.y;
  }

  async goTo({ x, y }: Point): Promise<void> {
    stopTweens(this);
    await this.#run.move(this, { x, y }, BattleUtil.getSpeedTime(WALK_MS));
  }

  /** The middle of his body, on the field. */
  get middle(): Point {
    return { x: this.x + BODY.x, y: this.y + BODY.y };
  }

  /** The place of its feet on the field. */
  get feet(): Point {
    return { x: this.x + FEET.x, y: this.y + FEET.y };
  }
}

/** On the unit itself, when he leaves the field. */
export const DIE_FINISH = 'DIE_FINISH';
