import { DetailsMode, NOBODYS } from '../../common/itemTips';
import type { Contributions } from '../../core/contributions';
import { ItemConfig } from '../../ui';

type ItemWindow = NonNullable<Contributions['itemWindows']>[number];

/** Popups that open when the icon of a piece of gear is tapped. */

const { PREVIEW, BAG } = DetailsMode;

export const equipmentWindow: ItemWindow = {
  matches: ({ type }) => type === 4,
  windowFor: ({ row, piece, mode, title }) => {
    const isKind = mode === PREVIEW || (mode === BAG && !piece);
    // Only owned pieces in the bag can be worn or sold from the popup.
    const isOwned = mode === BAG && ItemConfig.getItemCount(row.id) > 0;
    return [30121, isKind ? { tid: row.id } : piece, isOwned ? BAG : PREVIEW, [title]];
  },
};

export const soulWindow: ItemWindow = {
  matches: ({ type }) => type === 6,
  windowFor: ({ row, piece, mode }) => [
    30118,
    mode === DetailsMode.DETAILS ? piece : (piece ?? { id: NOBODYS, tid: row.id }),
    mode,
  ],
};

export const artifactWindow: ItemWindow = {
  matches: ({ type }) => type === 5,
  windowFor: ({ row, piece, mode }) => [
    31001,
    piece ?? { id: NOBODYS, tid: row.id, slv: 0 },
    mode === BAG && piece ? BAG : PREVIEW,
  ],
};
