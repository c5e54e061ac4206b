import { App } from '../../core/App';
import { Row, withSkin } from '../../ui';
import { type ChapterRow, IdleConfig } from '../IdleConfig';

const DETAILS = 30203;
const UNLOCK = 'ggtx_mc_js';

export interface ChapterPlace {
  inf: ChapterRow;
  /** Current chapter and stage of the player. */
  curId: number;
  curDragonId: number;
  /** Whether every chapter is won. */
  passed: boolean;
}

/** A chapter on the map. */
export class IdleChapterItemRenderer extends withSkin(Row<ChapterPlace>, 'IdleChapterItemSkin') {
  protected override dataChanged(): void {
    this.visible = Boolean(this.data?.inf);
    super.dataChanged();
  }

  protected draw({ inf, curId, passed }: ChapterPlace): void {
    const [ahead, here] = [inf.id > curId, inf.id === curId];
    this.labChapterName2.alpha = 0;
    this.labChapterName.alpha = 1;
    this.playAnimation();
    this.imgPassed.visible = passed || inf.id < curId;
    this.imgAtk.visible = here && !passed;
    this.imgLock.visible = ahead;
    this.labLevel.visible = !ahead;
    this.labLevel.text = String(inf.id);
    this.img.source = inf.stagescene;
    this.img.tint = ahead ? 0x9a9088 : 0xffffff;
    this.labChapterName.textFlow = ahead ? App.tr2(1327, inf.name) : App.tr2(1319, inf.name, ...this.#progress);
    this.scope.tap(this, this.onClick, this);
    this.#pulse();
  }

  /** Position of the current stage in the chapter, or of the last one in a won chapter, and the number of stages. */
  get #progress(): [number, number] {
    const { inf, curId, curDragonId } = this.data;
    const stages = IdleConfig.chapters[inf.id] ?? [];
    const at = inf.id === curId ? stages.findIndex(({ id }) => id === curDragonId) + 1 : 0;
    return [at || stages.length, stages.length];
  }

  #pulse(): void {
    this.imgAtk.scale = 1;
    this.scope
      .tween(this.imgAtk, { loop: true })
      .to({ scaleX: 0.8, scaleY: 0.8 }, 600)
      .to({ scaleX: 1, scaleY: 1 }, 600);
  }

  /** Plays the stamp of a won chapter, beginning `from` ms into the animation. Without `from`, shows its end. */
  playAnimation(from?: number): void {
    Object.assign(this.i1, { scale: 1, alpha: 1 });
    this.i2.alpha = 0;
    if (from === undefined) return;
    this.imgPassed.visible = true;
    Object.assign(this.i1, { scale: 5, alpha: 0 });
    const stamp = this.scope.tween(this.i1).to({ scaleX: 1, scaleY: 1, alpha: 1 }, 210);
    const flash = this.scope
      .tween(this.i2)
      .wait(200)
      .to({ alpha: 1 }, 190)
      .to({ alpha: 0.5 }, 110)
      .to({ alpha: 0 }, 380);
    for (const chain of [stamp, flash]) chain.advance(from);
  }

  /** Removes the clouds, then shows the chapter's name. */
  playAnimation2(): void {
    this.scope.clip(this, UNLOCK, { x: 130, y: 120, times: 1 });
    this.labChapterName2.textFlow = App.tr2(1327, this.data.inf.name);
    this.labChapterName2.alpha = 1;
    this.labChapterName.alpha = 0;
    this.scope.tween(this.labChapterName2).wait(530).to({ alpha: 0 }, 400);
    this.scope.tween(this.labChapterName).wait(530).to({ alpha: 1 }, 400);
  }

  onClick(): void {
    const { inf, curId, curDragonId } = this.data;
    if (inf.id > curId) return;
    const last = IdleConfig.chapters[inf.id]?.at(-1)?.id ?? curDragonId;
    App.ViewMgr.open(DETAILS, inf.id < curId ? last : curDragonId);
  }
}
