import { contributions, safely } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { classes } from '../../engine';
import type { HeroRow } from '../HeroConfig';
import { HeroConst } from '../HeroConst';

/** A page of a general's details. Modules contribute their pages in the order of the tabs. */
export interface HeroTab {
  view: number;
  /** Registered name of the page's class. The page opens with the general's id and the mode. */
  cls: string;
  /** Text id of the caption. */
  text: number;
  /** The mode of the details to which the page belongs. `Details` by default. */
  mode?: number;
  /** System that unlocks the page. A locked page shows a lock and no red dot. */
  system?: number;
  /** Picture of the entrance beside the general that opens the page's mode. */
  entrance?: string;
  /** Whether the page is the only one of its mode. Then no tab button is shown. */
  aloneInMode?: true;
  /** Whether a general has the page at his star. By default, all have it. */
  shown?: (star: number, row: HeroRow) => boolean;
  red?: (hero: number) => boolean;
}

declare module '../../core/contributions' {
  interface Contributions {
    heroTabs?: HeroTab[];
  }
}

const gateOf = ({ system }: HeroTab) => GameData.config['open_base']?.[system ?? 0];

export const levelOf = (tab: HeroTab): number => gateOf(tab)?.openlv ?? 1;
export const dayOf = (tab: HeroTab): number => gateOf(tab)?.openday ?? 1;
export const isLocked = ({ system }: HeroTab): boolean => Boolean(system) && !GameUtils.systemCanOpen(system!, false);

const has = ({ view, cls, shown }: HeroTab, star: number, row: HeroRow): boolean =>
  classes.get(cls) !== undefined && safely(`page ${view}`, () => shown?.(star, row) ?? true, false);

/** Returns a general's pages in a mode. */
export const tabsOf = (mode: number, star: number, row: HeroRow): HeroTab[] =>
  contributions.all('heroTabs').filter(tab => (tab.mode ?? HeroConst.Details) === mode && has(tab, star, row));

/** Returns the pages with an entrance beside the general, sorted by the level that unlocks them. */
export const entrancesOf = (star: number, row: HeroRow): HeroTab[] =>
  contributions
    .all('heroTabs')
    .filter(tab => tab.entrance && has(tab, star, row))
    .sort((a, b) => levelOf(a) - levelOf(b));

export const isRed = (tab: HeroTab, hero: number): boolean =>
  !isLocked(tab) && safely(`red dot of page ${tab.view}`, () => tab.red?.(hero) ?? false, false);

/** Whether any page of the entrance's mode has a red dot. */
export const isEntranceRed = ({ mode }: HeroTab, hero: number): boolean =>
  contributions.all('heroTabs').some(tab => tab.mode === mode && isRed(tab, hero));
