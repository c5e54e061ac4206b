import { BattleProxy, REPLAY } from '../battle/BattleProxy';
import { playFight } from '../battle/flow';
import type { FightReport } from '../battle/report';
import { App } from '../core/App';
import type { KV } from '../core/kv';
import { loginScope } from '../core/scope';
import { BATTLE, CHAPTER_MAP, IDLE_BATTLEFIELD } from '../core/views/screens';
import { beforeDraw, resources } from '../engine';
import { FireEventType } from '../start/FireEventType';
import { platform } from '../start/platform';
import { settings } from '../start/settings';
import { ItemConfig } from '../ui';
import { IdleEvent } from './IdleEvent';
import { type IdleNews, idle } from './IdleModel';

const SETTLEMENT = 47200;
/** The rewards keep their order. */
const UNSORTED = false;
const MAP_PICTURE = 'gj_bg_ditu_jpg';
/** Delay of the map. The squads march out of the old chapter first, while its picture loads. */
const MAP_AFTER_MS = 1200;

/** Shows income. Without `withExp`, the experience appears only on the bar, not in the list. */
export function showGains(gains: KV[], { withExp }: { withExp: boolean }): void {
  const exp = ItemConfig.resourceIds.exp;
  const listed = withExp ? gains : gains.filter(({ k }) => k !== exp);
  App.ViewMgr.open(SETTLEMENT, listed, UNSORTED, idle().expGain(gains));
}

/** Reply to a challenge: the fight, the gained items, and the player's progress. */
interface Challenge extends IdleNews {
  fr: FightReport;
  ob?: KV[];
}

/** Plays the fight for a stage. After a victory, `continueAfterBattle()` continues when the battle has closed. */
export function showFight({ fr, ob, ...news }: Challenge): void {
  const model = idle();
  const wonStage = model.oid;
  model.ooid = wonStage;
  if (news.oid && wonStage && news.oid !== wonStage) {
    model.oDragonId = wonStage;
    const token = settings.stageTokens[wonStage];
    if (token) void platform.fireEvent(FireEventType.ADJUSTEVENT, token);
  }
  model.update(news);
  playFight({ fr, ob, extras: model.expGain(ob) });
}

/**
 * Called when a battle has closed. After a victory, the stage's fort is shown as conquered, and the last stage of a
 * chapter leads to the next chapter.
 */
export function continueAfterBattle(): void {
  beforeDraw(() => {
    const wonStage = App.UserData.find('idle')?.oDragonId;
    if (!wonStage || App.ViewMgr.isOpen(BATTLE) || App.ViewMgr.isOpen(CHAPTER_MAP)) return;
    // The player has requested a replay. If it is refused, no battle will close, so its reply is awaited.
    const replay = BattleProxy.inst().pending(REPLAY);
    if (replay) {
      void replay.then(continueAfterBattle);
      return;
    }
    App.EventMgr.event(IdleEvent.CLEAR, wonStage);
    if (idle().leavesChapter && isFieldShown()) enterChapter();
    else moveOn();
  });
}

const isFieldShown = (): boolean => App.ViewMgr.getOpenView(IDLE_BATTLEFIELD)?.visible ?? false;

function moveOn(): void {
  idle().oDragonId = undefined;
  App.EventMgr.event(IdleEvent.IDLE_REFRESH);
}

/** Scope of the way to the next chapter. It ends with the connection, and closes the map. */
const transition = loginScope.child();

function enterChapter(): void {
  transition.clear();
  transition.onEnd(() => App.ViewMgr.close(CHAPTER_MAP));
  const arrive = () => {
    transition.clear();
    moveOn();
    App.EventMgr.event(IdleEvent.DRAGON_INTOCHAPTER_FIN);
  };
  transition.on(IdleEvent.CLOSE_CHAPTER, arrive);
  App.EventMgr.event(IdleEvent.CLEAR_CHAPTER);
  void resources.picture(MAP_PICTURE);
  transition.after(MAP_AFTER_MS, () => {
    // If a battle has begun meanwhile, `continueAfterBattle()` continues when it closes.
    if (App.ViewMgr.isOpen(BATTLE)) return;
    if (isFieldShown()) App.ViewMgr.open(CHAPTER_MAP);
    else arrive();
  });
}
