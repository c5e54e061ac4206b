import { payFor } from '../../common';
import { stockText } from '../../common/gear';
import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { RowOf } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { DateUtils, DialogView, ItemConfig, listIn, Row, StringUtils, withSkin } from '../../ui';
import { type StudyComposeInfo, StudyConfig } from './StudyConfig';
import { StudyEvent } from './StudyEvent';
import { StudyProxy } from './StudyProxy';

const RECIPE_VIEW = 45904;
/** Time format with one rounded unit: days, hours, minutes or seconds. */
const ROUNDED_TIME = 17;

interface Choice {
  inf: RowOf<'book_research'>;
  pos: number;
}

/** Row of a research: costs, duration, and possible rewards. */
export class StudyDispatchItemRenderer extends withSkin(Row<Choice>, 'StudyDispatchItemRendererSkin') {
  override get recordId(): number {
    return this.data.inf.id;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.label = App.tr(11538);
    this.titleTips.text = App.tr(11540);
    this.titleTips1.text = App.tr(11541);
    this.hctxt.textFlow = App.tr2(11922);
  }

  protected draw({ inf, pos }: Choice): void {
    const [cost] = pairs(inf.item) as [KV];
    const [first, second] = String(inf.tips).split('|').map(Number);
    this.headImg.source = inf.icon;
    this.title.text = inf.title ?? App.tr(11539);
    this.tips.textFlow = App.tr2(first!);
    this.tips1.textFlow = App.tr2(second!);
    this.speedTime.text = App.tr(11542, DateUtils.formatByType(inf.time, ROUNDED_TIME));
    this.costImg.source = ItemConfig.getItemIcon(cost.k);
    this.speed.textFlow = StringUtils.formatTextFlow(stockText(cost));
    const recipe = this.#recipe(cost.k);
    this.hctxt.visible = Boolean(recipe);
    this.scope.tap(this.hctxt, () => App.ViewMgr.open(RECIPE_VIEW, recipe!));
    this.scope.tap(this.btn, () => payFor(cost, { pay: () => void StudyProxy.inst().studyPracticeReq(pos, inf.id) }));
  }

  /** Returns the recipe for a material, if the player's level is high enough. */
  #recipe(id: number): StudyComposeInfo | undefined {
    const recipe = App.UserData.study.getSynthesisMsg()[id];
    return recipe && recipe.lv <= App.UserData.avatar.level ? recipe : undefined;
  }
}

/** List of the researches for a desk. */
export class StudyDispatchView extends withSkin(DialogView, 'StudyDispatchViewSkin') {
  protected override readonly dialog = { title: 11535 };

  override open(pos: number): void {
    super.open();
    const list = listIn<Choice>(this.scope, this.itemGroup, { row: StudyDispatchItemRenderer, gap: 12 });
    const fill = () => list.refreshList(Object.values(StudyConfig.book_research).map(inf => ({ inf, pos })));
    // A late reply may be about the desk that was open before. If the reply was lost, the next login shows the research.
    const update = () => (App.UserData.study.getBrv(pos)?.id ? this.closeSelf() : fill());
    this.scope.on(StudyEvent.BOOK_PRACTICE, update);
    this.scope.on(StudyEvent.BOOK_SYNTHESIS_UPDATE, update);
    this.scope.on(CommEvent.DAOJU_GX, update);
    fill();
  }
}
