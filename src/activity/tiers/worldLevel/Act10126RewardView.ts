import { App } from '../../../core/App';
import { prizeRow, TabWindow, withSkin } from '../../../ui';
import { listView } from '../../framework/listView';
import { Act10126Config } from './Act10126Config';
import { presentsOf } from './activity';

export class Act10126RewardView extends withSkin(TabWindow, 'Act10126RewardMainSkin') {
  protected override readonly dialog = { title: 22510 };
  protected override readonly tabs = [
    { view: 52603, cls: 'Act10126ExpView', text: 22514 },
    { view: 52602, cls: 'Act10126GoldView', text: 22515 },
  ];
}

const row = prizeRow('Act10126RewardItemSkin', { label: 'labRank', items: 'list', scale: 0.9 });

const presents = (kind: 'expgift' | 'goldgift') =>
  listView('Act10126RewardSkin', {
    texts: { labStr: 22511 },
    list: 'listGrp',
    row,
    also({ labStr1, labStr2, labStr3 }) {
      for (const [index, label] of [labStr1, labStr2, labStr3].entries()) label.text = App.tr(22512, index + 1);
    },
    rows: () =>
      Act10126Config.bands.map(band => ({ label: App.tr(22513, band.worldlevel), items: presentsOf(band, kind) })),
  });

export const ExpPage = presents('expgift');
export const GoldPage = presents('goldgift');
