import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import { GENERAL_PREVIEW } from '../../core/views/screens';
import { ItemRenderer, type ItemTap, Rows, UIEvent } from '../../engine';
import { type Button, type DialogRules, DialogView, withSkin } from '../../ui';
import { HeroConfig } from '../HeroConfig';
import { HeroProxy } from '../HeroProxy';
import { heroRowOf } from './tableRows';

/** Parts of picture names: the four countries, and the mixed line-up. */
const NAMES: Record<string, string> = { 1: 'wei', 2: 'shu', 3: 'wu', 4: 'qun', 5: 'hun' };
/** Numbers of the card backgrounds by country. */
const GROUNDS = [3, 3, 2, 6, 4];

interface LineUpRow {
  hero: string;
  /** Text id of the description, and picture of the formation's emblem. */
  describe: number;
  core: string;
  videoid: number;
}

/** A general in a recommended line-up. */
export class HeroLineupTjItem extends withSkin(ItemRenderer<number>, 'HeroLineupTjItemSkin') {
  protected override dataChanged(): void {
    const row = heroRowOf(this.data);
    const country = row?.country ?? 0;
    this.imgIcon.source = row?.img ?? '';
    this.imgBg.source = `com_img_kp${GROUNDS[country]}_png`;
    this.imgDt.source = `com_img_kpxj${GROUNDS[country]}_png`;
    this.imgCty.source = HeroConfig.countryNewIcons[country] ?? '';
    this.labName.text = row?.name ?? '';
  }
}

/** Shows the recommended line-ups, and plays their demonstration fights. */
export class HeroLineupTjView extends withSkin(DialogView, 'HeroLineupTjSkin', 'release_herotj,release_herocard') {
  protected override readonly dialog: DialogRules = { shade: 'imgBg' };
  clickIdx = '1';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnShow.label = App.tr(11205);
    this.listLineup.renderer = HeroLineupTjItem;
  }

  override open(key: string | number = '1'): void {
    super.open();
    for (const each of Object.keys(NAMES)) this.scope.tap(this.#button(each), () => this.#choose(each));
    this.scope.tap(this.btnShow, this.#watch, this);
    this.scope.listen(this.listLineup, UIEvent.ITEM_TAP, ({ data }) =>
      App.ViewMgr.open(GENERAL_PREVIEW, (data as ItemTap<number>).item),
    );
    this.#choose(NAMES[key] ? String(key) : '1');
  }

  #button(key: string): Button {
    return (this as unknown as Record<string, Button>)[`btnClick${key}`]!;
  }

  get #row(): LineUpRow | undefined {
    return BattleConfig.fight_recommend[this.clickIdx];
  }

  #choose(key: string): void {
    this.clickIdx = key;
    for (const [each, name] of Object.entries(NAMES))
      this.#button(each).bgStr = `tjp_btn_${name}${each === key ? 'l' : 'a'}_png`;
    const { hero = '', describe = 0, core = '' } = this.#row ?? {};
    this.listLineup.rows = new Rows(hero.split(';').filter(Boolean).map(Number));
    this.lbDesc.textFlow = App.tr2(describe);
    this.imgType.source = core;
    this.imgDesc.source = `zrtj_fonts_${key}_png`;
  }

  /** Plays the demonstration fight. The player returns to the same line-up. */
  #watch(): void {
    if (!this.#row) return;
    App.UserData.hero.lineupTjIdx = Number(this.clickIdx);
    void HeroProxy.inst().lookVideoShow(this.#row.videoid);
  }
}
