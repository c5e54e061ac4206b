import { contributions, safely } from '../../core/contributions';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { classes } from '../../engine';
import type { HeroRow } from '../HeroConfig';
import { HeroConst } from '../HeroConst';

/** A page of a general's details: growth and gear hand theirs in, in the order in which they shall stand. */
export interface HeroTab {
  view: number;
  /** Registered name of its class; it is opened with the general's number and the mode. */
  cls: string;
  /** The caption's text. */
  text: number;
  /** The mode of the details that it belongs to; without one, a general's own pages. */
  mode?: number;
  /** System that opens it: until then it bears a lock, and no dot. */
  system?: number;
  /** Picture of the button beside the general that leads to its mode. */
  entrance?: string;
  /** Alone in its mode it needs no button of its own. */
  bare?: true;
  /** Whether a general has it at his star; without a rule all have. */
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

/** A general's pages in a mode. */
export const tabsOf = (mode: number, star: number, row: HeroRow): HeroTab[] =>
  contributions.all('heroTabs').filter(tab => (tab.mode ?? HeroConst.Details) === mode && has(tab, star, row));

/** The pages that a general's own lead to, the earliest to open first. */
export const entrancesOf = (star: number, row: HeroRow): HeroTab[] =>
  contributions
    .all('heroTabs')
    .filter(tab => tab.entrance && has(tab, star, row))
    .sort((a, b) => levelOf(a) - levelOf(b));

export const isRed = (tab: HeroTab, hero: number): boolean =>
  !isLocked(tab) && safely(`dot of page ${tab.view}`, () => tab.red?.(hero) ?? false, false);

/** An entrance shows what waits behind any page of its mode. */
export const isEntranceRed = ({ mode }: HeroTab, hero: number): boolean =>
  contributions.all('heroTabs').some(tab => tab.mode === mode && isRed(tab, hero));
