import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { ItemRenderer, parseMarkup, Rows } from '../../engine';
import { DialogView, StringUtils, withSkin } from '../../ui';
import type { Hero } from '../Hero';
import { HeroConfig } from '../HeroConfig';
import { Attrib } from '../HeroConst';
import { rankCost } from '../levels';
import { showCosts } from './costs';
import { uprank } from './rank';
import { MAIN_ATTRIBUTES } from './strength';
import { talentAt } from './talents';

/** Targets of a talent: the general himself, or "…,country" for the members of his line-up from that country. */
const SELF = '0';
const ALL_COUNTRIES = '0';

/** An attribute: its name with the present value, and the value after the next rank. */
export class HeroUprankTipsItemRenderer extends withSkin(
  ItemRenderer<{ name: string; value: number }>,
  'HeroUprankTipsItemSkin',
) {
  protected override dataChanged(): void {
    this.labName.textFlow = parseMarkup(this.data.name);
    this.labValue.textFlow = parseMarkup(String(this.data.value));
  }
}

/** Shows the effects and the cost of the next rank. */
export class HeroUprankTipsView extends withSkin(DialogView, 'HeroUprankTipsSkin') {
  protected override readonly dialog = { title: 1535 };
  #id = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.label = App.tr(1536);
    this.list.renderer = HeroUprankTipsItemRenderer;
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.scope.tap(this.btn, () => uprank(id));
    this.scope.on(CommEvent.DAOJU_GX, this.#show, this);
    this.#show();
  }

  #show(): void {
    const { hero: model } = App.UserData;
    const hero = model.get(this.#id);
    if (!hero) return;
    const { attribute, _4v, allPower } = model.heroVo.get(hero.id).fenv;
    const next = hero.sg + 1;
    const talent = talentAt(HeroConfig.hero_base[hero.tid]?.ranktalent, next);
    const inPlace = false;
    const after = GameUtils.mergekvs2(attribute, inPlace, rankGains(hero, next), talentGains(hero, next));
    // Some attributes do not count for combat power, and some power comes from no attribute. Both stay the same.
    const power = allPower + GameUtils.calHeroAttrScore(after) - GameUtils.calHeroAttrScore(attribute);
    const values = GameUtils.getAttr4v(after);
    showCosts(this.dgCost, rankCost(next), 'stock');
    this.labTips.text = talent ? App.tr(1558, StringUtils.NumberToChinese(next), talent) : '';
    this.list.rows = new Rows([
      { name: `${App.tr(1559)}:${allPower}`, value: power },
      ...MAIN_ATTRIBUTES.map(k => ({
        name: `${HeroConfig.getAttributeName(k)}:${GameUtils.getVByK(_4v, k)}`,
        value: GameUtils.getVByK(values, k),
      })),
    ]);
    this.btn.setRedPoint(model.canUpgrade(hero.id));
  }
}

/** Returns the attributes of a rank, multiplied by the factors of the general's star. */
function rankGains({ sr }: Hero, rank: number): KV[] {
  const { addhp = 0, addattack = 0, addphydef = 0, addmagdef = 0 } = HeroConfig.hero_rank[rank] ?? {};
  const { risehp = 1, riseattack = 1, risephydef = 1, risemagdef = 1 } = HeroConfig.hero_star[sr] ?? {};
  return [
    { k: Attrib.BASE_HP, v: addhp * risehp },
    { k: Attrib.BASE_ATK, v: addattack * riseattack },
    { k: Attrib.BASE_PHY_DEF, v: addphydef * risephydef },
    { k: Attrib.BASE_MAG_DEF, v: addmagdef * risemagdef },
  ];
}

/** Returns the attributes that the general gains from the rank's talent, if it is for him or his line-up. */
function talentGains({ id, tid }: Hero, rank: number): KV[] {
  const row = HeroConfig.hero_base[tid];
  const talent = HeroConfig.hero_talent[GameUtils.str2kvmap(row?.ranktalent)[rank] ?? 0];
  if (!talent) return [];
  const [, country] = String(talent.target).split(',');
  const isForHim =
    country === undefined ? String(talent.target) === SELF : [ALL_COUNTRIES, String(row?.country)].includes(country);
  const isInLineUp = country === undefined || App.UserData.hero.inShow(id);
  return isForHim && isInLineUp ? GameUtils.str2kv(talent.attribute) : [];
}
