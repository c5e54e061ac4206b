import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import { defineModule } from '../core/module';
import { CENTRAL_PLAINS, CHAPTER_MAP, IDLE_BATTLEFIELD, STAGE_REWARDS, SWEEP_WINDOW } from '../core/views/screens';
import { beforeDraw, resources } from '../engine';
import { DropConfig, RewardState } from '../ui';
import { IdleConfig } from './IdleConfig';
import { IdleCtrl } from './IdleCtrl';
import { IdleEvent } from './IdleEvent';
import { generalModels, IdleModel, idle, soldierModels } from './IdleModel';
import { IdleProxy } from './IdleProxy';

/** Condition type in the unlock table. */
const STAGES_PASSED = 2;

const fieldCtrl = (): IdleCtrl | undefined => App.CtrlMgr.getCtrl(10008);

const closeChapterMap = (): void => App.ViewMgr.close(CHAPTER_MAP);

/** Whether the chapter map shows the player's way to the next chapter, or will do so soon. */
const isChangingChapter = (): boolean => Boolean(App.UserData.find('idle')?.oDragonId);

async function loadRoad(): Promise<void> {
  const { mapres } = IdleConfig.dragon_chapter[idle().stage?.chapterid ?? 0] ?? {};
  if (mapres) await resources.load(mapres).catch(error => console.warn(String(error)));
}

/** The chapter's road loads in parallel with the data of other modules. */
async function load(): Promise<void> {
  await IdleProxy.inst().load();
  void loadRoad();
}

/** The road must have loaded when the scene opens. */
async function prepare(): Promise<void> {
  idle().refreshIdleCacheArray();
  await loadRoad();
}

export default defineModule({
  configs: { DropConfig, IdleConfig },
  ctrls: { 10008: IdleCtrl },
  models: { idle: IdleModel },
  loginRequests: { 5200: load },
  prepare,
  channel: { fieldModels: () => [...generalModels(), ...soldierModels()] },
  scenes: {
    [IDLE_BATTLEFIELD]: {
      stays: true,
      enter(open) {
        if (!isChangingChapter()) closeChapterMap();
        fieldCtrl()?.enter(open);
      },
      exit(next) {
        // A popup follows the player's way, so it must wait until the change of the scene has closed all windows.
        if (isChangingChapter()) beforeDraw(closeChapterMap);
        else closeChapterMap();
        // The plains have marching figures of their own, so only they close the idle battlefield instead of hiding it.
        fieldCtrl()?.exit(next === CENTRAL_PLAINS);
      },
    },
  },
  reds: {
    idle: {
      on: [IdleEvent.UPDATE_ONLINE_REWARD_STATE, IdleEvent.IDLE_REFRESH, AvatarEvent.LVCHANGE],
      test: () => idle().canGet() || !idle().getSweepCost()?.length,
    },
    stageReward: {
      on: [IdleEvent.DRAGON_REWARD_FIN],
      test: () => idle().getPassDragonState() === RewardState.CAN_GET,
    },
  },
  progress: { [STAGES_PASSED]: () => idle().stagesPassed },
  onlineGifts: () => ({ claimed: idle().or, seconds: idle().hol, next: idle().nt }),
  /** The battle for a stage that has just been won still shows that stage's scenery. */
  campaignStage: next => (next ? idle().oid : (idle().ooid ?? idle().oid)),
  holdsLevelUp: [() => App.ViewMgr.getOpenView(IDLE_BATTLEFIELD)?.battleView.gbg.visible ?? false],
  /** Sweeps, and rewards for passed stages. */
  jumps: {
    102: { view: SWEEP_WINDOW },
    103: { scene: IDLE_BATTLEFIELD, view: STAGE_REWARDS },
  },
});
