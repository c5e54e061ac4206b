import { App } from '../../../core/App';
import { CommItemRenderer, type IconData } from '../../../ui';
import { HeroFateConfig } from '../../HeroFateConfig';

const DETAILS_VIEW = 30163;
const PREVIEW_MODE = 1;
const PLAIN_FRAME = 'com_img_sbei_png';
const DRAWN_EFFECT = 'v1_img_kuang_jinengbai_110';

export interface FateData extends Partial<IconData> {
  id: number;
  /** Whether the player owns the fate. True by default. */
  isGet?: boolean;
  /** Whether the fate is shown as part of a resonance, without a frame. */
  isTj?: boolean;
  /** Whether the fate has just been drawn. */
  isTx?: boolean;
}

/** Returns icon data for a fate, which the icon looks up by its id. */
export const fateCell = (data: FateData): IconData =>
  ({ itemType: 998, ...data, itemData: HeroFateConfig.getItemData(data.id) }) as unknown as IconData;

/** Icon of a fate: glowing if the player owns it, otherwise as a silhouette. */
export class FateItemRenderer extends CommItemRenderer {
  #light?: string;

  constructor() {
    super({
      skin: 'FateItemSkin',
      frame: ({ data, quality }) =>
        (data as unknown as FateData).isTj ? PLAIN_FRAME : (HeroFateConfig.getFateImage(quality) ?? PLAIN_FRAME),
      tap: ({ data }) => App.ViewMgr.open(DETAILS_VIEW, data.itemData.id, PREVIEW_MODE),
    });
  }

  get #fate(): FateData {
    return this.data as unknown as FateData;
  }

  get #owned(): boolean {
    return this.#fate.isGet !== false;
  }

  protected override dataChanged(): void {
    if (!this.data) return;
    const fate = HeroFateConfig.getItemData(this.#fate.id ?? this.data.itemData?.id);
    Object.assign(this.data, { itemData: fate });
    super.dataChanged();
    this.imgBlack.visible = false;
    if (fate) this.imgIcon.source = this.#owned ? fate.icon : fate.iconunlock;
  }

  override updateEffect(): void {
    super.updateEffect();
    if (!this.stage || !this.data || !this.gEffect) return;
    if (this.#owned) {
      this.#light = HeroFateConfig.getFateAnimation(this.quality);
      const look = { animationName: 'bf', playNum: 0 };
      if (this.#light) void App.SkeletonUtils.addUIEffect(this.gEffect, this.#light, look);
    }
    if (!this.#fate.isTx) return;
    this.#fate.isTx = false;
    void App.MCUtils.addUIEffect(this.gEffect, DRAWN_EFFECT, 0, 0, 1);
  }

  override removeEffect(): void {
    super.removeEffect();
    if (this.#light) App.SkeletonUtils.removeEffect(this.gEffect, this.#light);
    this.#light = undefined;
  }
}
