import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { Component, type Group } from '../../engine';
import { escapeText, withSkin } from '../../ui';
import { centralPlains } from './mode';
import type { City } from './plains';
import type { CentralPlainsMemberVo } from './types';

/** Masters of cities, and cities with their taxes. */

/** Frames of a place in a city. */
const [TAKEN_FRAME, FREE_FRAME] = ['com_img_wjpzk04_png', 'com_img_wjpzk01_png'];
/** Picture instead of a player's head. */
export const EMPTY_HEAD = 'com_img_wujtx_png';
const TAXES = 47012;

/** Returns what a place shows: a player, or that it is free. */
const placeOf = (member?: Pick<CentralPlainsMemberVo, 'n' | 'h'>) => ({
  aname: member?.n ?? App.tr(14418),
  iconbg: member ? TAKEN_FRAME : FREE_FRAME,
  icon: AvatarConfig.headOf(member?.h, EMPTY_HEAD),
});

interface Parts {
  aname: { text: string };
  iconbg: { source: unknown };
  icon: { source: unknown };
}

export function showHolder(parts: Parts, member?: Pick<CentralPlainsMemberVo, 'n' | 'h'>): void {
  const { aname, iconbg, icon } = placeOf(member);
  parts.aname.text = aname;
  parts.iconbg.source = iconbg;
  parts.icon.source = icon;
}

/** Master of a city, with the remaining health. */
export class CentralPlainsMaster1 extends withSkin(Component, 'CentralPlainsMaster1Skin') {
  constructor(master: CentralPlainsMemberVo) {
    super();
    showHolder(this, master);
    this.ascore.text = App.tr(14478, master.sc);
    this.bar.setProgressValue(Math.floor(100 * (master.hp ?? 0)), 100);
  }
}

/** Player who receives a city's taxes. */
export class CentralPlainsMaster2 extends withSkin(Component, 'CentralPlainsMaster2Skin') {
  constructor(holder: CentralPlainsMemberVo) {
    super();
    showHolder(this, holder);
    this.ascore.text = String(holder.sc);
  }
}

/** Placeholder for a missing master. */
export class CentralPlainsMaster3 extends withSkin(Component, 'CentralPlainsMaster3Skin') {
  constructor() {
    super();
    showHolder(this);
  }
}

export function putMaster(group: Group, master: Component): void {
  group.removeChildren();
  group.addChild(Object.assign(master, { horizontalCenter: 0, verticalCenter: 0 }));
}

/** A city with the name of the player who receives its taxes. */
export class CentralPlainsBuild extends withSkin(Component, 'CentralPlainsBuildSkin') {
  constructor(private readonly row: City) {
    super();
    this.citybg.source = row.resource;
    this.cityname.text = row.name;
    this.update();
  }

  update(): void {
    const { hd, tk } = centralPlains.data.ctvo[this.row.id] ?? {};
    this.armylb.textFlow = hd ? App.tr2(14416, escapeText(hd.n)) : App.tr2(14417, App.tr(14418));
    this.red.visible = Number(tk ?? 0) > 0;
  }

  openTaxes(): void {
    App.ViewMgr.open(TAXES, this.row.id);
  }
}
