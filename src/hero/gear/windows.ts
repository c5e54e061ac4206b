import { LookAt, NOBODYS } from '../../common/itemTips';
import type { Contributions } from '../../core/contributions';
import { ItemConfig } from '../../ui';

type ItemWindow = NonNullable<Contributions['itemWindows']>[number];

/** What shows a piece of gear wherever its cell is tapped. */

const { PREVIEW, BAG } = LookAt;

export const equipmentWindow: ItemWindow = {
  knows: ({ type }) => type === 4,
  shows: ({ row, piece, mode, title }) => {
    const isKind = mode === PREVIEW || (mode === BAG && !piece);
    // Only what lies in the bag can be worn and sold from there.
    const isOwned = mode === BAG && ItemConfig.getItemCount(row.id) > 0;
    return [30121, isKind ? { tid: row.id } : piece, isOwned ? BAG : PREVIEW, [title]];
  },
};

export const soulWindow: ItemWindow = {
  knows: ({ type }) => type === 6,
  shows: ({ row, piece, mode }) => [
    30118,
    mode === LookAt.DETAILS ? piece : (piece ?? { id: NOBODYS, tid: row.id }),
    mode,
  ],
};

export const artifactWindow: ItemWindow = {
  knows: ({ type }) => type === 5,
  shows: ({ row, piece, mode }) => [
    31001,
    piece ?? { id: NOBODYS, tid: row.id, slv: 0 },
    mode === BAG && piece ? BAG : PREVIEW,
  ],
};
