import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { IdleConfig } from '../../idle/IdleConfig';
import { ItemConfig, icons, Row, shareText, UIUtils, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';

export interface ChapterEntry {
  /** Number of this chapter. */
  oid: number;
  /** The legion's current chapter, and the selected one. */
  coid: number;
  ch: number;
  /** Share of the boss's health that is left, from 1 to 0. */
  hpp: number;
}

const LOCKED_COLOR = 0x888888;

/** Returns the icon of the first general in a chapter's squad. */
function faceOf(monsters: number): string {
  const [first = 0] = Object.values(IdleConfig.getMonster(monsters) ?? {});
  return ItemConfig.getItemIcon(first);
}

/** A chapter in the list: its boss, and the rewards for damage and for the kill. */
export class UnioDragonChapterItemRenderer extends withSkin(Row<ChapterEntry>, 'UnioDragonChapterItemSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.Lb1.text = App.tr(4130);
    this.Lb2.text = App.tr(4131);
    this.bar.labelVis = false;
  }

  protected draw({ oid, coid, ch, hpp }: ChapterEntry): void {
    const { monsters, singlereward, killreward } = UnioConfig.legion_dragon[oid]!;
    const isLocked = oid > coid;
    this.killedImg.visible = oid < coid;
    this.lockImg.visible = isLocked;
    UIUtils.setGrayFilter(this.chapterGrp, isLocked, LOCKED_COLOR);
    this.chapterGrp.touchChildren = !isLocked;
    this.choiceImg.visible = oid === ch;
    this.chapterNameLb.text = App.tr(4129, oid);
    this.barLb.text = shareText(hpp);
    Object.assign(this.bar, { maximum: 100, value: hpp * 100 });
    this.bossImg.source = faceOf(monsters);
    this.#showRewards([this.reward1, this.reward2], singlereward);
    this.#showRewards([this.reward3, this.reward4], killreward);
    if (oid !== ch) this.scope.tap(this.choiceGrp, () => this.#choose(oid, isLocked));
  }

  #showRewards(slots: (typeof this.reward1)[], goods: string): void {
    const items = icons(goods, { scale: 0.65, isBottom: false });
    for (const [index, slot] of slots.entries()) {
      slot.visible = index < items.length;
      if (items[index]) slot.data = items[index];
    }
  }

  #choose(chapter: number, isLocked: boolean): void {
    if (isLocked) ui.toast(App.tr(4132));
    else App.EventMgr.event(UnioEvent.LEGION_DRAGON_CHOICE, chapter);
  }
}
