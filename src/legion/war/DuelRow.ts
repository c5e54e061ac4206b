import { BattleProxy } from '../../battle/BattleProxy';
import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import type { Image, Label } from '../../engine';
import { RecordProxy } from '../../social/record/RecordProxy';
import { Row, UIUtils, withSkin } from '../../ui';
import { openWar } from './lineUp';
import type { OpenDuel, WarDuel } from './types';
import { showPastTurns } from './UnioBattlePrepareView';

/** The server's number for reports of the war. */
const WAR_REPORTS = 2;
const PREPARATION_TAB = 30924;
const ALL_SERVERS_TAB = 30930;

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

/** Returns the steps of a participant who charges to `endX` from the left (`side` -1) or from the right (1). */
const charge = (endX: number, side: 1 | -1): Steps => [
  [0, { x: endX + side * START_DISTANCE, alpha: 0 }],
  [330, { x: endX, alpha: 1 }],
  [70, { x: endX }],
  [70, { x: endX + side * RECOIL }],
  [330, { x: endX }],
];

const glow = (side: 1 | -1): Steps => [
  [0, { alpha: 0, x: 0 }],
  [330, { alpha: 0 }],
  [70, { alpha: 0 }],
  [70, { alpha: 1, x: side * RECOIL }],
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
const NEW_DUEL_ANIMATION = {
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

/** When the effect of the clash and the result appear in the animation. */
const CLASH_MS = 400;
const RESULT_MS = 1000;
const CLASH_CLIP = { effect: 'qmzz_lmzb_xue', x: 54, y: 54, times: 1 };

/** Values after the animation, or without one. */
const FINAL_VALUES = {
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

type Part = keyof typeof NEW_DUEL_ANIMATION;

/** Base of the rows for duels, with the result and links to the replay and the statistics. */
abstract class DuelRow<T> extends withSkin(Row<any>, 'UnioBattleReportItemRendererSkin') {
  protected abstract override draw(data: T): void;
  /** Called after a replay. Opens the turn from which the player has started it. */
  protected abstract reopen(turn: number): void;

  protected show(turn: number, fid: number | string, left: Fighter, right: Fighter, leftWon: boolean): void {
    const { scope } = this;
    this.#showSide(left, [this.labelMyName, this.leftAName, this.leftUName, this.labelMyLevel], this.imgMyHead);
    this.#showSide(
      right,
      [this.labelOtherName, this.rightAName, this.rightUName, this.labelOtherLevel],
      this.imgOtherHead,
    );
    this.#showWins(this.labelWin, left);
    this.#showWins(this.rwin, right);
    for (const [part, values] of Object.entries(FINAL_VALUES)) Object.assign(this[part as Part], values);
    this.#greyLoser(leftWon);
    scope.tap(this.btnLook, () => {
      void BattleProxy.inst().reportPlayBackReq(fid, WAR_REPORTS, 0, undefined, () => this.reopen(turn));
    });
    scope.tap(this.groupBtn, () => void RecordProxy.inst().statisticsReq(fid, WAR_REPORTS));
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

  /** Greys out the loser. Without a result, both sides are in colour. */
  #greyLoser(leftWon?: boolean): void {
    UIUtils.setGrayFilter(this.groupLeft, leftWon === false);
    UIUtils.setGrayFilter(this.groupRight, leftWon === true);
  }

  /** Plays the animation of a new duel. */
  protected animate(leftWon: boolean): void {
    const { scope } = this;
    this.#greyLoser();
    for (const [part, steps] of Object.entries(NEW_DUEL_ANIMATION) as [Part, Steps][]) {
      Object.assign(this[part], steps[0]![1]);
      const animation = scope.tween(this[part]);
      for (const [ms, values] of steps.slice(1)) animation.to(values, ms, 'sineInOut');
    }
    scope.after(CLASH_MS, () => {
      for (const side of [this.gpLeft, this.gpRight]) scope.clip(side, CLASH_CLIP.effect, CLASH_CLIP);
    });
    scope.after(RESULT_MS, () => this.#greyLoser(leftWon));
  }
}

export interface OwnDuel {
  inf: WarDuel;
  turn: number;
  /** Whether the duel is new, so that its animation plays. */
  ty: boolean;
}

/** A duel of the player's legion, whose member is on the left. */
export class UnioBattleReportItemRenderer extends DuelRow<OwnDuel> {
  protected override reopen(turn: number): void {
    // A new war may have begun during the replay.
    if (openWar(PREPARATION_TAB) && App.UserData.unioBattle.turns[turn]) showPastTurns(turn);
  }

  protected draw(duel: OwnDuel): void {
    const { fid, n: name, ic: head, lv: level, w: wins = 0, iw, en, eic, elv } = duel.inf;
    const won = Boolean(iw);
    const own = { name, head, level, ...(won && { wins }) };
    this.show(duel.turn, fid, own, { name: en, head: eic, level: elv }, won);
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
  /** Turn of the war in which the duel was fought. */
  turn: number;
}

export class UnioBattleAllReportItemRenderer extends DuelRow<ForeignDuel> {
  protected override reopen(turn: number): void {
    openWar(ALL_SERVERS_TAB, turn);
  }

  protected draw({ frvl, lln: leftLegion, rln: rightLegion, turn }: ForeignDuel): void {
    const { fid, lp: left, rp: right, lw } = frvl;
    const leftWon = Boolean(lw);
    const side = ({ n: name, ic: head, lv: level, w }: OpenDuel['lp'], legion: string, won: boolean): Fighter => ({
      name,
      head,
      level,
      legion,
      ...(won && { wins: w }),
    });
    this.show(turn, fid, side(left, leftLegion, leftWon), side(right, rightLegion, !leftWon), leftWon);
  }
}
