import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameData } from '../../core/GameData';
import { pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { HeroConfig } from '../../hero/HeroConfig';
import {
  chests,
  DialogView,
  listIn,
  Row,
  rewardState,
  showItems,
  showMilestones,
  standFigure,
  UIUtils,
  withSkin,
} from '../../ui';
import { showStars } from '../shared/marks';
import { StageState } from '../shared/stages';
import { showStamina } from './HeroPeerlessView';
import {
  boxesOf,
  heroPeerless,
  isStageRed,
  isTaken,
  STORY_DETAILS,
  type StageRow,
  stagesOf,
  starsIn,
  starsOf,
  stateOf,
} from './mode';

const PREVIEW = 51304;

/** A chapter: its four stages, and the chests that their stars unlock. */
export class HeroPeerlessPicView extends withSkin(DialogView, 'HeroPeerlessPicSkin') {
  protected override readonly dialog = { title: 21000 };

  override open(id: number): void {
    super.open();
    const chapter = GameData.config['heropeerless_herochapter']?.[id];
    if (!chapter) return;
    showStamina(this.scope, this);
    const grid = { requestedColumnCount: 2, horizontalGap: 12, verticalGap: 12 };
    const list = listIn<StageRow>(this.scope, this.stages, { row: HeroPeerlessPicItemRenderer, grid });
    const draw = () => {
      list.refreshList(stagesOf(chapter));
      const boxes = boxesOf(chapter);
      const box = chests((state, stars) => {
        // The server expects the number of stars as the table writes it.
        const [starsText, reward] = boxes.find(([starsText]) => Number(starsText) === stars)!;
        if (state === rewardState.canGet) void heroPeerless.proxy.box(id, starsText);
        else App.ViewMgr.open(PREVIEW, reward);
      });
      showMilestones(this.bar, {
        type: 0,
        box,
        offset: [-16, 10],
        progress: starsIn(chapter),
        rewards: Object.fromEntries(boxes.map(([stars, reward]) => [stars, pairs(reward)[0]!])),
        claimed: boxes.flatMap(([stars]) => (isTaken(chapter, stars) ? Number(stars) : [])),
        label: stars => App.tr(21037, stars),
      });
    };
    heroPeerless.follow(this.scope, draw, [CommEvent.DAOJU_GX]);
  }
}

export class HeroPeerlessPicItemRenderer extends withSkin(Row<StageRow>, 'HeroPeerlessPicItemSkin') {
  protected draw(row: StageRow): void {
    const hero = HeroConfig.hero_base[row.heropic];
    const isOpen = stateOf(row) !== StageState.LOCKED;
    standFigure(this.scope, this.wGroup, hero?.skinid ?? 0, { scale: 1.2 });
    UIUtils.setGrayFilter(this.wGroup, !isOpen);
    this.lbName.text = hero?.name ?? '';
    showStars(this.gStar, starsOf(row.id));
    this.imgRed.visible = isStageRed(row);
    this.scope.tap(this, () => {
      if (isOpen) App.ViewMgr.open(STORY_DETAILS, row.id);
      else ui.toast(App.tr(21035));
    });
  }
}

/** Contents of a chapter's chest. */
export class HeroPeerlessRewardView extends withSkin(DialogView, 'HeroPeerlessRewardSkin') {
  protected override readonly dialog = { title: 21016, closeButtons: ['btnOk'] };

  override open(reward: string): void {
    super.open();
    this.lbStr.text = App.tr(21017);
    this.btnOk.label = App.tr(21018);
    showItems(this.scope, this.list, reward, { scale: 0.9, gap: 12 });
  }
}
