import { App } from '../../core/App';
import { type MergeRule, merge } from '../../core/merge';
import type { Held } from '../AvatarModel';

const EQUIP_COUNT_UPDATE = 'HERO_EQUIP_COUNT_UPDATE';

/** Records by their own number. */
const stored: MergeRule = (old = {}, records: { id: number }[]) => {
  for (const record of records) old[record.id] = record;
  return old;
};

const appended: MergeRule = (old = [], records: unknown[]) => [...old, ...records];

/** New totals of counted things; `kept` leaves those in the list that are none any more. */
const totals =
  (kept: boolean): MergeRule =>
  (old: Held[] = [], entries: Held[]) => {
    const counts = new Map(old.map(held => [held.i, held]));
    for (const entry of entries) counts.set(entry.i, entry);
    return [...counts.values()].filter(({ c }) => kept || c > 0);
  };

const tell = (...names: string[]): void => {
  for (const name of names) App.EventMgr.event(name);
};

/**
 * What each member of the item-change push does to the model that holds such things. A model that is not there, or has
 * not loaded, misses nothing: its load brings everything.
 */
export const CHANGES: Record<string, (value: any) => void> = {
  ue(entries: Held[]) {
    model('hero')?.updateEquips(entries);
    tell(EQUIP_COUNT_UPDATE);
  },
  uw(wares: object[]) {
    const guoqi = model('guoqi');
    if (guoqi?.guoqiData) {
      take(guoqi.guoqiData, 'ws', wares, appended);
      guoqi.dealwithgqNum();
    }
    tell('GuoQi_UPDATEGQ');
  },
  uh(heroes: object[]) {
    const hero = model('hero');
    if (hero) {
      take(hero, 'hs', heroes, appended);
      hero.updateIllustrated();
      hero.updateWearFates();
    }
    tell(EQUIP_COUNT_UPDATE);
  },
  us(souls: object[]) {
    take(model('hero'), 'ss_', souls, stored);
  },
  ui(entries: Held[]) {
    App.UserData.bag.dealWithNewMsg(entries);
  },
  uwf(fragments: Held[]) {
    take(model('guoqi')?.guoqiData, 'ds', fragments, totals(false));
    tell('GuoQi_UPDATESP', 'GUOQI_RED');
  },
  uaf(artifacts: object[]) {
    take(model('artifact'), 'as_', artifacts, stored);
  },
  ur(entries: Held[]) {
    App.UserData.avatar.itemUpdatePush(entries);
  },
  htl(tools: object[]) {
    take(model('heroTool'), 'htvs', tools, appended);
    tell(EQUIP_COUNT_UPDATE);
  },
  uact(entries: Held[]) {
    App.UserData.avatar.itemUpdatePush(entries);
    model('activityDrop')?.updateActivityByServer({ uact: entries }, 2300);
  },
  ub(books: object[]) {
    model('book')?.updateDks(books);
    tell(EQUIP_COUNT_UPDATE);
  },
  usb(symbols: { tid: number }[]) {
    const symbol = model('symbol');
    take(symbol, 'sbs', symbols, stored);
    take(symbol, 'symbols', symbols, (old = [], next) => [...new Set([...old, ...next.map(({ tid }: any) => tid)])]);
  },
  usf(fragments: Held[]) {
    take(model('symbol'), 'fl', fragments, totals(true));
  },
};

const model = (field: string): any => App.UserData.look(field);

function take(record: object | undefined, key: string, value: unknown, rule: MergeRule): void {
  if (record) merge(record, { [key]: value }, { rules: { [key]: rule } });
}
