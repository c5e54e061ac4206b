import { dragon_task } from '../../resource/config/dragon';
import { SHARDS_PER_GENERAL } from '../../resource/config/item';
import type { Player } from '../../sandbox/answers';
import { reply } from '../../sandbox/answers';
import { raiseStars } from '../../sandbox/hero/comrades';
import { roster } from '../../sandbox/hero/roster';
import { BEST_MERGED } from '../../sandbox/played';
import { SaveArrayType } from '../../src/battle/lineUp';
import type { Hero } from '../../src/hero/Hero';
import { sandbox } from '../../testing/play';

const TEAM_SIZE = 6;
/** The ticket item that pays for a draw, by recruitment pool. */
const TICKET_OF_POOL = { 1: 30101, 2: 30102 };
/** After this many defeats, `play` ends. */
const MAX_DEFEATS = 3;
const isShard = (id: number): boolean => id > 31_000 && id < 31_500;

/** Simulates a new player without the client. He uses the free rewards of the campaign and of recruitment. */
export class Newcomer {
  constructor(private readonly player: Player) {}

  /** Returns a reply of the mock server, or `undefined` if it refuses. */
  ask(type: number, body: object = {}): any {
    const answer = reply(sandbox.answers, type, body, this.player);
    return answer?.state === 200 ? answer.body : undefined;
  }

  get best(): Hero[] {
    return [...roster(this.player)].sort((a, b) => b.sr - a.sr || b.lv - a.lv || a.id - b.id).slice(0, TEAM_SIZE);
  }

  get #teamIds(): string {
    return this.best.map(({ id }) => id).join(';');
  }

  /** Claims all rewards and plays the campaign as far as possible, or until `isEnough` returns true. */
  play(isEnough: () => boolean = () => false): void {
    // Rewards over time, those of a sweep, and the gift for online time.
    for (const type of [5204, 5201, 5207]) this.ask(type);
    for (const id of Object.keys(dragon_task)) this.ask(5206, { id: Number(id) });
    this.#recruit();
    raiseStars(
      this.player,
      () => this.best,
      (hid, material) => Boolean(this.ask(2519, { hid, material })),
    );
    for (let defeats = 0; defeats < MAX_DEFEATS && !isEnough(); ) {
      this.#train();
      // Merges the unused equipment for each slot.
      for (const eid of BEST_MERGED) this.ask(2602, { eid });
      // The report of the fight, and whether all stages are won.
      const { fr, allPa } = this.ask(5203, { hids: this.#teamIds }) ?? {};
      if (!fr || allPa) break;
      if (!fr.w) defeats++;
    }
    // Saves the line-up.
    this.ask(2454, { ty: SaveArrayType.SHOW, hids: this.#teamIds });
    this.#claimMissions();
  }

  #claimMissions(): void {
    while (this.ask(4059, { tid: this.player.state['tutorial']?.mission?.id }));
  }

  #recruit(): void {
    const { holdings } = this.player;
    for (const [pool, ticket] of Object.entries(TICKET_OF_POOL)) {
      // The free draw, then one for each ticket.
      this.ask(2651, { ty: Number(pool), num: 0 });
      while (holdings.get(ticket) && this.ask(2651, { ty: Number(pool), num: 1 }));
    }
    // Turns shards into generals.
    for (const [useId, count] of holdings)
      if (isShard(useId) && count >= SHARDS_PER_GENERAL)
        this.ask(2402, { useId, useNum: Math.floor(count / SHARDS_PER_GENERAL) });
  }

  /** Raises the generals as long as possible. */
  #train(): void {
    const raised = this.best.filter(({ id: hid }) => {
      // The best equipment, then a higher level or rank.
      this.ask(2505, { hid });
      return this.ask(2508, { hid }) || this.ask(2509, { hid });
    });
    if (raised.length) this.#train();
  }
}
