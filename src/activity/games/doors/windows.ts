import { App } from '../../../core/App';
import { claimable, prizeRow, RewardState, TabWindow, withSkin } from '../../../ui';
import { listView } from '../../framework/listView';
import { fatedoor, floors, taskRed1, tasksAt } from './activity';

export class FateDoorTaskMainView extends withSkin(TabWindow, 'FateDoorTaskMainViewSkin') {
  protected override readonly dialog = { title: 19009 };
  protected readonly tabs = [
    { view: 49402, cls: 'FateDoorDayTaskView', text: 19010, red: () => taskRed1(1) },
    { view: 49403, cls: 'FateDoorActivityTaskView', text: 19011, red: () => taskRed1(2) },
  ];
  protected override readonly redOn = [fatedoor.changed];
}

const FateDoorTaskItemRenderer = claimable('FateDoorTaskItemRendererSkin', {
  words: 'ltd',
  items: 'list',
  icons: { scale: 0.9 },
  progress: ['lpro', 19021, 19020],
  remainingTime: ['lt', 19008],
  button: 'getBtn',
  go: 'goBtn',
  texts: [19018, 19019],
  stamp: 'show',
  drawMore({ lpro }, { state }) {
    lpro.visible = state !== RewardState.GOT;
  },
});

const taskView = (tab: number, tip: number) =>
  listView('FateDoorTaskViewSkin', {
    list: 'list',
    row: FateDoorTaskItemRenderer,
    rows: () => tasksAt(tab),
    texts: { ltip: tip },
  });

export const DayTasks = taskView(1, 19012);
export const ActivityTasks = taskView(2, 19013);

/** List of the rewards for leaving the tower on each floor. */
export const Awards = listView('FateDoorAwardViewSkin', {
  title: 19014,
  texts: { lr: 19015, la: 19016, ltip: 19017 },
  list: 'list',
  row: prizeRow('FateDoorAwardItemRendererSkin', { label: 'lr', items: 'list', scale: 0.7 }),
  rows: () => floors().map(({ layer, reward }) => ({ label: App.tr(19006, layer), items: reward })),
});
