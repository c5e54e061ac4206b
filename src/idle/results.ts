import { playFight } from '../battle/flow';
import type { FightReport } from '../battle/report';
import { App } from '../core/App';
import type { KV } from '../core/GameUtils';
import { loginScope } from '../core/scope';
import { beforeDraw, resources } from '../engine';
import { FireEventType } from '../start/FireEventType';
import { platform } from '../start/platform';
import { settings } from '../start/settings';
import { ItemConfig } from '../ui';
import { IdleConfig } from './IdleConfig';
import { IdleEvent } from './IdleEvent';
import { idle } from './IdleModel';

const BATTLE = 10020;
const SETTLEMENT = 47200;
const CHAPTER_MAP = 30204;
const MAP_PICTURE = 'gj_bg_ditu_jpg';
/** The squads march out of the old chapter first; the map's picture comes meanwhile. */
const MAP_AFTER_MS = 1200;

/** Shows income; a sweep tells its experience on the bar alone. */
export function showGains(gains: KV[], { withExp }: { withExp: boolean }): void {
  const exp = ItemConfig.resourceIds.exp;
  const listed = withExp ? gains : gains.filter(({ k }) => k !== exp);
  App.ViewMgr.open(SETTLEMENT, listed, false, idle().expGain(gains));
}

interface Challenge {
  fr: FightReport;
  ob?: KV[];
  oid?: number;
}

/** The fight for a stage. Who has won it is led on when the battle has closed. */
export function showFight({ fr, ob, ...state }: Challenge): void {
  const model = idle();
  const left = model.oid;
  const advanced = Boolean(state.oid && left && state.oid !== left);
  model.ooid = left;
  if (advanced) {
    model.oDragonId = left;
    const token = settings.stageTokens[left];
    if (token) void platform.fireEvent(FireEventType.ADJUSTEVENT, token);
  }
  model.update(state);
  playFight({ fr, ob, extras: model.expGain(ob), ...(advanced && { after: () => leadOn(left) }) });
}

const chapterOf = (stage: number): number | undefined => IdleConfig.stage(stage)?.chapterid;

/** The stage falls, and where it was its chapter's last, the player moves to the next chapter. */
function leadOn(left: number): void {
  // A new login during the battle has forgotten it.
  idle().oDragonId = left;
  App.EventMgr.event(IdleEvent.CLEAR, left);
  beforeDraw(() => {
    if (chapterOf(left) === chapterOf(idle().oid) || App.ViewMgr.isOpen(BATTLE)) arrive();
    else enterChapter();
  });
}

function arrive(): void {
  idle().oDragonId = undefined;
  App.EventMgr.event(IdleEvent.IDLE_REFRESH);
}

function enterChapter(): void {
  const way = loginScope.part();
  way.on(IdleEvent.CLOSE_CHAPTER, () => {
    way.clear();
    arrive();
    App.EventMgr.event(IdleEvent.DRAGON_INTOCHAPTER_FIN);
  });
  App.EventMgr.event(IdleEvent.CLEAR_CHAPTER);
  void resources.picture(MAP_PICTURE);
  way.after(MAP_AFTER_MS, () => void App.ViewMgr.open(CHAPTER_MAP));
}
