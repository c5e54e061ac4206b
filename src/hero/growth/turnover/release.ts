import { App } from '../../../core/App';
import { lineUps } from '../../contributions';
import { HeroUtils, type MaterialPick } from '../../HeroUtils';

const LIST = 30100;
const LINE_UP = 30145;

interface Release {
  /** He may be taken now. */
  freed: () => void;
  /** Closes what he was to be picked in: his line-up has to be changed first. */
  leave: () => void;
  /** Opens the screen again from which the player came. */
  back: () => void;
}

/** He has been let go, and may be given up. */
export function setFree({ item, heroItemData }: MaterialPick): void {
  item.isLock = false;
  Object.assign(heroItemData, { lock: false, fight: false, requireSelection: true });
}

/** A tap on somebody who is locked or stands in a line-up: the player may let him go, unless he stands there alone. */
export function release(id: number, { freed, leave, back }: Release): void {
  const { alone, aloneIn, heroes } = lineUps();
  const locked = App.UserData.hero.get(id)?.lc === 1;
  if (!locked && !heroes().includes(id)) return;
  const last = alone(id);
  HeroUtils.openUnLockConfirmView(last, id, App.tr(last ? 11104 : 11105), () => {
    if (!last) return freed();
    const line = { type: aloneIn(id), backFuc: back };
    leave();
    App.ViewMgr.open(LIST, LINE_UP, line);
  });
}
