import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import { GameData } from '../../core/GameData';
import { SHARED_GENERAL, TALISMAN_DETAILS } from '../../core/views/screens';
import { ChatNewEvent } from '../text/ChatNewEvent';
import type { CommItemRenderer } from './CommItemRenderer';
import { GuoQiEvent } from './GuoQiEvent';
import { ItemConfig, type ItemRow } from './ItemConfig';
import { countryIcons, frameByQuality, soulFrame, wareFrame } from './pictures';

/** Ids of two windows, and of the controller for books. */
const [JIGSAW_PIECE, BOOKS] = [50504, 10086] as const;

type Cell = CommItemRenderer;

interface Effect {
  clip: string;
  x?: number;
  y?: number;
  /** Whether the light of the cell pulses too. */
  pulse?: boolean;
}

/** How a type of item differs from the others. */
export interface CellRules {
  skin: string;
  frame: (cell: Cell) => string;
  name?: (cell: Cell) => string | undefined;
  star?: (cell: Cell) => string | undefined;
  starInMiddle?: (cell: Cell) => boolean;
  /** Text of the badge. Without one the badge is hidden. */
  level?: (cell: Cell) => string | undefined;
  /** Background of the badge. */
  plate?: (cell: Cell) => string;
  /** Whether `isShowLTIcon` of a record shows or hides the badge. */
  levelBySwitch?: boolean;
  /** Picture in a corner, such as the country. */
  emblem?: (cell: Cell) => string | undefined;
  /** Picture that marks fragments, or the background of an heirloom's level. */
  mark?: (cell: Cell) => string | undefined;
  effect?: (cell: Cell) => Effect | undefined;
  more?: (cell: Cell) => void;
  tap: (cell: Cell) => void;
  /** Whether a tap makes a click sound even if it shows nothing. */
  loud?: boolean;
}

/** Marks of fragments by quality. */
const FRAGMENT_MARKS: Record<number, string> = { 3: 'com_img_spl_png', 4: 'com_img_spz_png', 5: 'com_img_spc_png' };
const GLOW_CLIP = 'com_mc_pzkzs05';

/** Mode of the view of a general whose details it must request. */
const BY_REQUEST = 5;

const qualityFrame = (cell: Cell) => ItemConfig.getQualityImage(cell.quality);
const levelPlate = (cell: Cell) => ItemConfig.getQualityLvImg(cell.quality);
const countryEmblem = ({ data }: Cell): string | undefined => countryIcons[data.itemData.country ?? 0] || undefined;
const starPicture = (count: number): string | undefined => (count > 0 ? `com_img_wjxj${count}_png` : undefined);
const positive = (level = 0): string | undefined => (level > 0 ? String(level) : undefined);

const starOfRow = ({ data }: Cell) => starPicture(data.star || data.itemData.star || data.itemData.equipstar || 0);
/** Here a record with 0 stars overrides the stars of the table. */
const starOfPiece = ({ data }: Cell) => starPicture(data.star ?? data.itemData.star ?? 0);

const starRow = (star = 0) => GameData.config['hero_star']?.[star];
const wakeStar = () => Number(GameData.config['hero_init']?.wakeStar?.value ?? Number.POSITIVE_INFINITY);
const heroStar = ({ data }: Cell): number => data.star || data.itemData.star || 0;

function heroStars(cell: Cell): string | undefined {
  const star = heroStar(cell);
  const row = starRow(star);
  if (star <= 0 || !row) return undefined;
  return row.quality > 5 ? `com_img_wjxjh${star}_png` : starPicture(row.starnum);
}

const heroQuality = (cell: Cell): number => (heroStar(cell) > 0 ? (starRow(heroStar(cell))?.quality ?? 1) : 1);

/** Returns the level of an artifact. In the bag it is that of the player's own piece. */
function artifactLevel({ data }: Cell): number {
  const own = data.isbag ? App.UserData.find('artifact')?.as_?.[data.id ?? 0] : undefined;
  return own ? own.slv : (data.lv ?? 0);
}

const glow = ({ data }: Cell): Effect | undefined =>
  data.itemData.light === 1 ? { clip: GLOW_CLIP, pulse: true } : undefined;

// ---- taps ----------------------------------------------------------------------------------------------------------

type TapAction = (cell: Cell) => boolean;

const showTips = ({ data }: Cell): void =>
  App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, [data.itemData, data.extra, data.hrdData]);

const showInBag: TapAction = ({ data }) => {
  if (data.isbag === 1) App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, data);
  return data.isbag === 1;
};

const openGeneral: TapAction = ({ data }) => {
  if (data.npcData) App.ViewMgr.open(SHARED_GENERAL, data.npcData, BY_REQUEST);
  return Boolean(data.npcData);
};

const sendToChat =
  (flag: 'fromChatProp' | 'fromChatEquip', event: EventName<ItemRow>): TapAction =>
  ({ data }) => {
    if (data[flag]) App.EventMgr.event(event, data.itemData);
    return Boolean(data[flag]);
  };

const mentionProp = sendToChat('fromChatProp', ChatNewEvent.CLICK_PROP);
const mentionEquip = sendToChat('fromChatEquip', ChatNewEvent.CLICK_EQUIP);

const openJigsaw: TapAction = ({ data }) => {
  if (data.isJigsaw) App.ViewMgr.open(JIGSAW_PIECE, data.isJigsaw, data.itemData);
  return Boolean(data.isJigsaw);
};

/** Returns a tap handler that runs the first action that fits the record. If none does, it shows the item's details. */
const firstOf =
  (...actions: TapAction[]) =>
  (cell: Cell): void => {
    if (!actions.some(action => action(cell))) showTips(cell);
  };

// ---- kinds ---------------------------------------------------------------------------------------------------------

const props: CellRules = {
  skin: 'PropItemSkin',
  frame: cell =>
    cell.data.itemData.effecttype === 7 ? ItemConfig.getHeroSoulStoneQualityImage(cell.quality) : qualityFrame(cell),
  star: starOfRow,
  emblem: cell =>
    cell.data.itemData.effecttype === 1 || cell.data.itemData.type === 12 ? countryEmblem(cell) : undefined,
  mark: cell => (cell.data.itemData.effecttype === 1 ? FRAGMENT_MARKS[cell.quality] : undefined),
  effect: cell => (cell.quality === 7 ? { clip: 'qctx_mc_qctx' } : glow(cell)),
  more({ imgShow1, data }) {
    if (!imgShow1) return;
    imgShow1.visible = Boolean(data.isFirst);
    imgShow1.source = ['', 'zysl_img_gail_png', 'zysl_img_shous_png', 'sdn_img_st_png'][data.isFirst ?? 0] ?? '';
  },
  tap: firstOf(showInBag, openGeneral, mentionProp, openJigsaw),
};

/**
 * Rules by item type: 2 generals, 3 bag items, 4 equipment, 5 heirlooms, 6 souls of war, 7 state treasures, 9 generals'
 * own weapons, 13 books, 17 talismans, 999 everything else.
 */
export const CELLS: Record<number, CellRules> = {
  2: {
    skin: 'HeroItemSkin',
    frame: cell => frameByQuality(heroQuality(cell)),
    name: cell => (heroStar(cell) >= wakeStar() && cell.data.itemData.wakename) || undefined,
    star: heroStars,
    starInMiddle: cell => heroStar(cell) >= wakeStar(),
    level: ({ data }) => (data.lv === undefined ? undefined : data.lv > 0 ? String(data.lv) : ''),
    plate: cell => ItemConfig.getQualityLvImg(heroQuality(cell)),
    levelBySwitch: true,
    effect: cell => (heroStar(cell) >= wakeStar() ? { clip: 'jxtx_mc_qctx', x: -36, y: -38 } : undefined),
    more(cell) {
      const emblem = cell.data.topIcon ?? countryEmblem(cell);
      if (!cell.imgTop1) return;
      cell.imgTop1.visible = Boolean(emblem);
      cell.imgTop1.source = emblem ?? '';
    },
    tap: firstOf(openGeneral),
  },
  3: props,
  4: {
    skin: 'EquipItemSkin',
    frame: qualityFrame,
    star: starOfRow,
    effect: cell => (cell.quality > 5 ? { clip: GLOW_CLIP, pulse: true } : undefined),
    tap: firstOf(showInBag, mentionEquip),
  },
  5: {
    skin: 'ArtifactItemSkin',
    frame: () => 'com_img_jinse_png',
    name: ({ data }) => (data.isShop ? App.tr(10801, ItemConfig.getItemName(data.itemData.hero)) : undefined),
    level: cell => (artifactLevel(cell) > 0 ? `+${artifactLevel(cell)}` : undefined),
    mark: cell => (artifactLevel(cell) > 0 ? 'com_img_shuliang_png' : undefined),
    tap: firstOf(showInBag),
  },
  6: {
    skin: 'HeroSoulItemSkin',
    frame: cell => soulFrame(cell.quality),
    effect: ({ quality: q }) =>
      q === 7 ? { clip: 'chk_mc_qck', x: 70, y: 85 } : q > 3 ? { clip: `wh_mc_i6400_${q}`, x: 70, y: 85 } : undefined,
    tap: firstOf(showInBag),
  },
  7: {
    skin: 'GuoQiItemSkin',
    frame: cell => (isWare(cell.data.itemData.id) ? (wareFrame(cell.quality) ?? '') : qualityFrame(cell)),
    mark: ({ data, quality: q }) => (isWare(data.itemData.id) ? undefined : FRAGMENT_MARKS[q]),
    more(cell) {
      if (isWare(cell.data.itemData.id)) Object.assign(cell.imgBg, { width: 135, height: 135, scale: 0.8 });
    },
    tap: firstOf(showInBag, mentionProp, mentionEquip, ({ data }) => {
      const { id } = data.itemData;
      // The first treasure shows its item popup instead.
      const hasDetails = isWare(id) && id !== 70_001;
      if (hasDetails) App.EventMgr.event(GuoQiEvent.GUOQI_TIP, id);
      return hasDetails;
    }),
  },
  9: {
    skin: 'ToolItemSkin',
    frame: qualityFrame,
    star: cell => (cell.data.extra ? starPicture(cell.data.extra.plv ?? 0) : starOfPiece(cell)),
    level: ({ data }) => (data.extra ? positive(data.lv ?? data.extra.slv) : undefined),
    plate: levelPlate,
    emblem: countryEmblem,
    effect: glow,
    tap: firstOf(showInBag, mentionEquip),
  },
  13: {
    skin: 'BookItemSkin',
    frame: cell => ItemConfig.getBookQuality(cell.quality),
    star: starOfRow,
    effect: ({ data }) => (data.itemData.efficacy ? { clip: data.itemData.efficacy } : undefined),
    more(cell) {
      if (!cell.img) return;
      cell.img.visible = true;
      cell.img.source = ItemConfig.getBookFonts(Number(cell.data.itemData.position));
    },
    tap({ data }) {
      if (data.itemData.booktype === 3) App.EventMgr.event(CommEvent.CommEvent_ITEM_BAGTIPS, data);
      else App.CtrlMgr.getCtrl(BOOKS)?.openDetailView2(data);
    },
  },
  17: {
    skin: 'SymbolIconItemSkin',
    loud: true,
    frame: qualityFrame,
    star: starOfPiece,
    level: ({ data }) => positive(data.lv),
    plate: levelPlate,
    levelBySwitch: true,
    mark: cell => (cell.data.itemData.id > 77_000 ? FRAGMENT_MARKS[cell.quality] : undefined),
    tap: firstOf(({ data }) => {
      const { id: tid } = data.itemData;
      const symbol = tid > 75_000 && tid < 77_000;
      const { id, lv, star, step } = data;
      if (symbol) App.ViewMgr.open(TALISMAN_DETAILS, { id, tid, lv, star, step }, 0);
      return symbol;
    }),
  },
  999: props,
};

const isWare = (id: number): boolean => id > 70_000 && id < 72_000;
