import { App } from '../../core/App';
import type { Group } from '../../engine';
import type { Skins } from '../../skins.gen';
import { withSkin } from '../../ui';
import type { Spot } from '../shared/map/MapFigures';
import { showName, Walker } from '../shared/map/Walker';

/** A player on either map: appearance (`as`), name, and faction (`bl`). */
export interface Marcher extends Spot {
  as: number;
  n: string;
  bl: number;
}

const BADGES = ['', 'zlzy_icon_wei_png', 'zlzy_icon_shu_png', 'zlzy_icon_wu_png'];
const QUN_BADGE = 'zlzy_icon_qun_png';

/** Returns a class for one of the two skins, which have the same parts. */
const unit = (skin: keyof Skins) =>
  class extends withSkin(Walker<Marcher>, skin as 'CentralPlainsUnitSkin') {
    protected get place(): Group {
      return this.mgp;
    }

    get plate(): Group {
      return this.namebg;
    }

    protected draw({ n, bl }: Marcher): void {
      showName(this.aname, n, n === App.UserData.avatar.avatarInfo.n);
      this.nameicon.source = BADGES[bl] || QUN_BADGE;
      this.showModel();
    }
  };

export class CentralPlainsUnit extends unit('CentralPlainsUnitSkin') {}
/** Smaller figure for the map of the country. */
export class CentralPlainsRider extends unit('CentralPlainsRiderSkin') {}
