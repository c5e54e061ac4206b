import { App } from '../../core/App';
import { Row, UIUtils, withSkin } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';
import { countryIcon, nameOf, showStars } from './face';

/** A general's card in a list. Only the row of the tables is required. */
export interface HeroCard {
  inf: HeroRow;
  /** Id of the general, used to look up his combat power. */
  id?: number;
  level?: number;
  star?: number;
  /** Combat power to show instead of the calculated one. */
  s?: number;
  /** Whether the combat power comes from the tables, by star, level and rank. */
  illustrated?: boolean;
  rank?: number;
  isShowName?: boolean;
  /** Whether the general is in a line-up. */
  fight?: boolean;
  /** Whether the player has ever owned the general. If it is `false`, the card is grey. */
  own?: boolean;
  /** Whether the card is darkened. */
  black?: boolean;
  red?: boolean;
  lock?: boolean;
}

const EFFECT = { x: -103, y: -130 };

function powerOf({ s = -1, illustrated, inf, star = inf.star, level = 1, rank = 0, id }: HeroCard): number {
  if (s >= 0) return s;
  if (illustrated) return HeroConfig.getIllustratedPower(inf.id, star, level, rank);
  return (id && App.UserData.find('hero')?.heroVo.get(id).getAllPower()) || 0;
}

export class HeroListItemRenderer extends withSkin(Row<HeroCard>, 'HeroListItemSkin') {
  protected draw(card: HeroCard): void {
    const { inf, star: reachedStar, level, isShowName = true, fight, own, black, red } = card;
    const star = reachedStar || inf.star;
    const { decorate = '', bottomframe = '', pendant = '' } = HeroConfig.hero_star[star] ?? {};
    this.imgIcon.source = inf.img;
    this.imgFrame.source = decorate;
    this.imgBottom.source = bottomframe;
    this.imgPendant.source = pendant;
    this.imgPendant.visible = Boolean(pendant);
    this.imgCountry.source = countryIcon(inf);
    this.labName.text = nameOf(inf, star);
    this.labName.visible = isShowName;
    this.gLevel.visible = level !== undefined;
    this.labLv.text = `Lv${level ?? 1}`;
    this.labPower.text = App.tr(1547, powerOf(card));
    this.imgFight.visible = Boolean(fight);
    this.imgBlack.visible = Boolean(black);
    this.imgRed.visible = Boolean(red);
    UIUtils.setGrayFilter(this.imgIcon, own === false);
    showStars(this, star);
    const effect = reachedStar && HeroConfig.hero_star[reachedStar]?.effect;
    if (effect) this.scope.clip(this.gEffect, effect, EFFECT);
  }
}
