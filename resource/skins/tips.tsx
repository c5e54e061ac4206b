/*
 * Lays out item popups, and the smaller row, cell and page skins, as trees of named parts. Every
 * popup but ItemLackSkin goes through Sheet, which puts a shade behind a centred panel and stacks
 * the popup's own content in that panel's column. Thing, Ways and Go are the shared blocks of that
 * column. The markup sets place, size and colour but no label text, so the ids are what other code
 * has to fill the parts by. Renaming an id therefore breaks whatever looks that part up.
 */
import { horizontal, tile, vertical } from 'skin/jsx-runtime';
import { ALL, Amount, HEADING, INK, LIGHT, MIDDLE, Shade, STROKE } from './shared';

/**
 * Shared by the Sheet panel and the dialog in ItemLackSkin, so both kinds of popup come out
 * equally wide.
 */
const WIDTH = 660;
/**
 * Width of the full rows inside a panel. Centred in WIDTH it leaves (660 - 588) / 2 = 36 on either
 * side. The inner widths are worked out from it: in Thing, 588 less 32 padding, 20 gap and 428 of
 * text leaves 108 for the icon.
 */
const INNER = 588;

/** What stands on a sheet: its content one below the other, and the margins around it. */
const COLUMN = vertical({ paddingTop: 88, paddingBottom: 36, gap: 18, horizontalAlign: 'center' });

/**
 * Both names become ids in the same skin as the content, so they must differ from the ids used
 * there and from closeBtn and backBtn, which Sheet adds itself.
 */
interface SheetProps {
  /** The part names of shade and title. */
  shade: string;
  /**
   * An id, not the words to show: ItemDetailsSkin passes "tip" and gets a title label of that
   * name.
   */
  title: string;
  children?: unknown;
}

/** A popup as tall as what it says, with a way out above and one below. */
const Sheet = ({ shade, title, children }: SheetProps) => [
  <Shade id={shade} />,
  <group width={WIDTH} {...MIDDLE} layout={COLUMN}>
    <image source="com_img_tab2_png" {...ALL} includeInLayout={false} touchEnabled />
    <label id={title} size={26} textColor={LIGHT} {...STROKE} horizontalCenter={0} top={24} includeInLayout={false} />
    {children as never}
    <button id="closeBtn" bgStr="com_btn_close_png" right={-4} top={4} includeInLayout={false} />
    <button id="backBtn" bgStr="com_btn_fanhui_png" right={-10} bottom={-34} includeInLayout={false} />
  </group>,
];

/** A thing: its icon, and beside it the name, how many there are, and what it is good for. */
const Thing = (place: { in?: string }) => (
  <group
    {...place}
    width={INNER}
    minHeight={140}
    layout={horizontal({ paddingLeft: 16, paddingRight: 16, paddingTop: 16, paddingBottom: 16, gap: 20 })}
  >
    <image source="com_img_row_png" {...ALL} includeInLayout={false} />
    <itemIconView id="icon" />
    <group width={428} layout={vertical({ gap: 8 })}>
      <label id="labName" size={26} width={428} />
      <label id="labCount" size={20} textColor={HEADING} />
      <label id="labDesc" size={22} textColor={INK} width={428} lineSpacing={6} />
    </group>
  </group>
);

/** Where a thing can be had. */
const Ways = ({ id, title, list }: { id: string; title: string; list: string }) => (
  <group id={id} width={INNER} layout={vertical({ gap: 12, horizontalAlign: 'center' })}>
    <image source="com_img_xiant_png" width="100%" />
    <label id={title} size={22} textColor={HEADING} />
    <list id={list} useVirtualLayout={false} layout={tile({ horizontalGap: 12, verticalGap: 12 })} />
  </group>
);

/**
 * Sets only the id and the size, so a button's caption has to come from elsewhere.
 */
const Go = ({ id }: { id: string }) => <button id={id} width={220} height={72} />;

/**
 * Three of these with two gaps of 12 fill a Ways row exactly: 3 * 188 + 2 * 12 = 588. A wider cell
 * would drop the grid to two columns. When pressed, only the background fades to 0.7; the label
 * stays solid.
 */
export const WayItemSkin = () => (
  <skin width={188} height={64} states="up down">
    <image source="com_img_row_png" {...ALL} when={{ down: { alpha: 0.7 } }} />
    <label id="labName" size={22} textColor={HEADING} width={176} textAlign="center" {...MIDDLE} />
  </skin>
);

/**
 * The panel has no height of its own. With Thing at its minimum and a Ways block of height h it
 * comes to 88 + 140 + 18 + h + 18 + 72 + 36 = 372 + h.
 */
export const ItemTipsSkin = () => (
  <skin {...ALL}>
    <Sheet shade="bg" title="labTitle">
      <Thing />
      <Ways id="grpWay" title="labWay" list="wayGp" />
      <Go id="confirmBtn" />
    </Sheet>
  </skin>
);

/**
 * The content group has a width but no height, so the panel grows with whatever is put into it,
 * while listBtn keeps its row at 30.
 */
export const ItemsTipSkin = () => (
  <skin {...ALL}>
    <Sheet shade="rt" title="labTitle">
      <label id="labHint" size={22} textColor={HEADING} />
      <list
        id="listBtn"
        height={30}
        layout={horizontal({ gap: 10, verticalAlign: 'middle' })}
        useVirtualLayout={false}
      />
      <group id="content" width={576} />
      <Go id="useBtn" />
    </Sheet>
  </skin>
);

/**
 * Parts are placed by coordinates, without a layout, so the background needs no includeInLayout
 * here. The count is held by its right edge and grows leftwards as it gets longer.
 */
export const ItemsTipsDetailsSkin = () => (
  <skin width={INNER} height={124}>
    <image source="com_img_row_png" {...ALL} />
    <itemIconView id="icon" x={12} y={8} />
    <label id="labName" size={24} x={140} verticalCenter={0} />
    <label id="labCount" size={24} textColor={HEADING} right={28} verticalCenter={0} />
  </skin>
);

/**
 * Uses heroCommonDlgView as its frame instead of Sheet, so it has no closeBtn or backBtn part of
 * its own. The box comes after the dialog to be drawn over it, and shares COLUMN, whose top
 * padding of 88 keeps the content below the upper edge.
 */
export const ItemLackSkin = () => (
  <skin {...ALL}>
    <heroCommonDlgView id="dlg" {...ALL} dlgWidth={WIDTH} />
    <group id="box" width={WIDTH} {...MIDDLE} layout={COLUMN}>
      <Thing />
      <Ways id="gLink" title="labTr7932" list="listLink" />
      <Go id="btn" />
    </group>
  </skin>
);

/**
 * The state picks the parts. type0 has the item, count, amount and price; type2 the same without
 * the price; type1 and type3 have neither count, amount nor price. type4 is like type0 but shows
 * the text txt in place of the item. The parts without "in" belong to all five states.
 */
export const ItemDetailsSkin = () => (
  <skin {...ALL} states="type0 type1 type2 type3 type4">
    <Sheet shade="blackBg" title="tip">
      <Thing in="type0 type1 type2 type3" />
      <label id="txt" in="type4" size={24} textColor={INK} width={540} textAlign="center" lineSpacing={8} />
      <label id="xiangou" size={22} textColor={INK} />
      <label id="shuliang" in="type0 type2 type4" size={22} textColor={HEADING} />
      <Amount in="type0 type2 type4" />
      <costLabelItemRenderer id="price" in="type0 type4" />
      <Ways id="huoqubox" title="tujing" list="ways" />
      <Go id="useBtn" />
    </Sheet>
  </skin>
);

// ---- state treasures -------------------------------------------------------------------------------------------------

export const WareAttributeSkin = () => (
  <skin width={272} height={46}>
    <image source="com_img_inset_png" {...ALL} />
    <label id="labName" size={22} textColor={INK} left={16} verticalCenter={0} />
    <label id="labValue" size={22} textColor="#479000" right={16} verticalCenter={0} />
  </skin>
);

const Heading = ({ id }: { id: string }) => <label id={id} size={24} textColor={HEADING} />;

/**
 * The upper block is placed by coordinates in a fixed height of 236, while the skill row can grow
 * with its description. That row is nearly full: 84 + 366 + 56 plus two gaps of 18 makes 542 of
 * the 556 inside its padding, so widening one part means narrowing another.
 */
export const GuoqiItemTipSkin = () => (
  <skin {...ALL}>
    <Sheet shade="black" title="labName">
      <group width={INNER} height={236}>
        <image source="com_img_row_png" {...ALL} />
        <group id="gq" x={24} y={18} width={200} height={190} />
        <group id="stars" x={260} y={30} height={36} layout={horizontal({ gap: 4, verticalAlign: 'middle' })} />
        <group x={260} y={88} layout={horizontal({ gap: 14, verticalAlign: 'middle' })}>
          <Heading id="labLevelTitle" />
          <label id="labLevel" size={24} textColor={INK} />
        </group>
        <group x={260} y={146} layout={horizontal({ gap: 14, verticalAlign: 'middle' })}>
          <image source="com_img_zdl_png" height={40} />
          <label id="labPower" size={30} textColor={HEADING} />
        </group>
      </group>
      <Heading id="labAttributeTitle" />
      <list
        id="attributes"
        useVirtualLayout={false}
        layout={tile({ horizontalGap: 16, verticalGap: 10, requestedColumnCount: 2 })}
      />
      <Heading id="labSkillTitle" />
      <group
        width={INNER}
        minHeight={124}
        layout={horizontal({ paddingLeft: 16, paddingRight: 16, paddingTop: 16, paddingBottom: 16, gap: 18 })}
      >
        <image source="com_img_row_png" {...ALL} includeInLayout={false} />
        <image id="imgSkill" width={84} height={84} />
        <group width={366} layout={vertical({ gap: 8 })}>
          <group layout={horizontal({ gap: 12, verticalAlign: 'middle' })}>
            <label id="labSkill" size={24} textColor={HEADING} />
            <label id="labStep" size={20} textColor={INK} />
          </group>
          <label id="labSkillDesc" size={22} textColor={INK} width={366} lineSpacing={6} />
        </group>
        <button id="lookBtn" bgStr="com_btn_help_png" width={56} height={56} />
      </group>
    </Sheet>
  </skin>
);

// ---- small pieces ----------------------------------------------------------------------------------------------------

export const CostLabelSkin = () => (
  <skin height={44} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
    <label id="txt1" size={24} textColor={INK} />
    <image id="coinx1" scale={0.4} />
    <label id="txt2" size={26} textColor={HEADING} />
  </skin>
);

/**
 * Both parts fill the square, and gp comes second so that its content lies over the head image.
 */
export const CommHeadItemRendererSkin = () => (
  <skin width={100} height={100}>
    <image id="head" {...ALL} />
    <group id="gp" {...ALL} />
  </skin>
);

/**
 * The arrows come after mainGrp so that the pages don't cover them. Both use one picture, mirrored
 * by scaleX -1 for the left side.
 */
export const RollPageViewSkin = () => (
  <skin {...ALL}>
    <group id="mainGrp" {...ALL} />
    <image id="leftArrow" source="com_img_jiantou_png" scaleX={-1} left={0} verticalCenter={0} touchEnabled />
    <image id="rightArrow" source="com_img_jiantou_png" right={0} verticalCenter={0} touchEnabled />
  </skin>
);
