import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import type { Image, Label } from '../../engine';
import { showPlace } from '../../ui';
import { changbanpo, ONE_SERVER } from './mode';
import type { Ranked } from './types';

/** Somebody's place among those who have done most; nobody may stand there yet. */
export interface Standing {
  r: number;
  data?: Ranked;
  /** The player's own line under a list. */
  own?: boolean;
}

interface Parts {
  lbRank: Label;
  imgRank: Image;
  lbName: Label;
  lbNum: Label;
  camp?: Label;
  head?: Image;
  frame?: Image;
}

const nameOf = ({ n, svrn }: Ranked): string => (changbanpo.data.ty === ONE_SERVER || !svrn ? n : `${n}.${svrn}`);

/** What all lists of the battle say of a place, by the parts of their rows. */
export function showStanding({ lbRank, imgRank, lbName, lbNum, camp, head, frame }: Parts, standing: Standing): void {
  const { r, data } = standing;
  showPlace(r, lbRank, imgRank, 'com_img_zdl');
  if (!r) lbRank.text = App.tr(9316);
  lbName.text = data ? nameOf(data) : App.tr(9353);
  lbNum.text = String(data?.v ?? 0);
  if (camp) camp.text = data?.cn ?? App.tr(9354);
  if (head) head.source = AvatarConfig.headOf(data?.app?.h);
  if (frame) frame.source = AvatarConfig.frameOf(data?.app?.hb);
}

/** Places from the first on. */
export const standingsOf = (rows: readonly Ranked[] = []): Standing[] =>
  rows.map((data, index) => ({ data, r: index + 1 }));
