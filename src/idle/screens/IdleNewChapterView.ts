import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ItemRenderer, Rows, stage } from '../../engine';
import { GuideEvent } from '../../guide/GuideEvent';
import { GuideUtil } from '../../guide/GuideUtil';
import { ItemConfig, StringUtils, withSkin } from '../../ui';
import { IdleConfig } from '../IdleConfig';
import { idle } from '../IdleModel';

/** Income of an item per minute, in the old and in the new chapter. */
interface Income {
  k: number;
  o: number;
  v: number;
}

const PAPER_SCROLL = { name: 'xgktc_mc_jzzk', x: 342, y: 213.5 };
/** When the hint appears that a tap closes the window. All other texts are visible by then. */
const HINT_MS = 1250;

export class IdleNewChapterItemRenderer extends withSkin(ItemRenderer<Income>, 'IdleNewChapterItemSkin') {
  protected override dataChanged(): void {
    const { k, o, v } = this.data;
    const name = ItemConfig.getItemName(k);
    this.lab1.text = App.tr(1339, name, StringUtils.getResourcesStr(o));
    this.lab2.text = App.tr(1339, name, StringUtils.getResourcesStr(v));
  }
}

/** Welcomes the player to a new chapter, and shows its higher income. */
export class IdleNewChapterView extends withSkin(BaseUiView, 'IdleNewChapterSkin', 'release_idleNewChapter') {
  /** The chapter is announced only once, and often to a player who is still tapping the last window away. */
  override isHarmless = false;
  chapterId = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.listReward.renderer = IdleNewChapterItemRenderer;
    this.leftTitle.text = App.tr(1340);
    this.rightTitle.text = App.tr(1341);
    this.tips.text = App.tr(1304);
  }

  override open(): void {
    super.open();
    stage.taps.recordAppearance(this, HINT_MS);
    this.scope.tap(this, this.closeSelf, this);
    this.chapterId = idle().stage?.chapterid ?? 0;
    this.updateView();
    this.startAni();
  }

  startAni(): void {
    this.showgp.alpha = this.tips.alpha = 0;
    this.scope.clip(this.effectgp, PAPER_SCROLL.name, { ...PAPER_SCROLL, times: 1 });
    this.scope.tween(this.showgp).wait(600).to({ alpha: 1 }, 400);
    this.scope.tween(this.tips).wait(HINT_MS).to({ alpha: 1 }, 500);
  }

  updateView(): void {
    const [lastOldStage] = IdleConfig.chapters[this.chapterId - 1]?.slice(-1) ?? [];
    const [firstStage] = IdleConfig.chapters[this.chapterId] ?? [];
    if (!lastOldStage || !firstStage) return;
    this.labTitle.text = IdleConfig.dragon_chapter[this.chapterId]?.name ?? '';
    const [before, after] = [lastOldStage, firstStage].map(({ income }) => GameUtils.str2kvmap(income));
    const ids = new Set([...Object.keys(before!), ...Object.keys(after!)].map(Number));
    this.listReward.rows = new Rows<Income>([...ids].map(k => ({ k, o: before![k] ?? 0, v: after![k] ?? 0 })));
  }

  /** The way to the new chapter ends here, so the tutorial and deferred popups continue. */
  override close(): void {
    this.scope.clear();
    this.listReward.rows = new Rows();
    App.EventMgr.event(GuideEvent.GUIDE_CHAPTER_FINISH);
    App.EventMgr.event(CommEvent.AWARD_VIEW_CLOSED);
    GuideUtil.checkSendClientGuide();
  }
}
