import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import type { Image, Label } from '../../engine';
import { showPlace } from '../../ui';
import { changbanpo, ONE_SERVER } from './mode';
import type { Ranked } from './types';

/** A place in a ranking, with or without a player. */
export interface Standing {
  r: number;
  data?: Ranked;
  /** Whether this is the player's own row below a list. */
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

/** Fills the parts that rows have in all rankings of the battle. */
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

/** Returns the rows with their places, starting with the first. */
export const standingsOf = (rows: readonly Ranked[] = []): Standing[] =>
  rows.map((data, index) => ({ data, r: index + 1 }));
