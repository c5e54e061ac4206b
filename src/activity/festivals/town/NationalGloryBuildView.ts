import { TOWN } from '../../../../resource/art/places/spots';
import { RUNNING } from '../../../common/activity/ActivityVo';
import { follow } from '../../../common/activity/follow';
import { App } from '../../../core/App';
import { BaseUiView } from '../../../core/views/BaseUiView';
import { type Display, Image } from '../../../engine';
import { escapeText, ItemConfig, withSkin } from '../../../ui';
import { ChatNewConfig } from '../../../ui/text/ChatNewConfig';
import { canBeTaken } from '../../framework/tasks';
import { type TickerLine, tickerIn } from '../../framework/ticker';
import { type Contribution, canBuild, contributionRewards, glory, maxMaterials, town } from './activity';
import { TOWN_UNRANKED } from './boards';

const [LEVEL_REWARDS, OWN_REWARDS, TOWNS, BUILDERS] = [48107, 48108, 48104, 48109];
/** Duration of a building's growth, and of the flash for a new one, in ms. */
const [RISE_MS, FLASH_MS] = [700, 900];
const FLIGHT_MS = 450;
/** Size of the materials that fly to the building. */
const MATERIAL_SIZE = 56;

/** All players of a server build this town together. */
export class NationalGloryBuildView extends withSkin(BaseUiView, 'NationalGloryBuildSkin') {
  /** Level that is currently shown. */
  #level = 0;
  readonly #rising = this.scope.child();

  override open(): void {
    super.open();
    this.#level = 0;
    this.flash.alpha = 0;
    this.upBtn.label = App.tr(17600);
    this.txt3.textFlow = App.tr2(17601);
    this.scope.tap(this.upBtn, () => {
      const before = glory.data.lv;
      const given = this.#materials.filter(({ id }) => ItemConfig.getItemCount(id) > 0);
      this.scope.wait(glory.proxy.upLv(), reply => reply && this.#flyMaterials(given, before));
    });
    this.scope.tap(this.jsmbBtn, () => App.ViewMgr.open(LEVEL_REWARDS));
    this.scope.tap(this.jsrwBtn, () => App.ViewMgr.open(OWN_REWARDS));
    this.scope.tap(this.qfpmBtn, () => App.ViewMgr.open(TOWNS));
    this.scope.tap(this.txt3, () => App.ViewMgr.open(BUILDERS));
    const [time, help] = [
      [this.time, 17607, 17661],
      [this.tipBtn, 'name'],
    ] as const;
    follow(this.scope, glory, { time, help, draw: () => this.#draw() });
  }

  #draw(): void {
    // `gy`: place of the town, `bd`: the player's contribution, `rd`: latest contributions of all players.
    const { lv, gy, bd, rd, actState } = glory.data;
    this.lv.text = App.tr(17654, lv);
    this.txt1.textFlow = App.tr2(17603, gy || App.tr(TOWN_UNRANKED));
    this.txt2.textFlow = App.tr2(17604, bd);
    this.#drawTown();
    this.#drawCost();
    tickerIn(this.scope, this.box).refreshList(rd.map(lineOf).reverse());
    this.upBtn.setRedPoint(canBuild(glory.data));
    this.upBtn.setEnabled(actState === RUNNING);
    this.jsrwBtn.setRedPoint(contributionRewards().some(canBeTaken));
  }

  #drawTown(): void {
    const { lv, exp } = glory.data;
    const { image, exp: needed, isHighest } = town();
    this.cityImg.source = image;
    this.bar.maximum = needed;
    this.bar.value = isHighest ? needed : exp;
    this.bar.labelVis = !isHighest;
    this.max.visible = isHighest;
    this.max.text = `${exp}/∞`;
    this.#raise(lv, isHighest || !needed ? 0 : Math.min(1, exp / needed));
  }

  /** Shows the progress: the next level's picture replaces this share of the current building, from below. */
  #raise(level: number, share: number): void {
    const [x, foot, width, height] = TOWN.sites[level - 1] ?? [0, 0, 0, 0];
    const risen = { y: foot - height * share, height: height * share };
    this.#rising.clear();
    if (level === this.#level) {
      void this.#rising.tween(this.site).to(risen, RISE_MS);
      return;
    }
    if (this.#level) void this.scope.tween(Object.assign(this.flash, { alpha: 1 })).to({ alpha: 0 }, FLASH_MS);
    this.#level = level;
    const left = x - width / 2;
    Object.assign(this.site, { x: left, width, ...risen });
    Object.assign(this.next, { source: town(level + 1).image, x: -left, bottom: foot - TOWN.height });
  }

  /** Materials for building, how many can be given at once (`most`), and the parts that show them. */
  get #materials() {
    const [first, second] = maxMaterials();
    return [
      { id: first?.k ?? 0, most: first?.v, icon: this.item1, name: this.item1Name },
      { id: second?.k ?? 0, most: second?.v, icon: this.item2, name: this.item2Name },
    ];
  }

  #drawCost(): void {
    for (const { id, most, icon, name } of this.#materials) {
      icon.show(most ? { k: id, v: ItemConfig.getItemCount(id) } : undefined, { scale: 0.8, isBottom: false });
      name.text = most ? App.tr(17645, most) : '';
    }
  }

  /** Moves the given materials to the building. */
  #flyMaterials(given: { id: number; icon: Display }[], level: number): void {
    const [x = TOWN.width / 2, y = TOWN.height] = TOWN.sites[level - 1] ?? [];
    for (const { id, icon } of given) {
      const start = icon.localToStage();
      const picture = Object.assign(new Image(), {
        source: ItemConfig.getItemIcon(id),
        width: MATERIAL_SIZE,
        height: MATERIAL_SIZE,
      });
      Object.assign(picture, this.stageToLocal(start.x, start.y));
      this.addChild(picture);
      const flight = this.scope
        .tween(picture)
        .to({ x: x - MATERIAL_SIZE / 2, y: y - MATERIAL_SIZE, scaleX: 0.6, scaleY: 0.6 }, FLIGHT_MS);
      void flight.done().then(() => picture.removeFromParent());
    }
  }
}

/** Returns the text about a contribution. It names at most two items. */
function lineOf({ name, goods }: Contribution): TickerLine {
  const [first = '', second] = goods.map(({ k, v }) => {
    const { name = '', quality = 1 } = ItemConfig.getItemData(k) ?? {};
    return `<font color="${ChatNewConfig.getChatQualityColor(quality)}">${name}*${v}</font>`;
  });
  const text = second ? App.tr2(17657, escapeText(name), first, second) : App.tr2(17658, escapeText(name), first);
  return { text, bold: false, textAlign: 'left' };
}
