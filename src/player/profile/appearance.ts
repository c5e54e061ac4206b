import { AvatarConfig } from '../../common/players/AvatarConfig';
import { AvatarEvent } from '../../common/players/AvatarEvent';
import { App } from '../../core/App';
import type { EventName } from '../../core/EventMgr';
import type { AnyOf, RowOf } from '../../core/GameData';
import { SetUtils } from '../SetUtils';

/** Types of appearances. The numbers are keys in the player's record, for those in use, owned and new. */
export enum AvatarEditType {
  HEAD = 1,
  HEADFRAMWE = 2,
  IMAGE = 3,
  HEADTITLE = 4,
  CHATFRAME = 5,
}

/** Id of the used or selected appearance of each type. */
export type Outfit = Partial<Record<AvatarEditType, number>>;

type LookRow = RowOf<'avatar_box'> & AnyOf<RowOf<'avatar_show' | 'avatar_title'>>;

interface Kind {
  /** Returns the table of this type. */
  rows: () => Record<string, LookRow>;
  /** Tab of the type: view, class and text id of its title. */
  view: number;
  cls: string;
  text: number;
  /** Event after which the preview shows another appearance; carries its type and id. */
  picked: EventName<[number, number]>;
  /** Skin of the rows in its list, and number of columns. */
  rowSkin: string;
  columns: number;
  /** Column that sorts owned appearances, and then the others. The default is the id. */
  order?: 'sort';
  /** Whether new ones have a red dot until the player has seen them. */
  hasRedDot?: boolean;
}

export const KINDS: Record<AvatarEditType, Kind> = {
  [AvatarEditType.HEAD]: {
    rows: () => AvatarConfig.icon,
    view: 20010,
    cls: 'AvatarHeadView',
    text: 1240,
    picked: AvatarEvent.HEAD,
    rowSkin: 'HeadItemRendererSkin',
    columns: 3,
    order: 'sort',
  },
  [AvatarEditType.HEADFRAMWE]: {
    rows: () => AvatarConfig.box,
    view: 20011,
    cls: 'AvatarHeadFramView',
    text: 1241,
    picked: AvatarEvent.HEADFRAMWE,
    rowSkin: 'HeadFrameItemRendererSkin',
    columns: 2,
  },
  [AvatarEditType.IMAGE]: {
    rows: () => AvatarConfig.show,
    view: 20012,
    cls: 'AvatarImageView',
    text: 1242,
    picked: AvatarEvent.IMAGE,
    rowSkin: 'AvatarImageItemRendererSkin',
    columns: 3,
    order: 'sort',
  },
  [AvatarEditType.HEADTITLE]: {
    rows: () => AvatarConfig.title,
    view: 20013,
    cls: 'AvatarTittleView',
    text: 1243,
    picked: AvatarEvent.HEADTITLE,
    rowSkin: 'HeadTitleItemRendererSkin',
    columns: 1,
    hasRedDot: true,
  },
  [AvatarEditType.CHATFRAME]: {
    rows: () => AvatarConfig.bubble,
    view: 20014,
    cls: 'AvatarChatFramView',
    text: 1244,
    picked: AvatarEvent.CHATFRAME,
    rowSkin: 'ChatFrameItemRendererSkin',
    columns: 1,
    hasRedDot: true,
  },
};

export const TYPES = Object.keys(KINDS).map(Number) as AvatarEditType[];

/** Returns the seconds until an appearance expires, -1 if it is permanent, or `undefined` if the player lacks it. */
export const timeOf = (type: AvatarEditType, id: number): number | undefined =>
  App.UserData.avatar.facade?.[type]?.[id];

export const hasNew = (type: AvatarEditType): boolean =>
  Boolean(KINDS[type].hasRedDot && App.UserData.avatar.avatarInfo.redAps?.includes(type));

/** An appearance in its list. */
export interface Look {
  type: AvatarEditType;
  id: number;
  icon: string;
  quality?: number;
  sort: number;
  /** Whether it is in use, whether it is selected for the preview, and whether the player lacks it. */
  use: boolean;
  select: boolean;
  grey: boolean;
  /** Seconds until it expires: -1 if it is permanent, 0 if the player lacks it. */
  time: number;
  /** Attributes that a title adds to generals, as "attribute:value". */
  attack?: string;
}

/** Values of `show`. Rows with any other value are always listed. */
const NEVER = 0;
const ONCE_OWNED = 2;

/** Returns the list of a type, with the player's own appearances first. */
export function looks(type: AvatarEditType, selectedId: number): Look[] {
  const { rows, order } = KINDS[type];
  const current = Number(App.UserData.avatar.wearable[type]);
  const listed = Object.values(rows()).filter(
    ({ id, show }) => Number(show) !== NEVER && (Number(show) !== ONCE_OWNED || timeOf(type, id) !== undefined),
  );
  const entries = listed.map(({ id, icon, quality, sort, attribute }): Look => {
    const time = timeOf(type, id);
    const marks = { use: id === current, select: id === selectedId, grey: time === undefined };
    return { type, id, icon, quality, sort, attack: attribute, time: Number(time ?? 0), ...marks };
  });
  return SetUtils.sort(entries, order);
}
