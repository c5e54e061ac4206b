import { RankConfig } from '../../../common/boards/RankConfig';
import { App } from '../../../core/App';
import { setting } from '../../../core/GameData';
import { BaseUiView } from '../../../core/views/BaseUiView';
import {
  bands,
  listIn,
  onlyPlace,
  type Place,
  type PrizeLine,
  prizeRow,
  Row,
  showBoard,
  showMedal,
  TabWindow,
  withSkin,
} from '../../../ui';
import { BOARD } from './activity';

const PLACE_TEXT = 21817;
const PAGE_SIZE = 20;

export class Act10123RankMainView extends withSkin(TabWindow, 'Act10123RankMainSkin') {
  protected override readonly dialog = { title: 21813 };
  protected readonly tabs = [
    { view: 51804, cls: 'Act10123TimeView', text: 21819 },
    { view: 51805, cls: 'Act10123RankView', text: 21820 },
  ];
}

/** Players who have forged most often. */
export class Act10123TimeView extends withSkin(BaseUiView, 'Act10123RankSkin') {
  override open(): void {
    super.open();
    this.lbStr1.text = App.tr(21814);
    this.lbStr2.text = App.tr(21815);
    this.lbStr3.text = App.tr(21816);
    const rules = { type: BOARD, size: PAGE_SIZE, most: RankConfig.rank[BOARD]?.rankingnum };
    showBoard(this.scope, this.sc, rules, { row: Act10123TimeItemRenderer });
  }
}

export class Act10123TimeItemRenderer extends withSkin(Row<Place>, 'Act10123TimeItemSkin') {
  protected override draw({ r, n, ['p']: times }: Place): void {
    this.lbRank.text = App.tr(PLACE_TEXT, r);
    showMedal(r, this.lbRank, this.imgMedal);
    this.lbName.text = n ?? '';
    this.lbTime.text = String(times ?? 0);
  }
}

const row = prizeRow('Act10123RankItemSkin', { label: 'lbRank', items: 'listR', medal: 'imgMedal', scale: 0.75 });

/** Prizes by place. */
export class Act10123RankView extends withSkin(BaseUiView, 'Act10123RankSkin') {
  override open(): void {
    super.open();
    this.lbStr1.text = App.tr(21814);
    this.lbStr2.text = App.tr(21818);
    this.lbStr3.visible = false;
    const prizes = bands(setting('forging_init', 'rank')).map(({ start, end, obs }) => ({
      label: App.tr(PLACE_TEXT, start === end ? start : `${start}-${end}`),
      place: onlyPlace({ start, end }),
      items: obs,
    }));
    listIn<PrizeLine>(this.scope, this.sc, { row }).refreshList(prizes);
  }
}
