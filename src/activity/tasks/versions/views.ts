import { type Claimable, claimable, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { versiontask, versiontask2 } from './activity';

const ROW = { words: 'desc', items: 'reList', remainingTime: ['time', 12702] } as const;
const BUTTON = { button: 'eventBtn', texts: [12700, 12701], stamp: 'getImg' } as const;
const TAB = { banner: 'banner', slogan: 'slogan', time: ['time', 7200], list: 'list' } as const;

/** Returns the progress, in a colour that shows whether the target is reached. */
const progress =
  (enough: string, short: string) =>
  ({ state, done, wanted }: Claimable): string[] => {
    const colour = state === RewardState.CANT_GET ? short : enough;
    return [`<font color="${colour}">${Math.min(done, wanted)}</font>`];
  };

const row = claimable('VersionTaskRendererSkin', {
  ...ROW,
  ...BUTTON,
  textValues: progress('#479000', '#AD1800'),
  icons: { scale: 0.7 },
  drawMore({ bg, bgtitle }) {
    [bgtitle.source = '', bg.source = ''] = versiontask.params;
  },
});
const row2 = claimable('VersionTask2RendererSkin', {
  ...ROW,
  ...BUTTON,
  textValues: progress('#479000', '#AD1800'),
  icons: { scale: 86 / 108 },
});

const VersionTaskView = listView('VersionTaskSkin', { ...TAB, gap: 6, arrowsOut: 10, row });
const VersionTask2View = listView('VersionTask2Skin', { ...TAB, gap: 11, arrowsOut: 18, row: row2 });

export default [
  versiontask.screens({ tab: { 46600: { VersionTaskView } } }),
  versiontask2.screens({ tab: { 48201: { VersionTask2View } } }),
];
