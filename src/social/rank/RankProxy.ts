import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import type { BoardPage, BoardQuery } from '../../ui';
import { RankEvent } from './RankEvent';
import type { RankModel } from './RankModel';

type Told = (page: BoardPage) => void;

const rank = (): RankModel => App.UserData.rank;
const asked = (query: BoardQuery): BoardQuery => query;

/**
 * Loads boards, and worships. Views that only show a board use `showBoard`; `loadRank2` and `loadRank3` are for code
 * that keeps or reads the places itself.
 */
export class RankProxy extends BaseProxy {
  protected override pushes = { 5325: (body: { mbs?: number[]; rs?: number[] }) => this.#changed(body) };

  loadWorshipInfo = this.loginRequest(5322, body => this.#worshipped(body));

  /** Loads a page into the model. */
  loadRank = this.request(5321, asked, {
    lock: 'reads',
    store: (page, query) => rank().take(page, query),
    event: RankEvent.UPDATE_RANK,
  });

  #page = this.request(5321, asked, { lock: 'reads' });
  #quietPage = this.request(5321, asked, { lock: 'reads', silent: true });
  #whole = this.request(5326, asked, { lock: 'reads' });
  #quietWhole = this.request(5326, asked, { lock: 'reads', silent: true });

  /** Loads a page for the caller only. */
  loadRank2(query: BoardQuery, callback: Told, target?: unknown, showTips = true): void {
    void hand(showTips ? this.#page(query) : this.#quietPage(query), query, callback, target);
  }

  /** Loads a whole board for the caller only, as lists of prizes need it. */
  loadRank3(query: BoardQuery, callback: Told, target?: unknown, showTips = true): void {
    void hand(showTips ? this.#whole(query) : this.#quietWhole(query), query, callback, target);
  }

  worship = this.request(5323, (rid: number) => ({ rid }), {
    silent: true,
    store: ({ mbs }) => {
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

  #again = this.request(5322, () => ({}), { lock: 'reads', silent: true, store: body => this.#worshipped(body) });

  #worshipped({ mbs, rs }: { mbs?: number[] | null; rs?: number[] | null }): void {
    rank().myWorshipInfo = mbs ?? [];
    rank().rs = rs ?? undefined;
  }

  /** Applies a change of worship. A push with `mbs` starts a new day: the boards are then requested again. */
  async #changed({ mbs, rs }: { mbs?: number[]; rs?: number[] }): Promise<void> {
    if (!mbs && !rs) return;
    if (mbs && !(await this.#again())) return;
    if (!mbs) rank().rs = rs;
    App.EventMgr.event(RankEvent.RANK_PUSH);
  }
}

/** Passes a page to the caller, unless it is from another board. Replies for all boards have the same message type. */
async function hand(
  page: Promise<BoardPage | undefined>,
  { type }: BoardQuery,
  callback: Told,
  target: unknown,
): Promise<void> {
  const body = await page;
  if (body && (body.tp ?? type) === type) callback.call(target, body);
}
