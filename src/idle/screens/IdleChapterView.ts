import { App } from '../../core/App';
import type { WideLayout } from '../../core/views/BaseUiView';
import { BaseUiView } from '../../core/views/BaseUiView';
import type { Display } from '../../engine';
import { lineUps } from '../../hero/contributions';
import { ItemConfig, withSkin } from '../../ui';
import { IdleBattleUnitBase } from '../field/IdleBattleUnit';
import { IdleConfig } from '../IdleConfig';
import { IdleEvent } from '../IdleEvent';
import { idle } from '../IdleModel';
import type { IdleChapterItemRenderer } from './IdleChapterItemRenderer';

const CHAPTERS_PER_PAGE = 10;

const chapterOf = (stage: number): number => IdleConfig.stage(stage)?.chapterid ?? 1;

/** Returns the first chapter on the page of a chapter. A page has ten, and the last page is always full. */
function firstOnPageOf(chapter: number): number {
  const last = Math.max(...Object.keys(IdleConfig.dragon_chapter).map(Number));
  return Math.max(
    1,
    Math.min(CHAPTERS_PER_PAGE * Math.floor((chapter - 1) / CHAPTERS_PER_PAGE) + 1, last - CHAPTERS_PER_PAGE + 1),
  );
}

/** Distance of the general from the top edge of the old chapter, and of the new one. */
const [FROM_Y, TO_Y] = [190, 200];
/** Distance from a chapter's left or top edge to its middle. */
const HALF_CHAPTER = 130;
const STAMP_MS = 400;
const WALK_MS = 1000;
const STAY_MS = 2000;

/** The map of chapters, for browsing and for the player's way to the next chapter. */
export class IdleChapterView extends withSkin(BaseUiView, 'IdleChapterSkin', 'release_idlechapter') {
  override readonly wide: WideLayout = { behind: 'shade' };
  /** Figure of the general who walks to the next chapter. */
  mold: IdleBattleUnitBase | undefined;
  nextChapter: IdleChapterItemRenderer | undefined;
  /** Tweens and timers of the general's walk. A new walk ends the old one. */
  readonly #walk = this.scope.child();

  get #places(): IdleChapterItemRenderer[] {
    return Array.from(
      { length: CHAPTERS_PER_PAGE },
      (_, index) => this.#named(String(index)) as IdleChapterItemRenderer,
    );
  }

  #named(name: string): Display {
    return this.gChapters.getChildByName(name)!;
  }

  override open(): void {
    super.open();
    this.scope.tap(this.btnBack, this.closeSelf, this);
    this.scope.on(IdleEvent.IDLE_REFRESH, this.updateView, this);
    this.updateView();
  }

  override close(): void {
    this.scope.clear();
    this.removeMold();
    App.EventMgr.event(IdleEvent.CLOSE_CHAPTER);
    if (!idle().oDragonId) return;
    idle().oDragonId = undefined;
    App.EventMgr.event(IdleEvent.IDLE_REFRESH);
  }

  updateView(): void {
    this.#walk.clear();
    this.removeMold();
    const { oid, oDragonId, leavesChapter } = idle();
    const walks = leavesChapter && this.#createWalker();
    const shownStage = walks ? oDragonId! : oid;
    const chapter = chapterOf(shownStage);
    // If the new chapter's page also has the old one, the general walks straight from one to the other.
    const isBeside = firstOnPageOf(chapterOf(oid)) <= chapter;
    this.updateChapter(isBeside ? oid : shownStage, shownStage);
    const places = this.#places;
    const at = places.findIndex(({ data }) => data?.inf?.id === chapter);
    const start = places[at];
    if (!start) return;
    this.setShowGpY(start.y, 0);
    if (walks) this.#walkOn(start, places[at + 1]);
  }

  /** Shows the page with the chapter of `stage`. The player appears at the stage `current`. */
  updateChapter(stage: number, current: number): void {
    const first = firstOnPageOf(chapterOf(stage));
    for (const [index, place] of this.#places.entries()) this.setItem(place, first + index, current);
  }

  setItem(place: IdleChapterItemRenderer, chapter: number, current: number): void {
    place.data = {
      inf: IdleConfig.dragon_chapter[chapter]!,
      curId: IdleConfig.stage(current)?.chapterid ?? 0,
      curDragonId: current,
      passed: idle().finished,
    };
  }

  /** Scrolls a point of the map to the middle of the screen, as far as the map allows. */
  setShowGpY(y: number, ms: number): void {
    const { showgp, scMap } = this;
    const scrollV = Math.min(
      Math.max(0, y + HALF_CHAPTER - scMap.height / 2),
      Math.max(0, showgp.contentHeight - scMap.height),
    );
    if (ms) this.#walk.tween(showgp).to({ scrollV }, ms);
    else showgp.scrollV = scrollV;
  }

  // ---- the way to the next chapter ---------------------------------------------------------------------------------

  /** Creates the figure of the line-up's first general. Returns false if there is none. */
  #createWalker(): boolean {
    const lineUp = lineUps().shown();
    const hero = Object.keys(lineUp)
      .map(place => App.UserData.hero.get(lineUp[Number(place)]!))
      .find(Boolean);
    if (!hero) return false;
    this.mold = this.gMold.addChild(new IdleBattleUnitBase());
    this.mold.initModel(ItemConfig.getItemData(hero.tid)?.['idle'] ?? '');
    this.mold.doAction('move');
    return true;
  }

  #walkOn(start: IdleChapterItemRenderer, next: IdleChapterItemRenderer | undefined): void {
    const { oid } = idle();
    const walk = this.#walk;
    this.gMold.visible = false;
    this.setItem(start, start.data.inf.id, oid);
    start.playAnimation(0);
    walk.after(STAMP_MS, () => {
      Object.assign(this.gMold, { visible: true, x: start.x + HALF_CHAPTER, y: start.y + FROM_Y });
      if (next?.data.inf) {
        this.nextChapter = next;
        this.#walkToChapter(next);
        return;
      }
      // The new chapter is on the next page.
      this.#walkTo(this.#named('end'), () => {
        this.updateChapter(oid, idle().oDragonId!);
        const { x, y } = this.#named('start');
        Object.assign(this.gMold, { x, y });
        this.setShowGpY(y, 0);
        this.nextChapter = this.#places.find(({ data }) => data?.inf?.id === IdleConfig.stage(oid)?.chapterid);
        if (this.nextChapter) this.#walkToChapter(this.nextChapter);
      });
    });
  }

  #walkToChapter(place: IdleChapterItemRenderer): void {
    this.#walkTo({ x: place.x + HALF_CHAPTER, y: place.y + TO_Y }, () => this.onComplete());
    this.setShowGpY(place.y, WALK_MS);
  }

  #walkTo({ x, y }: { x: number; y: number }, arrived: () => void): void {
    this.setSide(x);
    this.#walk.tween(this.gMold).to({ x, y }, WALK_MS).call(arrived);
  }

  /** Turns the general towards the position to which he walks. */
  setSide(x: number): void {
    if (!this.mold) return;
    this.mold.side = x > this.gMold.x ? 9 : 7;
    this.mold.doAction('move', undefined, true);
  }

  onComplete(): void {
    const { oid } = idle();
    const place = this.nextChapter;
    this.nextChapter = undefined;
    if (!place) return;
    this.gMold.visible = false;
    this.setItem(place, place.data.inf.id, oid);
    place.playAnimation2();
    this.#walk.after(STAY_MS, this.closeSelf, this);
  }

  removeMold(): void {
    this.mold?.close();
    this.mold = undefined;
    this.nextChapter = undefined;
  }
}
