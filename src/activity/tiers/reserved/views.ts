import { App } from '../../../core/App';
import type { KV } from '../../../core/kv';
import { Rows } from '../../../engine';
import { claimable, ItemIconView, icons, OVER_TEXT, RewardState } from '../../../ui';
import { listView } from '../../framework/listView';
import { reserveDay, reservedDays } from './activity';

const NOT_YET = 6904;

const row = claimable('ReserveDayItemSkin', {
  words: 'lbDay',
  items: 'grpItem',
  button: 'btnGet',
  go: 'btnGo',
  texts: [6906, 6907],
  stamp: 'imgHaveGet',
  drawMore({ btnGo, lbGo, lbNoToday }, { state, ahead, past }) {
    const today = ahead === 0 && !past;
    const isUnearned = state === RewardState.CANT_GET;
    btnGo.visible = lbGo.visible = isUnearned && today;
    lbNoToday.visible = isUnearned && !today;
    lbGo.textFlow = App.tr2(6905, reserveDay.data.condition);
    lbNoToday.textFlow = ahead > 0 && !past ? App.tr2(NOT_YET, ahead) : App.tr2(OVER_TEXT);
  },
});

const ReserveDayView = listView('ReserveDaySkin', {
  banner: 'banner',
  help: ['helpBtn'],
  list: 'itemGrp',
  gap: 9,
  row,
  texts: { lbStr: 6900, lbStr0: 6901, lbStr1: 6902 },
  first: ({ data }) => data.days - 1,
  also({ grpItem }, { data }) {
    grpItem.renderer = ItemIconView;
    grpItem.rows = new Rows(
      icons(
        data.show.map(({ k }: KV) => ({ k, v: 0 })),
        { isBottom: false },
      ),
    );
  },
  rows: reservedDays,
});

export default reserveDay.screens({ tab: { 20144: { ReserveDayView } } });
