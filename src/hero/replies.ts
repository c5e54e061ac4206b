import { App } from '../core/App';
import type { EventName } from '../core/EventMgr';
import { merge } from '../core/merge';
import { ui } from '../core/ui';
import { ColorUtils } from '../ui/text/ColorUtils';
import type { Hero, Practice } from './Hero';
import { HeroEvent } from './HeroEvent';
import { HeroFateConfig } from './HeroFateConfig';
import type { HeroModel } from './HeroModel';

/** Changes that a reply causes, and the events it fires. `hid` in the body is the general's id. */
export interface Effect {
  /** Called before all other changes, for whatever the fields below cannot express. */
  first?: (model: HeroModel, body: any) => void;
  /** Fields of the body to copy to the model. */
  roster?: (keyof HeroModel)[];
  /** Fields of the body to copy to the general. */
  takes?: (keyof Hero)[];
  /** The general's gear field, and its name in the body. If the body lacks it, the general wears none. */
  wears?: [field: keyof Hero, from: string];
  /** Names of the body fields with the previous wearer's id, and with the gear left to him. */
  former?: [who: string, from: string];
  practice?: (keyof Practice)[];
  /** Name of the body field with a record that replaces the old one. */
  replaces?: string;
  /** Whether the generals in "rm" were consumed. */
  spends?: boolean;
  /** Name of the body field with the ids of the consumed war souls. */
  souls?: string;
  /** Whether the general's star may have risen. This updates the gallery and the shown line-up. */
  rises?: boolean;
  events?: EventName[];
  /** Whether the events carry the general's id. */
  names?: boolean;
  toast?: number | ((body: any, hero?: Hero) => number);
  /** Delay in ms before the gained items in "ob" are shown. */
  gains?: number;
}

/** Delay until the workshop's hammer animation has finished. */
const CRAFT_MS = 1800;

const hasNoGear = (hero?: Hero): boolean =>
  Boolean(hero && !Object.keys(hero.pe ?? {}).length && !Object.keys(hero.pt ?? {}).length);

const star: Effect = {
  roster: ['aas'],
  takes: ['sr'],
  spends: true,
  rises: true,
  events: [HeroEvent.UPSTAR_FIN],
  names: true,
  toast: 1531,
};
const equips: Effect = { takes: ['pe', 'pt'], events: [HeroEvent.EQUIP_UPDATE] };
const crafts: Effect = { events: [HeroEvent.EQUIP_MERGE_FIN], gains: CRAFT_MS };
const pellets: Effect = { practice: ['pv', 'pt', 'fc'], events: [HeroEvent.HERO_USE_POTENTIAL_PELLET], toast: 17837 };

export const EFFECTS = {
  2501: { events: [HeroEvent.HERO_EXPAND], toast: 1502, first: (model, body) => model.update(body) },
  2502: { takes: ['lc'], events: [HeroEvent.HERO_LOCK], toast: ({ lc }) => (lc ? 1504 : 1505) },

  // Stars.
  2519: star,
  2540: star,
  2535: { roster: ['oa'], takes: ['sr'], spends: true, rises: true, events: [HeroEvent.HERO_AWAKE], names: true },
  2525: { takes: ['sr'], spends: true, rises: true, events: [HeroEvent.COMPOSE_FIN], toast: 2307, gains: 0 },
  2526: { spends: true, events: [HeroEvent.DECOMPOSE_FIN], gains: 0 },
  2534: { spends: true, replaces: 'r', rises: true, events: [HeroEvent.HERO_REINCARNATION], gains: 0 },

  // Equipment.
  equips,
  2503: { ...equips, toast: 2358 },
  2504: { ...equips, toast: 2359 },
  2505: {
    ...equips,
    events: [HeroEvent.EQUIP_UPDATE, HeroEvent.HERO_TOOL_PUTON],
    toast: (_, hero) => (hasNoGear(hero) ? 7921 : 1509),
  },
  2506: { ...equips, events: [HeroEvent.EQUIP_UPDATE, HeroEvent.HERO_TOOL_PUTOFF], toast: 1510 },
  2603: { events: [HeroEvent.EQUIP_UPDATE], gains: 0 },
  2601: crafts,
  2602: crafts,
  2605: crafts,

  // Other gear.
  2523: { wears: ['paf', 'paf'], former: ['oHid', 'oAf'], events: [HeroEvent.ARTIFACT_PUT_FIN] },
  2524: { wears: ['paf', ''], events: [HeroEvent.ARTIFACT_PUT_OFF_FIN] },
  2521: { wears: ['ps', 'ps'], former: ['oHid', 'oPs'], events: [HeroEvent.SOUL_PUT_FIN], toast: 7908 },
  2522: { wears: ['ps', 'ps'], events: [HeroEvent.SOUL_PUT_OFF_FIN], toast: 7907 },
  2631: { souls: 'sids', events: [HeroEvent.SOUL_SELL], gains: 0 },
  2632: { souls: 'rm', events: [HeroEvent.SOUL_SYNTHESIS], gains: CRAFT_MS },
  2528: { wears: ['pt', 'pt'], events: [HeroEvent.HERO_TOOL_PUTON], toast: 7900 },
  2529: { wears: ['pt', 'pt'], events: [HeroEvent.HERO_TOOL_PUTOFF], toast: 7901 },
  2531: { wears: ['pb', 'pb'], former: ['ohid', 'opb'], events: [HeroEvent.HERO_BOOK_PUTON] },
  2532: { wears: ['pb', 'pb'], events: [HeroEvent.HERO_BOOK_PUTOFF] },
  2536: { wears: ['psy', 'psy'], former: ['oHid', 'oPsy'], events: [HeroEvent.HERO_SYMBOL_PUTON], toast: 17269 },
  2537: { wears: ['psy', 'psy'], events: [HeroEvent.HERO_SYMBOL_PUTOFF], toast: 17268 },
  2538: { wears: ['pfy', 'fsy'], former: ['oHid', 'oFsy'], events: [HeroEvent.HERO_FATE_PUTON], toast: 17516 },
  2539: { wears: ['pfy', 'fsy'], events: [HeroEvent.HERO_FATE_PUTOFF], toast: 17515 },

  // Fates.
  5872: { first: addDrawnFate },
  // `h` is the id of the resonance.
  5873: { events: [HeroEvent.FATE_ACTIVE_HONK], first: (model, { h }) => model.hk.push(h) },
  2541: {
    events: [HeroEvent.FATE_UP_RANK],
    toast: 19116,
    // `i` is the new level of the fates.
    first(model, { i }) {
      model.fi = i || model.fi;
    },
  },

  // Potential and practice.
  6012: { practice: ['ap', 'fc'], events: [HeroEvent.HERO_POTENTIAL_TRAIN], toast: 17836 },
  6013: { practice: ['pv', 'ap', 'po', 'fc'], events: [HeroEvent.HERO_POTENTIAL_TRAIN_SAVE] },
  6014: pellets,
  6018: pellets,
  6015: { practice: ['ps', 'pl', 'b'], events: [HeroEvent.HERO_POTENTIAL_PRACTICE], toast: 17838 },
  6016: {
    practice: ['ps', 'pl', 'b'],
    events: [HeroEvent.HERO_POTENTIAL_ADVANCE],
    first: showProgress,
  },
} satisfies Record<number | 'equips', Effect>;

/** Message types of requests with effects. `equips` is for replies of other modules that change equipment. */
export type EffectType = Exclude<keyof typeof EFFECTS, 'equips'>;

/** Adds a drawn fate (`sf`). `sat` has the pool, and the number of draws from it. */
function addDrawnFate(model: HeroModel, { sf, sat }: { sf: number; sat: { k: number; v: number } }): void {
  model.fs.push(sf);
  model.at[sat.k] = sat.v;
  model.updateEquips_();
  App.EventMgr.event(HeroEvent.FATE_ASTROLOGY, sf);
  const fate = HeroFateConfig.getItemData(sf);
  if (fate) ui.toast(App.tr(17517, ColorUtils.getHtmlColorByQuality2(fate.quality), fate.name), true);
}

/** Shows how much progress an advance has gained. */
function showProgress(model: HeroModel, { hid, b }: { hid: number; b?: number }): void {
  const gained = b ? b - (model.get(hid)?.ppv?.b ?? 0) : 0;
  ui.toast(gained > 0 ? App.tr(17843, gained) : App.tr(17839));
}

/** Applies a reply to the model, and fires its events. */
export function applyReply(model: HeroModel, type: keyof typeof EFFECTS, body: any): void {
  const effect: Effect = EFFECTS[type];
  const hero = model.get(body.hid);
  effect.first?.(model, body);
  merge(model, body, { only: effect.roster ?? [] });
  if (hero) changeHero(hero, effect, body);
  const former = effect.former && model.get(body[effect.former[0]]);
  if (former) setGear(former, effect.wears![0], body[effect.former![1]]);
  if (effect.replaces) model.replace(body[effect.replaces]);
  if (effect.souls) model.rmSouls(String(body[effect.souls] ?? '').split(','));
  model.updateEquips_();
  if (effect.spends) model.rmHeros(...(body.rm ?? []));
  if (effect.rises) {
    model.updateIllustrated();
    model.checkUpdateAttr(body.hid);
  }
  for (const name of effect.events ?? []) App.EventMgr.event(name, effect.names ? body.hid : undefined);
  if (effect.toast) {
    ui.toast(App.tr(typeof effect.toast === 'function' ? effect.toast(body, hero) : effect.toast));
  }
  if (effect.gains) App.TimerManager.doTimer(effect.gains, 1, () => ui.gains(body.ob), model);
  else if (effect.gains === 0) ui.gains(body.ob);
}

function changeHero(hero: Hero, { takes = [], wears, practice }: Effect, body: any): void {
  merge(hero, body, { only: takes });
  if (wears) setGear(hero, wears[0], body[wears[1]]);
  if (practice) hero.ppv = merge({ ...hero.ppv }, body, { only: practice });
}

/** Sets a gear field, or deletes it if no gear is left. */
function setGear(hero: Hero, field: keyof Hero, worn: unknown): void {
  if (worn) Object.assign(hero, { [field]: worn });
  else delete hero[field];
}
