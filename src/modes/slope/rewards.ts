import { App } from '../../core/App';
import { GameData, type RowOf } from '../../core/GameData';
import { BaseUiView } from '../../core/views/BaseUiView';
import { listIn, type PrizeLine, prizeRow, Row, showItems, TabWindow, UIUtils, withSkin } from '../../ui';
import { prizeTables } from '../shared/prizeTables';
import { changbanpo, SlopePhase } from './mode';

const SCALE = 0.75;

const rowsOf = <T>(table: Record<string, T> = {}): T[] => Object.values(table);

type Goal = RowOf<'changbanpo_personalrank'>;

export class ChangbanpoRewardPersonalItem extends withSkin(Row<Goal>, 'ChangbanpoRewardPersonalItemSkin') {
  protected draw({ integralreach, reward }: Goal): void {
    const reached = changbanpo.data.isInCbp && changbanpo.data.psc >= integralreach;
    this.lbRank.text = App.tr(9381, integralreach);
    this.imgGet.visible = reached;
    showItems(this.scope, this.listR, reward, { scale: SCALE });
    UIUtils.setGrayFilter(this.listR, reached);
  }
}

/** Rewards for the player's points, which may increase while the view is open. */
export class ChangbanpoRewardPersonalView extends withSkin(BaseUiView, 'ChangbanpoRewardSkin') {
  override open(): void {
    super.open();
    this.lbStr1.text = App.tr(9385);
    this.lbStr2.text = App.tr(9380);
    const list = listIn<Goal>(this.scope, this.listGrp, { row: ChangbanpoRewardPersonalItem });
    changbanpo.follow(this.scope, () => {
      const { s: phase, psc: points } = changbanpo.data;
      this.lbStr.textFlow = phase === SlopePhase.RUNNING ? App.tr2(9366, points) : App.tr2(9367);
      list.refreshList(rowsOf(GameData.config['changbanpo_personalrank']));
    });
  }
}

const prize = prizeRow('ChangbanpoRankRewardItemSkin', {
  label: 'lbRank',
  items: 'listR',
  medal: 'imgMedal',
  scale: SCALE,
});

const prizeTab = prizeTables('ChangbanpoRewardSkin', prize, ['lbStr1', 'lbStr2']);

/** Returns the prizes by place. "4-10" is a range of places, "3-3" a single one. */
const byPlace = (name: 'changbanpo_countryrank' | 'changbanpo_killrank'): PrizeLine[] =>
  rowsOf(GameData.config[name]).map(({ rank, reward: items }) => {
    const [first, last] = String(rank).split('-');
    const place = first === last ? Number(first) : 0;
    return { label: App.tr(9328, place || rank), place, items };
  });

export const ChangbanpoRewardGradeView = prizeTab({
  note: 9368,
  left: 9326,
  right: 9327,
  prizes: () => byPlace('changbanpo_countryrank'),
});

export const ChangbanpoRewardKillView = prizeTab({
  note: 9369,
  left: 9326,
  right: 9327,
  prizes: () => byPlace('changbanpo_killrank'),
});

export const ChangbanpoKillContiView = prizeTab({
  note: 9384,
  left: 9386,
  right: 9327,
  prizes: () =>
    rowsOf(GameData.config['changbanpo_continuitykill']).map(({ killnum, reward: items }) => ({
      label: App.tr(9383, killnum),
      items,
    })),
});

export const ChangbanpoRewardResultView = prizeTab({
  left: 9329,
  right: 9330,
  prizes: () =>
    rowsOf(GameData.config['changbanpo_activityrank']).map(({ rank, reward: items }) => ({
      label: App.tr(Number(rank) === 1 ? 9331 : 9332),
      items,
    })),
});

export class ChangbanpoRewardMainView extends withSkin(TabWindow, 'ChangbanpoRewardMainSkin') {
  protected override readonly dialog = { title: 9321 };
  protected readonly tabs = [
    { view: 45002, cls: 'ChangbanpoRewardPersonalView', text: 9333 },
    { view: 45003, cls: 'ChangbanpoRewardGradeView', text: 9334 },
    { view: 45004, cls: 'ChangbanpoRewardKillView', text: 9335 },
    { view: 45016, cls: 'ChangbanpoKillContiView', text: 9382 },
    { view: 45005, cls: 'ChangbanpoRewardResultView', text: 9336 },
  ];
}
