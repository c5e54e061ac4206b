import { App } from '../../../core/App';
import { LoginEvent } from '../../../core/LoginEvent';
import type { Display, Group, Label } from '../../../engine';
import { type Button, type DialogView, listIn, Picks } from '../../../ui';
import { HeroConst } from '../../HeroConst';
import type { MaterialPick } from '../../HeroUtils';
import { HeroStarSelectListItemRenderer } from './candidates';
import { release, setFree } from './release';

export const CANDIDATE_GRID = { requestedColumnCount: 4, horizontalGap: 28, verticalGap: 8, paddingTop: 10 };

type Picker = DialogView & {
  itemGroup: Group;
  gNone: Display;
  labTips: Label;
  quickBtn: Button;
  btn: Button;
};

interface Gift {
  /** Those who could be given up, as they are now. */
  candidates: () => MaterialPick[];
  most: number;
  chosen: readonly number[];
  /** Texts: how many are chosen of how many, and that there is no room for more. */
  told: number;
  full: number;
  /** Where the player comes back to from a line-up that he has to change first. */
  back: () => void;
}

/**
 * Lets the player pick whom to give up; who is held where he is may be let go first. The picker answers with their numbers,
 * by an event on itself.
 */
export function chooseGiven(picker: Picker, { candidates, most, chosen, told, full, back }: Gift): void {
  const { scope } = picker;
  const { itemList, dataSource } = listIn<MaterialPick>(scope, picker.itemGroup, {
    row: HeroStarSelectListItemRenderer,
    grid: CANDIDATE_GRID,
  });
  const isFree = ({ heroItemData }: MaterialPick) => heroItemData.requireSelection;
  const freed = (hero: MaterialPick) => {
    setFree(hero);
    dataSource.itemUpdated(hero);
  };
  const picks = new Picks<MaterialPick>(scope, itemList, {
    most,
    full,
    refuses(hero) {
      if (!isFree(hero)) release(hero.id, { back, leave: () => picker.closeSelf(), freed: () => freed(hero) });
      return !isFree(hero);
    },
    changed({ entries }) {
      picker.labTips.text = App.tr(told, entries.length, most);
    },
  });
  const picked = () => picks.entries.map(({ id }) => id);
  const show = (before: readonly number[]) => {
    const heroes = candidates();
    dataSource.replaceAll(heroes);
    picker.gNone.visible = !heroes.length;
    picks.take(({ id }) => before.includes(id));
  };
  scope.tap(picker.quickBtn, () => picks.fill(isFree));
  scope.tap(picker.btn, () => {
    picker.emit(HeroConst.Selected, picked());
    picker.closeSelf();
  });
  // Others may serve him after a lost connection; whom he has picked he keeps.
  scope.on(LoginEvent.LOGIN_END, () => show(picked()));
  show(chosen);
}
