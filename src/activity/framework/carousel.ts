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
  turnsByItself?: boolean;
}

const ARROWS_OUT = 10;
const DOT_GAP = 3;
/** Times in ms: how long a page and the last page stay, how long a turn and a snap take, and the timer's interval. */
const PAGE_MS = 2500;
const LAST_PAGE_MS = 4000;
const TURN_MS = 1000;
const SNAP_MS = 250;
const CHECK_INTERVAL_MS = 100;

/** Shows a carousel: pages as wide as their group, and a dot for each. It starts at the first page. */
export function showPages<T>(
  scope: Scope,
  pages: readonly T[],
  { list: listGroup, dots, turned, turnsByItself, ...look }: Carousel,
): CommonListBase<T> {
  const list = listIn<T>(scope, listGroup, { ...look, across: true, gap: 0, arrowsOut: ARROWS_OUT });
  Object.assign(list.scContent, { bounces: false, throwSpeed: 0 });
  const fireTurned = (i: number, t: number) => App.EventMgr.event(turned, { i, t });
  const currentPage = () => Math.ceil(list.getScrollH() / listGroup.width + 1);
  const dotList = listIn(scope, dots, { row: AddMiniPointRenderer, across: true, gap: DOT_GAP, arrows: false });

  let lastMove = clock.now;
  const restartTimer = () => {
    lastMove = clock.now;
  };
  const updateDots = () => fireTurned(currentPage(), 0);
  const snapToPage = () => {
    restartTimer();
    list.scrollToNearItem(listGroup.width);
    scope.after(SNAP_MS, updateDots, list);
  };
  const turnIfDue = () => {
    const at = currentPage();
    const isLast = at >= pages.length;
    if (clock.now - lastMove < (isLast ? LAST_PAGE_MS : PAGE_MS)) return;
    restartTimer();
    fireTurned(isLast ? 1 : at + 1, isLast ? 0 : TURN_MS);
    if (isLast) list.setScrollH(0);
    else list.scrollToItem2(at, TURN_MS);
  };

  list.refreshList([...pages]);
  list.setScrollH(0);
  dotList.refreshList(pages.map((_, index): Dot => ({ i: index + 1, turned })));
  list.setListMoveCallBack(restartTimer);
  list.setListChangeEndCallback(snapToPage);
  list.setArrowCallback(snapToPage);
  if (turnsByItself) scope.every(CHECK_INTERVAL_MS, turnIfDue, list);
  return list;
}

interface Dot {
  i: number;
  turned: EventName<PageTurn | undefined>;
}

const INACTIVE_SCALE = 0.7;
const RESIZE_MS = 200;

/** Dot of a page. */
export class AddMiniPointRenderer extends withSkin(Row<Dot>, 'VipPointitemSkin') {
  protected override draw({ turned }: Dot): void {
    this.scope.on(turned, ({ data }) => data && this.#turn(data));
    this.#turn({ i: 1, t: 0 });
  }

  #turn({ i, t = RESIZE_MS }: PageTurn): void {
    const isCurrent = i === this.data.i;
    const scale = isCurrent ? 1 : INACTIVE_SCALE;
    const animate = (dot: Display, look: object) => {
      stopTweens(dot);
      void this.scope.tween(dot).to({ scaleX: scale, scaleY: scale, ...look }, t);
    };
    animate(this.bgImg, {});
    animate(this.fullImg, { alpha: Number(isCurrent) });
  }
}
