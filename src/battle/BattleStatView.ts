import { App } from '../core/App';
import { Component } from '../engine';
import { DialogView } from '../ui/dialog';
import { ItemConfig } from '../ui/items/ItemConfig';
import { UIUtils } from '../ui/UIUtils';
import { withSkin } from '../ui/withSkin';
import { BattleConfig } from './BattleConfig';
import type { FightReport, FightSide, FightUnit } from './report';

/** Fight type. */
const LEGION_WAR = 11;

const ROWS = 6;
const WON = 'zd_fonts_sshtj_png';
const LOST = 'zd_fonts_bshtj_png';

interface Stat {
  /** 1 for the left column, 2 for the right one. */
  side: number;
  bgsrc: string;
  iconsrc: string;
  desc: string;
  /** Hit points left. */
  shp: number;
  /** Damage done by this general, and the most done by any general, which fills the whole bar. */
  op: number;
  maxop: number;
}

/** Returns how often each counted event has happened to a unit, as text. */
const eventCounts = ({ bcs = {} }: FightUnit): string =>
  Object.values(BattleConfig.skill_report)
    .filter(({ type }) => bcs[type])
    .map(({ type, txt }) => `${txt}X${bcs[type]}  `)
    .join('');

/** The statistics of one general in a fight. */
export class BattleStatItemView extends withSkin(Component, 'BattleStatItemSkin') {
  initStat({ side, bgsrc, iconsrc, desc, shp, op, maxop }: Stat): void {
    this.currentState = side === 2 ? 'right' : 'left';
    this.iconbg.source = bgsrc;
    this.icon.source = iconsrc;
    for (const picture of [this.iconbg, this.icon]) UIUtils.setGrayFilter(picture, shp <= 0);
    this.desc.text = desc;
    this.bar.labelFunction = value => String(value);
    Object.assign(this.bar, { maximum: maxop, value: op });
  }
}

/** The statistics of both sides of a fight, next to each other. */
export class BattleStatView extends withSkin(DialogView, 'BattleStatSkin', 'release_stat') {
  protected override readonly dialog = { shade: 'bg' };

  override open(fr: FightReport): void {
    super.open();
    const attackers = { side: fr.aas?.[0], won: Boolean(fr.ow) };
    const defenders = { side: fr.pas?.[0], won: !fr.ow };
    const sides = this.#mustSwapSides(fr) ? [defenders, attackers] : [attackers, defenders];
    const units = sides.flatMap(({ side }) => side?.us ?? []);
    const maxop = Math.max(0, ...units.map(({ op = 0 }) => op));
    for (const [index, { side, won }] of sides.entries()) {
      const column = index ? ('right' as const) : ('left' as const);
      this[`${column}title`].text = side?.n ?? '';
      this[`${column}img`].source = won ? WON : LOST;
      this.#fill(column, index + 1, side, maxop);
    }
  }

  /** Whether to swap the sides: in the legion war, the player's own legion is on the left. */
  #mustSwapSides({ s, aas }: FightReport): boolean {
    const own = App.UserData.find('unio')?.unioInfo?.leg?.id;
    return s === LEGION_WAR && !(own && own === aas?.[0]?.lid);
  }

  #fill(column: 'left' | 'right', side: number, { us = [] }: Partial<FightSide> = {}, maxop: number): void {
    for (let row = 1; row <= ROWS; row++) {
      const view = this[`${column}${row as 1 | 2 | 3 | 4 | 5 | 6}`];
      const unit = us[row - 1];
      view.visible = Boolean(unit);
      if (!unit) continue;
      const iconsrc = ItemConfig.getItemIcon(unit.id);
      const { op = 0, shp = 0 } = unit;
      view.initStat({ side, bgsrc: 'com_img_pzkzs_png', iconsrc, desc: eventCounts(unit), shp, op, maxop });
    }
  }
}
