import { playFight } from '../../battle/flow';
import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import { GameUtils } from '../../core/GameUtils';
import { ui } from '../../core/ui';
import type { Reply } from '../../core/wire/frame';
import { UnioEvent } from '../UnioEvent';
import type { UnioDragonModel } from './UnioDragonModel';
import { toDungeon } from './way';

const FIGHT = 5401;
/** The chapter was won while the player lined up. */
const TOO_LATE = 348;
const PRESENT = 0;

const dragon = (): UnioDragonModel => App.UserData.unioDragon;

/** The dungeon's requests. What they do to the boss and to the legion comes to all members as a push. */
export class UnioDragonProxy extends BaseProxy {
  protected override pushes = {
    5405: unlessRefused(news => {
      if (dragon().unioDragonInfo) void this.legionDragonPush(news);
    }),
  };

  /** When a boss has fallen, the next one is looked up before anybody hears of it. */
  async legionDragonPush(news: object): Promise<void> {
    dragon().setDragonPush(news);
    if (dragon().isDead) await this.legionDragonLoadReq(PRESENT);
    dragon().notifyDragon();
  }

  #load = this.request(5400, (oid: number) => ({ oid }), {
    lock: 'reads',
    store: body => dragon().setUnioDragonInfo(body),
    event: UnioEvent.LEFION_RED,
  });
  /** A chapter; the legion's present one without a number. */
  legionDragonLoadReq = (chapter = PRESENT): Promise<unknown> => this.#load(chapter);

  async legionDragonChallengeReq(oid: number, hids: string): Promise<void> {
    const take = (reply: Reply) => {
      if (GameUtils.checkMsg(reply)) this.#fight(reply.body);
      else if (reply.head.state === TOO_LATE) toDungeon();
    };
    if (!this.pending(FIGHT)) await this.ask(FIGHT, { oid, hids }, take, true);
  }

  #fight(body: any): void {
    dragon().setChallengeInfo(body);
    dragon().notifyDragon(true);
    playFight({ fr: body.fr, ob: body.ob, extras: body.ld, after: toDungeon });
  }

  /** Deals the damage of the player's last fight once more. */
  legionDragonSweepReq = this.request(5402, (oid: number) => ({ oid }), {
    gains: 'ob',
    store(body) {
      dragon().setSweepInfo(body);
      dragon().notifyDragon(true);
    },
  });

  legionDraonBuyNumReq = this.request(5403, () => ({}), {
    store(body) {
      dragon().setAddNumInfo(body);
      dragon().notifyDragon();
      ui.toast(App.tr(4120));
    },
  });

  legionDragonAddBuffReq = this.request(5404, () => ({}), {
    store: () => ui.toast(App.tr(4127)),
  });

  /** Calls the others to arms; not too often. */
  legionDragonCallReq = this.request(5406, () => ({}), {
    store: ({ cd }) => ui.toast(cd ? App.tr(4112, cd) : App.tr(4111)),
  });
}
