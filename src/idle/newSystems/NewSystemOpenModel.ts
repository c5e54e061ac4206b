import { ExpeditionConfig } from '../../city/halls/ExpeditionConfig';
import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import { by } from '../../ui';
import { NewSystemOpenConst } from './NewSystemOpenConst';

/** A system that is announced before it opens. */
export interface PreviewRow {
  id: number;
  openlv: number;
  name: string;
  icon: string;
  explain: string;
  award: string;
  /** Target of the badge; 0 opens the popups of this module. */
  jump: number;
}

const PREVIEW_SYSTEM = 47;

/** The next system to open, and its gift. */
export class NewSystemOpenModel extends BaseModel {
  /** Ids of the systems whose gifts have been claimed. */
  ap: number[] = [];

  updateData({ ap }: { ap?: number[] }): void {
    if (ap) this.ap = ap;
    App.EventMgr.event(NewSystemOpenConst.NEWSYSTEMOPEN_DATA_UPDATE);
  }

  /** Returns the first system whose gift has not been claimed, even if the system has already opened. */
  getShowSystemInfo(): PreviewRow | undefined {
    if (!GameUtils.systemCanOpen(PREVIEW_SYSTEM, false)) return undefined;
    const rows = Object.values(ExpeditionConfig.open_preview) as PreviewRow[];
    const soonest = by<PreviewRow>(
      ({ openlv }) => openlv,
      ({ id }) => id,
    );
    return rows.filter(({ id }) => !this.ap.includes(id)).sort(soonest)[0];
  }

  getRed(): boolean {
    const next = this.getShowSystemInfo();
    return next !== undefined && App.UserData.avatar.level >= next.openlv;
  }
}
