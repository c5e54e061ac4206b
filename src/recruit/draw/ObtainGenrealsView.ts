import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { classes, type Display } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { HeroUtils } from '../../hero/HeroUtils';
import { animate, type Key, standFigure, wideBackdrop, withSkin } from '../../ui';

interface Introduction {
  /** Type id of the general. */
  id: number;
  /** Picture of the title above the general. */
  img?: string;
  /** Called on a tap. By default, the view closes. */
  funC?: () => void;
  obj?: unknown;
}

/** Animation of the title. Each keyframe has its duration in ms, scale and alpha. */
const TITLE: Key[] = [
  [0, 0.42, 0.5],
  [200, 1.1, 1],
  [130, 1, 1],
];
/** Animation in which the general emerges from the light. */
const ENTRANCE: Key[] = [
  [0, 2.5, 0],
  [330, 2.5, 0],
  [200, 0.98, 1],
  [200, 1, 1],
];
const AURA_DELAY_MS = 530;

/** Light rings around the general. All loops have the same duration, so that they stay in sync. */
const AURA: Record<string, Key[]> = {
  imgGy001_1: [
    [0, 1, 0],
    [580, 1.75, 1],
    [590, 2.5, 0],
    [1340, 2.5, 0],
  ],
  imgGy001_2: [
    [0, 1, 0],
    [670, 1, 0],
    [580, 1.75, 1],
    [590, 2.5, 0],
    [670, 2.5, 0],
  ],
  imgGy001_3: [
    [0, 1, 0],
    [1330, 1, 0],
    [580, 1.75, 1],
    [600, 2.5, 0],
  ],
  imgGy001_4: [
    [0, 1, 0],
    [2000, 1, 0],
    [510, 1.75, 1],
  ],
  imgGy001_5: [
    [0, 1.75, 1],
    [670, 2.5, 0],
    [1840, 2.5, 0],
  ],
  imgGy002_1: [
    [0, 0.5, 0],
    [1000, 1, 0.6],
    [1000, 1.5, 0],
    [510, 0.5, 0],
  ],
  imgGy002_2: [
    [0, 0.5, 0],
    [510, 0.5, 0],
    [1000, 1, 0.6],
    [1000, 1.5, 0],
  ],
  imgGy002_3: [
    [0, 0.5, 0],
    [1330, 0.5, 0],
    [950, 1, 0.6],
    [230, 1.167, 0.4],
  ],
  imgGy002_4: [
    [0, 1.167, 0.4],
    [580, 1.5, 0],
    [1930, 1.5, 0],
  ],
  imgGy002_5: [
    [0, 0.5, 0],
    [2000, 0.5, 0],
    [510, 0.833, 0.4],
  ],
  imgGy002_6: [
    [0, 0.833, 0.4],
    [330, 1, 0.6],
    [1000, 1.5, 0],
    [1180, 1.5, 0],
  ],
};
const SHOCK_WAVE: Record<string, Key[]> = {
  imgGy003: [
    [0, 5.24, 0.5],
    [580, 5.24, 0],
  ],
  imgGy004: [
    [0, 4, 0.5],
    [580, 6, 0],
  ],
};
const TIP: Key[] = [
  [0, 1, 0],
  [1500, 1, 1],
  [1500, 1, 0],
];

/** Badges and names of the countries, by number. Number 0 looks like 4. */
const BADGES = ['com_qun_png', 'com_wei_png', 'com_shu_png', 'com_wu_png', 'com_qun_png'];
const COUNTRIES = '群魏蜀吴群';

/** Colours of the light by quality. From quality 5, the general's country is shown too. */
const LIGHTS: Record<number, number> = { 1: 0xe2e1da, 2: 0x9fce7e, 3: 0x86bde6, 4: 0xc39aec, 5: 0xffb04a, 6: 0xff7a5a };
const RARE = 5;
/** Backdrop in the layout for wide windows. */
const WIDE_BACKDROP = '90009';

/** Introduces a general, after a draw or separately. */
export class ObtainGenrealsView extends withSkin(BaseUiView, 'ObtainGenrealsSkin', 'release_bigdizuo') {
  #options: Introduction | undefined;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeTip.text = App.tr(1841);
  }

  override open(shown: Introduction): void {
    super.open();
    this.visible = true;
    this.#options = shown;
    this.scope.tap(this, this.#continue, this);
    // With `funC`, this view is a part of `ObtainGoodsView`, which has a backdrop of its own.
    if (!shown.funC) wideBackdrop(this.scope, this, WIDE_BACKDROP, this.bgimg);
    this.#introduce(shown);
    this.#animate();
  }

  #introduce({ id, img = 'com_fonts_gxhdcj_png' }: Introduction): void {
    const { name, stand, country, star } = HeroConfig.hero_base[id]!;
    this.imgTitle.source = img;
    this.labelName.text = name;
    this.imgCity.source = BADGES[country] ?? BADGES[0]!;
    const quality = HeroConfig.hero_star[star]?.quality ?? RARE;
    for (const name of Object.keys(AURA)) this.#part(name).tint = LIGHTS[quality] ?? LIGHTS[RARE]!;
    this.labCountry.text = quality < RARE ? '' : (COUNTRIES[country] ?? '');
    HeroUtils.setImages(this.groupStar, star, 'com_img_stars_png');
    standFigure(this.scope, this.groupAvatar, stand, { scale: HeroConfig.standSize });
  }

  #part(name: string): Display {
    return (this as unknown as Record<string, Display>)[name]!;
  }

  #animate(): void {
    animate(this.scope, this.imgTitle, TITLE);
    animate(this.scope, this.groupShowGenerals, ENTRANCE);
    animate(this.scope, this.closeTip, TIP, { loop: true, delay: 500 });
    this.groupShowGenerals.alpha = this.closeTip.alpha = 0;
    this.groupGeneralsBg.visible = false;
    this.scope.after(AURA_DELAY_MS, () => {
      this.groupGeneralsBg.visible = true;
      for (const [name, keys] of Object.entries(AURA)) animate(this.scope, this.#part(name), keys, { loop: true });
      for (const [name, keys] of Object.entries(SHOCK_WAVE)) animate(this.scope, this.#part(name), keys);
    });
  }

  #continue(): void {
    const { funC, obj } = this.#options!;
    if (funC) funC.call(obj);
    else this.closeSelf();
    // Lets the tutorial continue.
    ui.notifyPopupClosed();
  }

  override close(): void {
    this.visible = false;
    this.scope.clear();
  }
}

classes.add({ ObtainGenrealsView });
