import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import type { Scope } from '../../core/scope';
import { clock, type Display, type Group, stopTweens } from '../../engine';
import { type CommonListBase, type ListLook, listIn, Row, withSkin } from '../../ui';

/** Current page of a carousel, from 1, and the duration of the dots' animation in ms. */
export interface PageTurn {
  i: number;
  t?: number;
}

interface Carousel extends Pick<ListLook, 'row' | 'rowSkin'> {
  list: Group;
  dots: Group;
  /** Event that updates the dots. */
  turned: EventName<PageTurn | undefined>;
  /** Whether the carousel turns its pages by itself while the player does not touch it. */
  runs?: boolean;
}

const ARROWS_OUT = 10;
const DOTS_APART = 3;
/** Times in ms: how long a page and the last page stay, how long a turn and a snap take, and the timer's interval. */
const REST = 2500;
const LAST_REST = 4000;
const TURN = 1000;
const SETTLE = 250;
const LOOK = 100;

/** Shows a carousel: pages as wide as their group, and a dot for each. It starts at the first page. */
export function showPages<T>(
  scope: Scope,
  pages: readonly T[],
  { list: place, dots, turned, runs, ...look }: Carousel,
): CommonListBase<T> {
  const list = listIn<T>(scope, place, { ...look, across: true, gap: 0, arrowsOut: ARROWS_OUT });
  Object.assign(list.scContent, { bounces: false, throwSpeed: 0 });
  const tell = (i: number, t: number) => App.EventMgr.event(turned, { i, t });
  const page = () => Math.ceil(list.getScrollH() / place.width + 1);
  const marks = listIn(scope, dots, { row: AddMiniPointRenderer, across: true, gap: DOTS_APART, arrows: false });

  let moved = clock.now;
  const rest = () => {
    moved = clock.now;
  };
  const settled = () => tell(page(), 0);
  const pulled = () => {
    rest();
    list.scrollToNearItem(place.width);
    scope.after(SETTLE, settled, list);
  };
  const go = () => {
    const at = page();
    const isLast = at >= pages.length;
    if (clock.now - moved < (isLast ? LAST_REST : REST)) return;
    rest();
    tell(isLast ? 1 : at + 1, isLast ? 0 : TURN);
    if (isLast) list.setScrollH(0);
    else list.scrollToItem2(at, TURN);
  };

  list.refreshList([...pages]);
  list.setScrollH(0);
  marks.refreshList(pages.map((_, index): Dot => ({ i: index + 1, turned })));
  list.setListMoveCallBack(rest);
  list.setListChangeEndCallback(pulled);
  list.setArrowCallback(pulled);
  if (runs) scope.every(LOOK, go, list);
  return list;
}

interface Dot {
  i: number;
  turned: EventName<PageTurn | undefined>;
}

const SMALL = 0.7;
const GROW = 200;

/** Dot of a page. */
export class AddMiniPointRenderer extends withSkin(Row<Dot>, 'VipPointitemSkin') {
  protected override draw({ turned }: Dot): void {
    this.scope.on(turned, ({ data }) => data && this.#turn(data));
    this.#turn({ i: 1, t: 0 });
  }

  #turn({ i, t = GROW }: PageTurn): void {
    const on = i === this.data.i;
    const scale = on ? 1 : SMALL;
    const to = (dot: Display, look: object) => {
      stopTweens(dot);
      void this.scope.tween(dot).to({ scaleX: scale, scaleY: scale, ...look }, t);
    };
    to(this.bgImg, {});
    to(this.fullImg, { alpha: Number(on) });
  }
}
