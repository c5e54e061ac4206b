import { App } from '../../core/App';
import { type Display, type List, Rows } from '../../engine';
import { type IconData, ItemConfig, ItemIconView } from '../../ui';
import { ask } from '../ask';

const EVERYBODY = '-1';

/** Who may wear a piece: their icons, or in their place the words that everybody may. */
export function showWearers(list: List, everybody: Display, applyhero: string | number): void {
  const all = String(applyhero) === EVERYBODY;
  everybody.visible = all;
  list.visible = !all;
  list.renderer = ItemIconView;
  const heroes = all
    ? []
    : String(applyhero)
        .split(';')
        .flatMap(tid => ItemConfig.getItemData(tid) ?? []);
  list.rows = new Rows<IconData>(heroes.map(itemData => ({ itemData, scale: 0.8, isBottom: true })));
}

/** The general who wears a piece, by his own number. */
export const wearerName = (wearer?: number): string =>
  ItemConfig.getItemName(App.UserData.find('hero')?.get(wearer)?.tid ?? 0);

/** Puts a piece on at once, or asks first whether it may leave the general who wears it. */
export function putOn(wearer: number | undefined, question: number, put: () => unknown): void {
  const tid = wearer && App.UserData.find('hero')?.get(wearer)?.tid;
  if (tid) ask(App.tr(question, ItemConfig.getItemName(tid)), put);
  else put();
}
