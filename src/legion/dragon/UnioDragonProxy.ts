import { playFight } from '../../battle/flow';
import type { FightReport } from '../../battle/report';
import { TipsConfig } from '../../common/TipsConfig';
import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { LEGION_DUNGEON } from '../../core/views/screens';
import { UnioEvent } from '../UnioEvent';
import { leaveWonChapter, returnToDungeon } from './returnToDungeon';
import type { Challenged, DragonNews, UnioDragonInfo } from './types';
import type { UnioDragonModel } from './UnioDragonModel';

/** Error state: the chapter was won while the player was editing his line-up. */
const TOO_LATE = 348;
/** Requests the current chapter, whatever its number is. */
const CURRENT_CHAPTER = 0;

const dragon = (): UnioDragonModel => App.UserData.unioDragon;

/** Requests of the dungeon. Changes to the boss and the legion's buffs arrive as pushes for all members. */
export class UnioDragonProxy extends BaseProxy {
  override pushes = {
    5405: unlessRefused((news: DragonNews) => {
      if (dragon().unioDragonInfo) void this.legionDragonPush(news);
    }),
  };

  /** Applies a change. If the boss has died, loads the next one before any event is fired. */
  async legionDragonPush(news: DragonNews): Promise<void> {
    dragon().setDragonPush(news);
    if (dragon().isDead) await this.legionDragonLoadReq(CURRENT_CHAPTER);
    dragon().notifyDragon();
  }

  /** Loads a chapter, by default the current one. */
  legionDragonLoadReq = this.request(5400, (oid: number = CURRENT_CHAPTER) => ({ oid }), {
    lock: 'reads',
    store: (body: UnioDragonInfo) => dragon().setUnioDragonInfo(body),
    event: UnioEvent.LEFION_RED,
  });

  legionDragonChallengeReq = this.request(5401, (oid: number, hids: string) => ({ oid, hids }), {
    refusals: { [TOO_LATE]: () => leaveWonChapter(TipsConfig.getTipContent(TOO_LATE)) },
    store(body: Challenged & { fr: FightReport; ob: KV[] }) {
      dragon().setChallengeInfo(body);
      dragon().notifyDragon(true);
      playFight({ fr: body.fr, ob: body.ob, extras: body.ld, closes: [LEGION_DUNGEON], after: returnToDungeon });
    },
  });

  /** Repeats the damage of the player's last fight. */
  legionDragonSweepReq = this.request(5402, (oid: number) => ({ oid }), {
    gains: 'ob',
    store(body: Omit<Challenged, 'fn' | 'ld'> & { ob: KV[] }) {
      dragon().setSweepInfo(body);
      dragon().notifyDragon(true);
    },
  });

  legionDraonBuyNumReq = this.request(5403, () => ({}), {
    store(body: { bn: number }) {
      dragon().setAddNumInfo(body);
      dragon().notifyDragon();
      ui.toast(App.tr(4120));
    },
  });

  legionDragonAddBuffReq = this.request(5404, () => ({}), {
    store: () => ui.toast(App.tr(4127)),
  });

  /** Calls the other members to the dungeon. The server limits how often. */
  legionDragonCallReq = this.request(5406, () => ({}), {
    store: ({ cd }: { cd?: number }) => ui.toast(cd ? App.tr(4112, cd) : App.tr(4111)),
  });
}
