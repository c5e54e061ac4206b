import { App } from '../core/App';
import { BaseProxy } from '../core/BaseProxy';
import { GameUtils } from '../core/GameUtils';
import { BATTLE } from '../core/views/screens';
import type { Reply } from '../core/wire/frame';
import type { LookRequest, Worn } from './Hero';
import { HeroEvent } from './HeroEvent';
import type { HeroModel, LevelUp } from './HeroModel';
import { type Told, takeReply } from './replies';

const hero = (): HeroModel => App.UserData.hero;

const SHARED_HERO = 30135;
const FAILURE = 10807;
const RECOMMENDED = 20159;

/** Requests about the player's generals. `replies.ts` declares what each reply changes. */
export class HeroProxy extends BaseProxy {
  load = this.loginRequest(2500, body => hero().update(body), { anyState: true });
  equipLoad = this.loginRequest(2600, body => hero().equipLoad(body), { anyState: true });
  soulLoad = this.loginRequest(2630, body => hero().soulLoad(body), { anyState: true });
  /** The login continues if the fates fail to load. */
  fateLoad = this.loginRequest(5871, (body, reply) => GameUtils.checkMsg(reply) && hero().fataDataLoad(body), {
    anyState: true,
  });

  protected override pushes = {
    2508: (body: any, reply: Reply) =>
      GameUtils.checkMsg(reply) ? hero().upgradeRes(body) : App.EventMgr.event(HeroEvent.UPGRADE_REFUSED),
    2542: ({ hes = {} }: { hes?: Record<number, Worn> }, reply: Reply) =>
      GameUtils.checkMsg(reply) && hero().onHeroEquipChangePush(hes),
    6017: ({ hb = {} }: { hb?: Record<number, number> }, reply: Reply) =>
      GameUtils.checkMsg(reply) && hero().updateAdvanceHeroRes(hb),
  };

  /** Declares a request that waits for the reply to the previous one, so that nothing is paid twice. */
  #asks<A extends unknown[]>(told: Told, body: (...args: A) => object) {
    return this.request(told, body, { store: (reply, ..._asked: A) => takeReply(hero(), told, reply) });
  }

  /** Declares a request for quick taps, as when changing several pieces of gear or training step by step. */
  #eachTap<A extends unknown[]>(told: Told, body: (...args: A) => object) {
    return this.request(told, body, { lock: 'same', store: (reply, ..._asked: A) => takeReply(hero(), told, reply) });
  }

  // ---- growth ------------------------------------------------------------------------------------------------------

  expand = this.#asks(2501, () => ({}));
  lock = this.#asks(2502, (hid: number) => ({ hid }));

  /** Sends a request although others may be pending. The reply is the push of the same message type. */
  upgrade(hid: number): void {
    this.sendSocketMsg({ protoType: 2508, ver: 1, body: { hid } });
  }

  uprank = this.request(2509, (hid: number) => ({ hid }), { store: (body: LevelUp) => hero().uprankRes(body) });

  // `material` has a group for each slot of the star, joined by ";", with the ids of its generals joined by ",".
  upstar = this.#asks(2519, (hid: number, material: string) => ({ hid, material }));
  updegree = this.#asks(2540, (hid: number, material: string) => ({ hid, material }));
  awake = this.#asks(2535, (hid: number, material: string) => ({ hid, material }));
  compose = this.#asks(2525, (hid: number, material: string) => ({ hid, material }));
  /** `hids`: ids of generals, joined by ";". */
  decompose = this.#asks(2526, (hids: string) => ({ hids }));
  reincarnationReq = this.#asks(2534, (hid: number, tid: number, material: string) => ({ hid, tid, material }));

  /** `ty`: 1 requests a preview of the refund, 2 starts the rebirth. */
  heroRebirthReq = this.request(2533, (hid: number, ty: number) => ({ hid, ty }), {
    lock: 'row',
    store: body => hero().heroRebirthRes(body),
  });

  getNextStarAttr = this.request(2530, (hid: number) => ({ hid }), {
    lock: 'reads',
    silent: true,
    store: body => App.EventMgr.event(HeroEvent.HERO_LOOK_NEXT_STAR_ATTR, { body }),
  });

  // ---- equipment ---------------------------------------------------------------------------------------------------

  equipPut = this.#eachTap(2503, (hid: number, eid: number) => ({ hid, eid }));
  equipPutOff = this.#eachTap(2504, (hid: number, eid: number) => ({ hid, eid }));
  equipAllPut = this.#eachTap(2505, (hid: number) => ({ hid }));
  equipAllPutOff = this.#eachTap(2506, (hid: number) => ({ hid }));
  equipSold = this.#asks(2603, (eid: number, num: number) => ({ eid, num }));
  equipCompose = this.#asks(2601, (eid: number, num: number) => ({ eid, num }));
  equipAllCompose = this.#asks(2602, (eid: number) => ({ eid }));
  equipForge = this.#asks(2605, (eid: number) => ({ eid }));

  // ---- other gear --------------------------------------------------------------------------------------------------

  artifactPut = this.#eachTap(2523, (hid: number, afId: number) => ({ hid, afId }));
  artifactPutOff = this.#eachTap(2524, (hid: number) => ({ hid }));
  soulPut = this.#eachTap(2521, (hid: number, slot: number, sid: number) => ({ slot, hid, sid }));
  soulPutOff = this.#eachTap(2522, (hid: number, slot: number) => ({ slot, hid }));
  /** `sid`: ids of war souls, joined by ",". */
  soulSell = this.#asks(2631, (sid: string) => ({ sid }));
  soulSynthesis = this.#asks(2632, (tid: number, ids: string) => ({ tid, ids }));
  toolPut = this.#eachTap(2528, (hid: number, uid: number) => ({ hid, uid }));
  toolPutOff = this.#eachTap(2529, (hid: number, pos: number) => ({ hid, pos }));
  heroBookPutonReq = this.#eachTap(2531, (hid: number, bid: number) => ({ hid, bid }));
  heroBookPutoffReq = this.#eachTap(2532, (hid: number, pos: number) => ({ hid, pos }));
  heroSymbolPutonReq = this.#eachTap(2536, (hid: number, uid: number, pos: number) => ({ hid, uid, pos }));
  heroSymbolPutoffReq = this.#eachTap(2537, (hid: number, pos: number) => ({ hid, pos }));

  // ---- fates -------------------------------------------------------------------------------------------------------

  // The server expects slots and pools of fates as strings.
  heroFatePutonReq = this.#eachTap(2538, (hid: number, fid: number, pos: number) => ({ hid, fid, pos: String(pos) }));
  heroFatePutoffReq = this.#eachTap(2539, (hid: number, pos: number) => ({ hid, pos: String(pos) }));
  /** Draws a fate from a pool. */
  fataAstologyReq = this.#asks(5872, (ty: number) => ({ ty: String(ty) }));
  fataActiveHonkReq = this.#asks(5873, (id: number) => ({ id }));
  upRankHeroFateReq = this.#asks(2541, () => ({}));

  // ---- potential and practice --------------------------------------------------------------------------------------

  trainHeroReq = this.#asks(6012, (hid: number, target: number) => ({ hid, target }));
  /** `ty`: 1 keeps the result of the training, 0 discards it. */
  trainHeroSaveReq = this.#asks(6013, (hid: number, ty: number) => ({ hid, ty }));
  usePotentialPelletReq = this.#eachTap(6014, (hid: number, pid: number) => ({ hid, pid }));
  heroBatchEatPellet = this.#asks(6018, (hid: number, pid: number) => ({ hid, pid }));
  practiceHeroReq = this.#eachTap(6015, (hid: number) => ({ hid }));
  advanceHeroReq = this.#asks(6016, (hid: number, ty: number) => ({ hid, ty }));

  // ---- generals of other players -----------------------------------------------------------------------------------

  #look = this.request(2460, (body: LookRequest) => body, { lock: 'reads', event: [HeroEvent.LOOK_NPC_SHOW, 'hsv'] });

  /** Loads a general of another player's line-up, and closes the view that waits for him if there is none. */
  async lookNpcShow(whom: LookRequest): Promise<void> {
    if (!(await this.#look(whom))) App.ViewMgr.close(SHARED_HERO);
  }

  /** Plays the demonstration fight of a recommended line-up, and returns to that line-up. */
  lookVideoShow = this.request(2461, (vid: number) => ({ vid }), {
    lock: 'reads',
    store({ fr, ob }) {
      App.ViewMgr.close(BATTLE);
      App.ViewMgr.close(FAILURE);
      App.ViewMgr.open(BATTLE, fr, ob, { main: RECOMMENDED, param: [hero().lineupTjIdx] });
    },
  });
}
