import { App } from '../../core/App';
import { type Display, type List, Rows } from '../../engine';
import { type IconData, ItemConfig, ItemIconView } from '../../ui';
import { ask } from '../ask';

const EVERYBODY = '-1';

/** Shows the icons of the generals who can use a piece, or a text if all can. */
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

/** Returns the name of the general who uses a piece, by his id. */
export const wearerName = (wearer?: number): string =>
  ItemConfig.getItemName(App.UserData.find('hero')?.get(wearer)?.tid ?? 0);

/** Equips a piece. If another general uses it, the player is asked first. */
export function putOn(wearer: number | undefined, question: number, put: () => unknown): void {
  const tid = wearer && App.UserData.find('hero')?.get(wearer)?.tid;
  if (tid) ask(App.tr(question, ItemConfig.getItemName(tid)), put);
  else put();
}
