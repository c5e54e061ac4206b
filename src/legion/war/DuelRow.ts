import { BattleProxy } from '../../battle/BattleProxy';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import type { Image, Label } from '../../engine';
import { RecordProxy } from '../../social/record/RecordProxy';
import { Row, UIUtils, withSkin } from '../../ui';
import { openWar } from './lineUp';
import type { OpenDuel, WarDuel } from './types';

/** The server's type for reports of the war. */
const KIND = 2;
const PREPARATION = 30924;
const ALL_SERVERS = 30930;

interface Fighter {
  name: string;
  /** Missing in reports of the player's own legion. */
  legion?: string;
  head: number;
  level: number;
  /** Number of victories, shown only for the winner. */
  wins?: number;
}

/** Steps of an animation: duration in ms, and target values. */
type Steps = [ms: number, values: Record<string, number>][];

const POSITIONS = { left: 14, right: 530 };
const START_DISTANCE = 400;
const RECOIL = 14;

const charge = (rest: number, from: 1 | -1): Steps => [
  [0, { x: rest + from * START_DISTANCE, alpha: 0 }],
  [330, { x: rest, alpha: 1 }],
  [70, { x: rest }],
  [70, { x: rest + from * RECOIL }],
  [330, { x: rest }],
];

const glow = (from: 1 | -1): Steps => [
  [0, { alpha: 0, x: 0 }],
  [330, { alpha: 0 }],
  [70, { alpha: 0 }],
  [70, { alpha: 1, x: from * RECOIL }],
  [330, { alpha: 0.38, x: 0 }],
  [200, { alpha: 0 }],
];

const scaled = (alpha: number, scale: number) => ({ alpha, scaleX: scale, scaleY: scale });
const APPEAR_AT_END: Steps = [
  [0, { alpha: 0 }],
  [800, { alpha: 0 }],
  [0, { alpha: 1 }],
];

/** Animation of a duel: both sides charge, collide and recoil, then the result appears. */
const ENTRANCE = {
  imgBg: [
    [0, { alpha: 0 }],
    [280, { alpha: 1 }],
  ],
  groupLeft: charge(POSITIONS.left, -1),
  groupRight: charge(POSITIONS.right, 1),
  imgLeftRed: glow(-1),
  imgRightRed: glow(1),
  imgVs0: [
    [0, scaled(0, 0.66)],
    [260, { alpha: 0 }],
    [10, { alpha: 1 }],
    [60, { scaleX: 1.25, scaleY: 1.25 }],
    [220, { scaleX: 1, scaleY: 1 }],
  ],
  imgVs1: [
    [0, scaled(0, 0.66)],
    [270, { alpha: 0 }],
    [60, scaled(1, 1.25)],
    [220, scaled(0.5, 1)],
    [450, { alpha: 0 }],
  ],
  labelWin: APPEAR_AT_END,
  btnLook: APPEAR_AT_END,
} satisfies Record<string, Steps>;

const CLASH_MS = 400;
const DECIDED_MS = 1000;
const CLASH = { effect: 'qmzz_lmzb_xue', x: 54, y: 54, times: 1 };

/** Values of a row without animation. */
const STILL = {
  imgBg: { alpha: 1 },
  labelWin: { alpha: 1 },
  btnLook: { alpha: 1 },
  groupLeft: { x: POSITIONS.left, alpha: 1 },
  groupRight: { x: POSITIONS.right, alpha: 1 },
  imgLeftRed: { x: 0, alpha: 0 },
  imgRightRed: { x: 0, alpha: 0 },
  imgVs0: scaled(1, 1),
  imgVs1: scaled(0, 1),
};

type Part = keyof typeof ENTRANCE;

/** Base of the rows for duels, with the result and links to the replay and the statistics. */
abstract class DuelRow<T> extends withSkin(Row<any>, 'UnioBattleReportItemRendererSkin') {
  /** The tab to open after the replay. */
  protected abstract readonly tab: number;
  protected abstract override draw(data: T): void;

  protected show(fid: number | string, left: Fighter, right: Fighter, leftWon: boolean): void {
    const { scope } = this;
    this.#showSide(left, [this.labelMyName, this.leftAName, this.leftUName, this.labelMyLevel], this.imgMyHead);
    this.#showSide(
      right,
      [this.labelOtherName, this.rightAName, this.rightUName, this.labelOtherLevel],
      this.imgOtherHead,
    );
    this.#showWins(this.labelWin, left);
    this.#showWins(this.rwin, right);
    for (const [part, values] of Object.entries(STILL)) Object.assign(this[part as Part], values);
    this.#greyLoser(leftWon);
    scope.tap(this.btnLook, () => {
      void BattleProxy.inst().reportPlayBackReq(fid, KIND, 0, undefined, () => void openWar(this.tab));
    });
    scope.tap(this.groupBtn, () => void RecordProxy.inst().statisticsReq(fid, KIND));
  }

  #showSide(
    { name, legion, head, level }: Fighter,
    [nameOnly, nameAbove, legionLabel, levelLabel]: [Label, Label, Label, Label],
    picture: Image,
  ): void {
    nameOnly.visible = legion === undefined;
    nameAbove.visible = legionLabel.visible = !nameOnly.visible;
    nameOnly.text = nameAbove.text = name;
    legionLabel.text = legion ?? '';
    levelLabel.text = String(level);
    picture.source = AvatarConfig.headOf(head);
  }

  #showWins(label: Label, { wins }: Fighter): void {
    label.visible = wins !== undefined;
    label.textFlow = App.tr2(7320, wins);
  }

  /** Greys out the loser. */
  #greyLoser(leftWon?: boolean): void {
    UIUtils.setGrayFilter(this.groupLeft, leftWon === false);
    UIUtils.setGrayFilter(this.groupRight, leftWon === true);
  }

  /** Plays the animation of a new duel. */
  protected animate(leftWon: boolean): void {
    const { scope } = this;
    this.#greyLoser();
    for (const [part, steps] of Object.entries(ENTRANCE) as [Part, Steps][]) {
      Object.assign(this[part], steps[0]![1]);
      const animation = scope.tween(this[part]);
      for (const [ms, values] of steps.slice(1)) animation.to(values, ms, 'sineInOut');
    }
    scope.after(CLASH_MS, () => {
      for (const side of [this.gpLeft, this.gpRight]) scope.clip(side, CLASH.effect, CLASH);
    });
    scope.after(DECIDED_MS, () => this.#greyLoser(leftWon));
  }
}

export interface OwnDuel {
  inf: WarDuel;
  /** Whether the duel is new, so that its animation plays. */
  ty: boolean;
}

/** A duel of the player's legion, whose member is on the left. */
export class UnioBattleReportItemRenderer extends DuelRow<OwnDuel> {
  protected readonly tab = PREPARATION;

  protected draw(duel: OwnDuel): void {
    const { fid, n, ic, lv, en, eic, elv, iw, w = 0 } = duel.inf;
    const won = Boolean(iw);
    const own = { name: n, head: ic, level: lv, ...(won && { wins: w }) };
    this.show(fid, own, { name: en, head: eic, level: elv }, won);
    if (duel.ty) this.animate(won);
    duel.ty = false;
  }
}

export interface ForeignDuel {
  /** The duel itself. */
  frvl: OpenDuel;
  /** Names of the two legions. */
  lln: string;
  rln: string;
  turn: number;
}

export class UnioBattleAllReportItemRenderer extends DuelRow<ForeignDuel> {
  protected readonly tab = ALL_SERVERS;

  protected draw({ frvl: { fid, lp: left, rp: right, lw: leftWon }, lln, rln }: ForeignDuel): void {
    const won = Boolean(leftWon);
    const side = ({ n: name, ic: head, lv: level, w }: OpenDuel['lp'], legion: string, wins: boolean): Fighter => ({
      name,
      head,
      level,
      legion,
      ...(wins && { wins: w }),
    });
    this.show(fid, side(left, lln, won), side(right, rln, !won), won);
  }
}
