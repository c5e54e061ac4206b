import type { Cell, RowOf } from '../../core/GameData';
import { BattleConfig } from '../BattleConfig';
import type {
  FightAction,
  FightActorRef,
  FightBuff,
  FightEffect,
  FightReport,
  FightRound,
  FightSide,
  FightTarget,
  FightTreasure,
  FightTurn,
  FightUnit,
  FightWave,
} from '../report';
import type { Spot } from './places';

/**
 * The steps of a fight, in order. Creating them never changes the report, so it can be replayed. Steps of units that
 * have left the battlefield are ignored. Short names such as `ca` and `gb` are those of `report.ts`.
 */
export type FightStep =
  | { do: 'round'; r: number }
  | { do: 'rest'; ms: number }
  // Steps of an action. `ready` comes after its effects `aes`: it changes the actor's anger, and hides the bars above it.
  | { do: 'begin'; who: FightActorRef }
  | { do: 'ready'; who: FightActorRef; ca: number }
  | { do: 'end'; who: FightActorRef }
  | { do: 'spotlight'; who: FightActorRef; on: FightActorRef[] }
  | { do: 'name'; who: FightActorRef; text: string; isHighlight?: boolean }
  | { do: 'go'; who: FightActorRef; to: Spot }
  | { do: 'home'; who: FightActorRef }
  | { do: 'face'; who: FightActorRef; toOwnSide: boolean }
  | Strike
  // Changes of a unit. `say` is shown instead of the number. `listId` identifies the list of effects that contains
  // the buff: some buffs show their text only once in a list.
  | { do: 'hurt'; who: FightActorRef; d: number; say?: FloatText }
  | { do: 'heal'; who: FightActorRef; r: number; say?: FloatText }
  | { do: 'anger'; who: FightActorRef; ca: number }
  | { do: 'armour'; who: FightActorRef; ar: number; tar?: number; showsChange?: boolean }
  | { do: 'say'; who: FightActorRef; say: FloatText }
  | { do: 'play'; who: FightActorRef; clip: string }
  | { do: 'buff'; who: FightActorRef; b: FightBuff; listId: number }
  | { do: 'god'; who: FightActorRef; gb: number }
  // Units that enter and leave.
  | { do: 'summon'; s: number; us: FightUnit[] }
  | { do: 'revive'; who: FightActorRef; unit: FightUnit; bs: FightBuff[]; say?: FloatText }
  | { do: 'fall'; who: FightActorRef }
  | { do: 'enter'; who: FightActorRef; treasure: FightTreasure }
  | { do: 'leave'; who: FightActorRef };

export interface Strike {
  do: 'strike';
  who: FightActorRef;
  skill: SkillRow;
  /** The targets. */
  ts: FightTarget[];
  /** Steps that start with the last blow, and run in parallel with the steps that follow. */
  es: FightStep[];
  /** Whether the hit is shown once for the whole squad. */
  hitsSquad?: boolean;
  /** Whether this is the skill of its side that does the most damage in the fight. */
  isHighlight?: boolean;
  /** The effect for which a state treasure appears. Its text is shown if the target is neither hurt nor healed. */
  treasureEffect?: EffectRow;
}

export interface FloatText {
  text: string;
  font: string;
}

export interface SkillRow {
  skilltype: number;
  releasetype?: number;
  name?: string;
  music?: string;
  weight?: string;
}

export type EffectRow = Omit<RowOf<'skill_effect'>, 'id'>;

/** Type of an actor that is a state treasure. */
const TREASURE = 2;
/** Type of normal attacks. */
export const NORMAL_ATTACK = 1;
/** Type of skills that cost anger. They darken the battlefield and show their names. */
const ANGER_SKILL = 2;

/** Release types of skills, which say where the actor goes. */
const TO_TARGET = 1;
const STAYS = 2;
const TO_MIDDLE = 3;
export const ONE_BY_ONE = 4;
const TO_FRONT_ROW = 5;
const TO_BACK_ROW = 6;
export const OVER_ALL = 7;

/** Effects with steps of their own. `LAST_TURN` lets a dying unit act again, `BLOOD_DEBT` is damage with a clip. */
const LAST_TURN = 219;
const REVIVAL = 221;
const SILENT_REVIVAL = 277;
const TAKES_ANGER = 251;
const GIVES_ANGER = 412;
const BLOOD_DEBT = 296;

const NO_TEXT = '-1';
const AFTER_ACTION_MS = 300;
const AFTER_EFFECT_MS = 50;
const BLOOD_DEBT_MS = 400;

/** Used for a skill that is missing in the tables: a normal attack without moving. */
const UNKNOWN_SKILL: SkillRow = { skilltype: NORMAL_ATTACK, releasetype: STAYS };
const UNKNOWN_EFFECT: EffectRow = {
  type: 0,
  castertext: NO_TEXT,
  castercolour: '',
  triggertext: NO_TEXT,
  triggercolour: '',
};

export const isFront = ({ p }: FightActorRef): boolean => p <= 3;

/** Returns a text of the tables with the value in place of `$0`, or undefined if there is no text. */
function saying(cell: Cell, font: string, value?: number): FloatText | undefined {
  const text = String(cell);
  if (!text || text === NO_TEXT) return undefined;
  return { text: value === undefined ? text : text.replace('$0', String(value)), font };
}

const textSteps = (who: FightActorRef, say: FloatText | undefined): FightStep[] =>
  say ? [{ do: 'say', who, say }] : [];

/** Returns a side without null units, and with all its lists. */
const withLists = (side?: FightSide): FightSide | undefined =>
  side && { ...side, us: (side.us ?? []).filter(Boolean), ws: side.ws ?? [] };

/** Converts one wave of a report to steps. `bes` are effects before a round, turn or action, `ees` those after it. */
export class WaveScript {
  #listCount = 0;
  readonly #highlights: Set<FightTarget[]>;
  readonly attackers: FightSide | undefined;
  readonly defenders: FightSide | undefined;

  constructor(
    report: FightReport,
    private readonly wave: FightWave,
  ) {
    this.#highlights = highlightsOf(report);
    this.attackers = withLists(report.aas?.[wave.ai]);
    this.defenders = withLists(report.pas?.[wave.pi]);
  }

  *steps(): Generator<FightStep> {
    for (const round of this.wave.nrs ?? []) yield* this.#round(round);
  }

  /** The units of this wave that use the strongest skill of their side. */
  get highlightActors(): FightActorRef[] {
    return angerActionsOf(this.wave).flatMap(({ who, ts }) => (this.#highlights.has(ts) ? who : []));
  }

  /** The actions of this wave that use an anger skill. */
  get angerActions(): FightAction[] {
    return angerActionsOf(this.wave);
  }

  #side(s: number): FightSide | undefined {
    return s === 1 ? this.attackers : this.defenders;
  }

  *#round({ r, bes, prl, ees }: FightRound): Generator<FightStep> {
    yield { do: 'round', r };
    yield* this.#effects(bes);
    for (const turn of prl ?? []) yield* this.#turn(turn);
    yield* this.#effects(ees);
  }

  *#turn({ p, bes, as, ees }: FightTurn): Generator<FightStep> {
    yield* this.#effects(bes);
    if (p.t === TREASURE) yield* this.#treasureActions(p, as);
    else for (const action of as ?? []) yield* this.#action(p, action);
    yield* this.#effects(ees);
  }

  // ---- generals ----------------------------------------------------------------------------------------------------

  *#action(who: FightActorRef, action: FightAction): Generator<FightStep> {
    yield { do: 'begin', who };
    yield* this.#effects(action.aes);
    yield { do: 'ready', who, ca: action.ca ?? 0 };
    if (action.ts?.length) yield* this.#attack(who, action);
    else console.warn('行动目标为空...请检查战报');
    yield { do: 'end', who };
    yield { do: 'rest', ms: AFTER_ACTION_MS };
  }

  *#attack(who: FightActorRef, action: FightAction): Generator<FightStep> {
    const skill: SkillRow = BattleConfig.skill_base[action.sk] ?? UNKNOWN_SKILL;
    const { ts } = action;
    if (skill.skilltype === ANGER_SKILL) {
      yield { do: 'spotlight', who, on: ts };
      if (skill.name) yield { do: 'name', who, text: skill.name, isHighlight: this.#highlights.has(ts) };
    }
    if (skill.releasetype === ONE_BY_ONE && ts.length > 1) {
      yield* this.#oneByOne(who, skill, action);
      return;
    }
    const to = destination(skill.releasetype, who, ts);
    // An action with an unknown release type is left out.
    if (!to && skill.releasetype !== STAYS) return;
    if (to) yield { do: 'go', who, to };
    yield* this.#blow(who, skill, action, ts);
    // `se`: the actor has destroyed itself with the target, so it does not return.
    if (to && ts[0]!.se) yield { do: 'rest', ms: AFTER_ACTION_MS };
    else {
      if (to) yield { do: 'home', who };
      yield* this.#effects(action.ees);
    }
    // `cf`: the actor has attacked its own side, and turns back to the enemies.
    if (action.cf) yield { do: 'face', who, toOwnSide: false };
  }

  *#oneByOne(who: FightActorRef, skill: SkillRow, action: FightAction): Generator<FightStep> {
    const { ts } = action;
    for (const [index, target] of ts.entries()) {
      const [bes, es] = [index ? undefined : action.bes, index < ts.length - 1 ? undefined : action.es];
      yield { do: 'go', who, to: { inFrontOf: target } };
      yield* this.#blow(who, skill, { ...action, bes, es }, [target]);
      yield { do: 'rest', ms: AFTER_ACTION_MS };
      if (action.cf) yield { do: 'face', who, toOwnSide: false };
    }
    yield { do: 'home', who };
    yield* this.#effects(action.ees);
  }

  *#blow(who: FightActorRef, skill: SkillRow, action: FightAction, ts: FightTarget[]): Generator<FightStep> {
    const { bes, es, cf: attacksOwnSide } = action;
    const isHighlight = this.#highlights.has(action.ts);
    yield* this.#effects(bes);
    if (attacksOwnSide) yield { do: 'face', who, toOwnSide: true };
    const hitsSquad = skill.releasetype === OVER_ALL;
    yield { do: 'strike', who, skill, ts, hitsSquad, isHighlight, es: [...this.#effects(es)] };
  }

  // ---- state treasures ---------------------------------------------------------------------------------------------

  #treasure({ s, p }: FightActorRef): FightTreasure | undefined {
    return this.#side(s)?.ws?.find(treasure => treasure.p === p);
  }

  *#treasureActions(who: FightActorRef, actions: FightAction[] = []): Generator<FightStep> {
    const treasure = this.#treasure(who);
    if (treasure) yield { do: 'enter', who, treasure };
    for (const { ts = [], bes, es, ees } of actions) {
      yield { do: 'begin', who };
      if (!ts.length) {
        console.warn('行动目标为空...请检查战报');
        continue;
      }
      yield { do: 'spotlight', who, on: ts };
      yield* this.#effects(bes);
      yield { do: 'strike', who, skill: treasureSkill(treasure), ts, es: [...this.#effects(es)] };
      yield { do: 'rest', ms: AFTER_ACTION_MS };
      yield* this.#effects(ees);
      yield { do: 'end', who };
    }
    if (treasure) yield { do: 'leave', who };
  }

  /** Yields the steps of a state treasure that appears for an effect, in the middle of another unit's turn. */
  *#treasureEffect(effect: FightEffect, row: EffectRow): Generator<FightStep> {
    const { s, p, t, ts = [] } = effect;
    const who = { s, p, t };
    const treasure = this.#treasure(who);
    if (treasure) yield { do: 'enter', who, treasure };
    yield { do: 'begin', who };
    yield { do: 'spotlight', who, on: ts };
    yield {
      do: 'strike',
      who,
      skill: treasureSkill(treasure),
      ts: ts.filter(({ ue: isUntouched }) => !isUntouched),
      es: [],
      treasureEffect: row,
    };
    yield { do: 'rest', ms: AFTER_ACTION_MS };
    yield { do: 'end', who };
    if (treasure) yield { do: 'leave', who };
  }

  // ---- effects -----------------------------------------------------------------------------------------------------

  *#effects(effects: FightEffect[] = []): Generator<FightStep> {
    if (!effects?.length) return;
    const listId = ++this.#listCount;
    for (const effect of effects) if (effect) yield* this.#effect(effect, listId);
  }

  *#effect(effect: FightEffect, listId: number): Generator<FightStep> {
    // Besides targets (`ts`), an effect may have summoned units (`cu`), a god form (`gb`), a buff (`b`), an extra
    // turn (`pr`), or the skill of a treasure (`wsk`).
    const { s, p, t, eid, ts = [], cu, gb, b, pr, wsk } = effect;
    const who = { s, p, t };
    if (cu?.length) yield { do: 'summon', s, us: cu };
    if (gb !== undefined) yield { do: 'god', who, gb };
    if (b) {
      yield { do: 'buff', who, b, listId };
      return;
    }
    if (pr) {
      yield* this.#turn(pr);
      return;
    }
    if (!ts.length) return;
    const row: EffectRow = BattleConfig.skill_effect[eid] ?? UNKNOWN_EFFECT;
    if (row.type !== TAKES_ANGER && row.type !== GIVES_ANGER)
      yield* textSteps(who, saying(row.castertext, row.castercolour));
    if (t === TREASURE && wsk && BattleConfig.showsTreasure(wsk, eid)) {
      yield* this.#treasureEffect(effect, row);
      return;
    }
    for (const target of ts) yield* this.#applyTo(who, target, row);
    yield { do: 'rest', ms: AFTER_EFFECT_MS };
  }

  *#applyTo(caster: FightActorRef, target: FightTarget, row: EffectRow): Generator<FightStep> {
    const { r = 0, ca = 0, bs, pr } = target;
    if (row.type === LAST_TURN) {
      // The unit needs no hit points, because it falls after this turn.
      yield* this.#revive(caster, 0, 0);
      if (pr) yield* this.#turn(pr);
      yield { do: 'fall', who: caster };
    } else if (row.type === REVIVAL) {
      yield* this.#revive(target, r, ca, bs, saying(row.triggertext, row.triggercolour, r));
    } else if (row.type === SILENT_REVIVAL && r > 0) yield* this.#revive(target, r, ca, bs);
    else yield* this.#change(caster, target, row);
  }

  /** Revives a unit as it was at the start of the wave, but with the given health and anger. */
  *#revive(
    { s, p }: FightActorRef,
    hp: number,
    ag: number,
    bs: FightBuff[] = [],
    say?: FloatText,
  ): Generator<FightStep> {
    const original = this.#side(s)?.us.find(unit => unit.p === p);
    if (original) yield { do: 'revive', who: { s, p, t: 1 }, unit: { ...original, hp, ag }, bs, say };
  }

  *#change(caster: FightActorRef, target: FightTarget, row: EffectRow): Generator<FightStep> {
    // Damage, healing, change of anger, armour left, and maximum armour.
    const { s, p, t, d, r, ca, ar, tar } = target;
    const who = { s, p, t };
    const triggerText = (value?: number) => saying(row.triggertext, row.triggercolour, value);
    if (tar !== undefined && ar !== undefined) yield { do: 'armour', who, ar, tar };
    if (ca !== undefined) {
      yield { do: 'anger', who, ca };
      const byCaster = (row.type === TAKES_ANGER && ca < 0) || (row.type === GIVES_ANGER && ca > 0);
      if (byCaster) yield* textSteps(caster, saying(row.castertext, row.castercolour, ca));
      else if (ca || row.type === TAKES_ANGER || row.type === GIVES_ANGER) yield* textSteps(who, triggerText(ca));
    } else if (d !== undefined) {
      if (row.type === BLOOD_DEBT) {
        yield { do: 'rest', ms: BLOOD_DEBT_MS };
        yield { do: 'play', who, clip: 'wj_mc_hxdsj' };
      }
      if (ar !== undefined) yield { do: 'armour', who, ar, showsChange: !d };
      if (d > 0) yield { do: 'hurt', who, d, say: triggerText(d) };
    } else if (r) yield { do: 'heal', who, r, say: triggerText(r) };
    else yield* textSteps(who, triggerText());
  }
}

function treasureSkill(treasure?: FightTreasure): SkillRow {
  const { music, weight } = BattleConfig.treasure(treasure?.id) ?? {};
  return { skilltype: NORMAL_ATTACK, music, weight };
}

/** Returns where the actor strikes from, or undefined if it stays or the release type is unknown. */
function destination(release: number | undefined, who: FightActorRef, ts: FightTarget[]): Spot | undefined {
  const [first] = ts;
  const { s } = first!;
  if (release === TO_TARGET || release === ONE_BY_ONE) return { inFrontOf: first! };
  if (release === TO_MIDDLE || release === OVER_ALL) return { middle: who.s };
  if (release === TO_FRONT_ROW) return { inFrontOf: { s, p: ts.some(isFront) ? 2 : 5 } };
  if (release === TO_BACK_ROW) return { inFrontOf: { s, p: ts.every(isFront) ? 2 : 5 } };
  return undefined;
}

// ---- blows -----------------------------------------------------------------------------------------------------------

const entries = (text = ''): string[] => String(text).split(',').filter(Boolean);

/** Returns the part of an amount that one of `blowCount` blows deals. `blowsLeft` is the number of blows after it. */
export function partOf(amount: number, blowsLeft: number, blowCount: number, weight = ''): number {
  if (blowCount <= 1) return amount;
  const weights = entries(weight).map(Number);
  if (weights.length !== blowCount) {
    const each = Math.floor(amount / blowCount);
    return blowsLeft ? each : amount - each * (blowCount - 1);
  }
  const sum = weights.reduce((all, weight) => all + weight, 0);
  const share = (index: number) => Math.floor((amount * weights[index]!) / sum);
  const index = blowCount - blowsLeft - 1;
  if (blowsLeft) return share(index);
  return weights.slice(0, -1).reduce((rest, _, earlierBlow) => rest - share(earlierBlow), amount);
}

/** Returns the sound of one blow, if it has one. */
export function soundOf({ music }: SkillRow, blowsLeft: number, blowCount: number): string | undefined {
  const sound = entries(music)[blowCount - blowsLeft - 1];
  return sound && sound !== NO_TEXT ? sound : undefined;
}

// ---- highlights ------------------------------------------------------------------------------------------------------

const existing = <T>(rows?: T[]): T[] => (rows ?? []).filter(Boolean);

/** Returns the actions of a wave that use an anger skill, with their actors. Invalid actions are left out. */
const angerActionsOf = (wave: FightWave): (FightAction & { who: FightActorRef })[] =>
  existing(wave.nrs)
    .flatMap(({ prl }) => existing(prl))
    .flatMap(({ p, as }) => existing(as).map(action => ({ ...action, who: p })))
    .filter(({ sk, ts }) => ts?.every(Boolean) && BattleConfig.skill_base[sk]?.skilltype === ANGER_SKILL);

const harmOf = (ts: FightTarget[]): number => ts.reduce((sum, { d }) => sum + (d ?? 0), 0);

/** Returns the target lists of the strongest skill of each side in a whole fight. */
function highlightsOf({ ws }: FightReport): Set<FightTarget[]> {
  const best = new Map<number, FightTarget[]>();
  for (const { who, ts } of existing(ws).flatMap(angerActionsOf))
    if (harmOf(ts) > harmOf(best.get(who.s) ?? [])) best.set(who.s, ts);
  return new Set(best.values());
}

// ---- the player's side -----------------------------------------------------------------------------------------------

interface Viewer {
  id: number;
  /** Id of the player who shared the fight, if it was shared. */
  sharer?: number;
}

/** Returns the side to draw at the bottom: that of the viewer, else the stronger one, the sharer's, or the winner's. */
export function ownSide({ w }: FightReport, wave: WaveScript, { id, sharer }: Viewer): 1 | 2 {
  const { attackers, defenders } = wave;
  if (attackers?.aid === id) return 1;
  if (defenders?.aid === id) return 2;
  if (attackers?.sc && defenders?.sc) return attackers.sc >= defenders.sc ? 1 : 2;
  if (sharer !== undefined) return attackers?.aid === sharer ? 1 : 2;
  return w ? 1 : 2;
}
