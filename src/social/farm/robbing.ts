import { prepareFight } from '../../battle/flow';
import { App } from '../../core/App';
import { CONVOYS_TAB, FARM_WINDOW } from './FarmCtrl';
import { FarmProxy } from './FarmProxy';

const FIGHT_TYPE = 23;
const RECORDS = 48508;
const SUMMARY = 48510;
/** Opens the records on the tab for robberies. */
const SHOW_ROBBERIES = true;
/** Type of the enemy: a convoy's owner, or a robber. */
const [OWNER, ROBBER] = [51, 52];

const openConvoys = (): void => void App.ViewMgr.open(FARM_WINDOW, CONVOYS_TAB);

export const openRobberies = (): void => {
  openConvoys();
  App.ViewMgr.open(RECORDS, SHOW_ROBBERIES);
};

export function rob(convoy: number): void {
  prepareFight({
    enemy: { target: convoy, save: OWNER },
    lineUpOptions: { type: FIGHT_TYPE },
    closes: [FARM_WINDOW],
    // The convoy may arrive while the player prepares the line-up.
    isAvailable: () => App.UserData.farm.cs.some(({ id, left }) => id === convoy && left.leftMs > 0),
    back: openConvoys,
    send: hids => void FarmProxy.inst().farmRobReq(hids, convoy),
  });
}

export const strikeBack = (robber: number): void =>
  prepareFight({
    enemy: { target: robber, save: ROBBER },
    lineUpOptions: { type: FIGHT_TYPE },
    closes: [FARM_WINDOW, RECORDS, SUMMARY],
    back: openRobberies,
    send: hids => void FarmProxy.inst().farmBackReq(hids, robber),
  });
