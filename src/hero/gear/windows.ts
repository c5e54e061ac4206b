import { DetailsMode, NOBODYS } from '../../common/itemTips';
import type { Contributions } from '../../core/contributions';
import { ItemConfig } from '../../ui';

/** Declares the popup that opens when the player taps the icon of a piece of gear. */
type ItemWindow = NonNullable<Contributions['itemWindows']>[number];

const { PREVIEW, BAG } = DetailsMode;

export const equipmentWindow: ItemWindow = {
  matches: ({ type }) => type === 4,
  windowFor: ({ row, piece, mode, title }) => {
    const showsType = mode === PREVIEW || (mode === BAG && !piece);
    // Only owned pieces in the bag can be worn or sold from the popup.
    const isOwned = mode === BAG && ItemConfig.getItemCount(row.id) > 0;
    return [30121, showsType ? { tid: row.id } : piece, isOwned ? BAG : PREVIEW, [title]];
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
