import { App } from '../core/App';
import { defineModule } from '../core/module';
import { UnioConfig } from './UnioConfig';
import { UnioEvent } from './UnioEvent';
import { UnioModel } from './UnioModel';

/** Currencies that the legion keeps: the player's contribution, and the legion's experience. */
const CONTRIBUTION = 8;
const EXPERIENCE = 19;

export default defineModule({
  configs: { UnioConfig },
  models: { unio: UnioModel },
  reds: { legion: { on: [UnioEvent.LEFION_RED], test: () => App.UserData.unio.judgeUnioRed() } },
  progress: { 3: () => App.UserData.unio.getLegion()?.lv ?? 0 },
  holdings: [
    { from: CONTRIBUTION, to: CONTRIBUTION, count: () => App.UserData.unio.getMc() },
    { from: EXPERIENCE, to: EXPERIENCE, count: () => App.UserData.unio.getLegion()?.e ?? 0 },
  ],
});
