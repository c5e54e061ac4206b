import { ActivityIds } from '../../../common/activity/ActivityConst';
import { RUNNING } from '../../../common/activity/ActivityVo';
import { Activity } from '../../../common/activity/define';
import { App } from '../../../core/App';
import { BaseProxy } from '../../../core/BaseProxy';
import { event } from '../../../core/EventMgr';
import { merged } from '../../../core/fields';
import type { KV } from '../../../core/kv';
import { LoginEvent } from '../../../core/LoginEvent';
import { merge, notNegative } from '../../../core/merge';
import type { Sends } from '../../../core/messages';
import { defineModule } from '../../../core/module';
import { DragonBoatConfig } from './DragonBoatConfig';

/** Ids of the views. */
export const [RACE_VIEW, RESULT_VIEW] = [46704, 46705];
const END_REQUEST = 2214;

/** Types of the things in the river, by distance and lane. */
export type River = Record<string, Record<string, number>>;

/** State of a race on the server. */
export interface Race {
  hp: number;
  /** Distance covered in metres, and number of collected items. */
  mt: number;
  on: number;
  /** Speed in metres per second. */
  sp: number;
  /** Time until a skill can be used again, in ms. */
  scd: number;
  /** How many more times each skill can be used. */
  use: Record<number, number>;
  /** Fields that the game does not use. */
  skef?: number;
  fin?: number;
  map?: River;
}

/** Result of a race. */
export interface Finish {
  mt: number;
  /** Whether the distance is a new personal record. */
  max?: boolean;
  /** Collected items, and additional ones from the blessing. */
  zz: number;
  zzup: number;
  ob?: KV[];
}

/** The server's push during a race. `addMap` is the next section of the river, and `fin` the result at the end. */
export interface Move extends Partial<Omit<Race, 'fin'>> {
  addMap?: River;
  fin?: Finish;
}

/** The server's reply about hits. */
export interface Collision extends Partial<Race> {
  /** Effects of the hits: 1 for collected items or 2 for lost health, and the amount. */
  cvo?: { ety: number; v: number }[];
  end?: Finish;
}

/** The server's reply about a used skill. */
export interface Skill extends Partial<Race> {
  /** Number of the skill, and how many more times it can be used. */
  sty: number;
  ue: number;
  /** Things that the skill has removed: distance and lane. */
  rm?: KV[];
}

export const DragonBoatEvent = {
  BOAT_START: event('BOAT_START'),
  BOAT_MOVE_PUSH: event<Move>('BOAT_MOVE_PUSH'),
  BOAT_COLLIDE: event<Collision>('BOAT_COLLIDE'),
  BOAT_USE_SKILL: event<Skill>('BOAT_USE_SKILL'),
  BOAT_END: event('BOAT_END'),
} as const;

/** Fields that messages can change. Only numbers are applied, so `use` changes through `sty` and `ue` instead. */
const RACE_FIELDS = ['hp', 'mt', 'on', 'fin', 'scd', 'use', 'skef', 'sp'] as const;
const RULES = Object.fromEntries(RACE_FIELDS.map(key => [key, notNegative]));

/** Boat races down a river with obstacles. A race ends when the boat is destroyed or reaches the finish. */
export const dragonBoat = new Activity({
  id: ActivityIds.DragonBoat,
  field: 'dragonBoat',
  ctrl: 10098,
  jumps: { 4900: [] },
  data: {
    /** Number of races that can still be started. */
    cn: merged(0, notNegative),
    /** Not used by the game. */
    mm: merged(0, notNegative),
    game: undefined as Race | undefined,
  },
  red: ({ actState, cn }) => actState === RUNNING && cn > 0,
  /** Whether a race is being ended by the client. Until its result has arrived, no other race can start. */
  clientState: { isEnding: false },
  model: Base =>
    class extends Base {
      /** Hits that have not been reported yet: distance and lane. */
      hitList: { x: number; y: number }[] = [];

      /** Whether a race can be started. */
      getDragonBoatRed(): boolean {
        return this.actData?.actState === RUNNING && this.actData.cn !== 0;
      }

      updateVoGame(body: Partial<Skill> & { a?: number }): void {
        const game = this.actData?.game;
        if (!game) return;
        merge(game, body, { rules: RULES, only: RACE_FIELDS });
        // Some messages contain the distance as `a`.
        merge(game, { mt: body.a }, { rules: RULES });
        if (body.sty && Number(body.ue) >= 0) game.use = { ...game.use, [body.sty]: body.ue! };
      }
    },
});

const updateRace = (body: object): void => dragonBoat.model.updateVoGame(body);

/** Called if the race that the client wants to end is already over, and its result will not come. */
function forgetRace(): void {
  dragonBoat.model.isEnding = false;
  App.ViewMgr.close(RACE_VIEW);
}

export class DragonBoatProxy extends BaseProxy {
  constructor() {
    super();
    App.EventMgr.on(LoginEvent.LOGIN_END, this.#endAgain, this);
  }

  /** Keeps the default lock, because a race costs a try: a slow reply must not lead to a second request. */
  boatStartReq = this.request(2209, () => ({}), {
    store: (body: object) => dragonBoat.model.updateActivityByServer(body, 2209),
    event: DragonBoatEvent.BOAT_START,
    refused: () => App.ViewMgr.close(RACE_VIEW),
  });

  boatCollideReq = this.request(2211, (pos: string) => ({ pos }), {
    lock: 'reports',
    store: updateRace,
    event: DragonBoatEvent.BOAT_COLLIDE,
  });

  boatUseSkillReq = this.request(2212, (ty: number) => ({ ty }), {
    lock: 'row',
    store: updateRace,
    event: DragonBoatEvent.BOAT_USE_SKILL,
  });

  boatEndReq = this.request(END_REQUEST, () => ({}), {
    store(body: Finish) {
      dragonBoat.model.isEnding = false;
      dragonBoat.model.updateActivityByServer(body, END_REQUEST);
      App.ViewMgr.open(RESULT_VIEW, body);
    },
    refused: forgetRace,
  });

  /** Ends the race before its finish. The result opens a popup. If the reply does not come, call it again. */
  endRace(): void {
    dragonBoat.model.isEnding = true;
    if (!this.pending(END_REQUEST)) void this.boatEndReq();
  }

  /** Ends the race after a reconnect if the connection was lost before the result arrived. */
  #endAgain(): void {
    if (!dragonBoat.model.isEnding) return;
    if (dragonBoat.data.game) void this.boatEndReq();
    else forgetRace();
  }

  sent: Sends<2210, { pos: number }, null> = {};

  /** Reports the boat's lane. The server does not reply. */
  boatReportReq(pos: number): void {
    this.sendSocketMsg({ protoType: 2210, ver: 1, body: { pos } });
  }
}

export default defineModule({
  configs: { DragonBoatConfig },
  activityPushes: {
    2213(body) {
      updateRace(body);
      App.EventMgr.event(DragonBoatEvent.BOAT_MOVE_PUSH, body as Move);
    },
  },
});
