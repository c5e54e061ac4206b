import { App } from '../../core/App';
import { BaseProxy, typesOf } from '../../core/BaseProxy';
import type { BoardPage, BoardQuery } from '../../ui';
import { RankEvent } from './RankEvent';
import type { RankModel } from './RankModel';

type PageCallback = (page: BoardPage) => void;

/** The boards that the player has worshipped (`mbs`), and those that can be worshipped now (`rs`). */
interface Worship {
  mbs?: number[] | null;
  rs?: number[] | null;
}

const rank = (): RankModel => App.UserData.rank;
const toBody = (query: BoardQuery): BoardQuery => query;

/**
 * Loads boards, and lets the player worship them. Views that only show a board use `showBoard`; `loadRank2` and
 * `loadRank3` are for code that keeps or reads the places itself.
 */
export class RankProxy extends BaseProxy {
  override pushes = { 5325: (body: Worship) => this.#worshipChanged(body) };

  loadWorshipInfo = this.loginRequest(5322, (body: Worship) => this.#storeWorship(body));

  /** Loads a page into the model. */
  loadRank = this.request(5321, toBody, {
    lock: 'reads',
    store: (page: BoardPage, query) => rank().take(page, query),
    event: RankEvent.UPDATE_RANK,
  });

  #page = this.request(5321, toBody, { lock: 'reads' });
  #quietPage = this.request(5321, toBody, { lock: 'reads', silent: true });
  #wholeBoard = this.request<5326, typeof toBody, BoardPage>(5326, toBody, { lock: 'reads' });
  #quietWholeBoard = this.request(5326, toBody, { lock: 'reads', silent: true });
  requestTypes = typesOf(this.#wholeBoard);

  /** Loads a page for the caller only. */
  loadRank2(query: BoardQuery, callback: PageCallback, target?: unknown, showTips = true): void {
    void passPage(showTips ? this.#page(query) : this.#quietPage(query), query, callback, target);
  }

  /** Loads a whole board for the caller only, as lists of prizes need it. */
  loadRank3(query: BoardQuery, callback: PageCallback, target?: unknown, showTips = true): void {
    void passPage(showTips ? this.#wholeBoard(query) : this.#quietWholeBoard(query), query, callback, target);
  }

  worship = this.request(5323, (rid: number) => ({ rid }), {
    silent: true,
    store: ({ mbs }: Worship) => {
      rank().myWorshipInfo = mbs ?? rank().myWorshipInfo;
    },
    gains: 'ob',
    event: RankEvent.RANK_MOBAI,
  });

  browsePersonInfo = this.request(5324, (lookAid: number) => ({ lookAid }), {
    lock: 'reads',
    silent: true,
    event: RankEvent.INIT_PERSON_VIEW,
  });

  #reloadWorship = this.request(5322, () => ({}), {
    lock: 'reads',
    silent: true,
    store: (body: Worship) => this.#storeWorship(body),
  });

  #storeWorship({ mbs, rs }: Worship): void {
    rank().myWorshipInfo = mbs ?? [];
    rank().rs = rs ?? undefined;
  }

  /** Applies a change of worship. A push with `mbs` starts a new day, so `mbs` and `rs` are requested again. */
  async #worshipChanged({ mbs, rs }: Worship): Promise<void> {
    if (!mbs && !rs) return;
    if (mbs && !(await this.#reloadWorship())) return;
    if (!mbs) rank().rs = rs ?? undefined;
    App.EventMgr.event(RankEvent.RANK_PUSH);
  }
}

/** Passes a page to the caller, unless it is from another board. Replies for all boards have the same message type. */
async function passPage(
  page: Promise<BoardPage | undefined>,
  { type }: BoardQuery,
  callback: PageCallback,
  target: unknown,
): Promise<void> {
  const body = await page;
  if (body && (body.tp ?? type) === type) callback.call(target, body);
}
