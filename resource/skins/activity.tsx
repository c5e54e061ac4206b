import { ALL, HEADING, INK, LIGHT, MIDDLE, STROKE } from './shared';

// ---- the window that activities share ----------------------------------------------------------------------------------

const WINDOW = { width: 700, height: 1120 } as const;

const Out = ({ id, ...place }: { id: string; [more: string]: unknown }) => (
  <image id={id} source="com_img_hongdian_png" bottom={118} visible={false} touchEnabled={false} {...place} />
);

export const ActivityOneSkin = () => (
  <skin {...ALL}>
    <heroCommonDlgView id="dlg" {...ALL} dlgWidth={WINDOW.width} dlgHeight={WINDOW.height} />
    <group {...WINDOW} {...MIDDLE}>
      <group id="actBox" left={24} right={24} top={88} bottom={168} />
      <image source="com_img_inset_png" left={24} right={24} height={136} bottom={24} />
      <group id="actListGrp" x={58} width={584} height={124} bottom={30} />
      <Out id="leftRedImg" left={30} />
      <Out id="rightRedImg" right={30} />
    </group>
  </skin>
);

export const ActivityBtnItemSkin = () => (
  <skin width={112} height={124} states="up down">
    <image source="com_tab_xzl_png" {...ALL} in="down" />
    <image id="itemHead" width={84} height={84} horizontalCenter={0} y={6} />
    <label id="itemName" size={20} textColor={LIGHT} {...STROKE} horizontalCenter={0} bottom={8} multiline={false} />
    <image id="red" source="com_img_hongdian_png" right={2} top={0} visible={false} />
    <rect id="selectBtn" {...ALL} fillAlpha={0} touchEnabled />
  </skin>
);

// ---- rebates -----------------------------------------------------------------------------------------------------------

/** A picture of what it is about, how long it lasts, and the tiers. */
const Rebate = ({ slogan }: { slogan: number }) => (
  <skin {...ALL}>
    <image id="banner" width="100%" height={230} />
    <rect left={5} right={5} height={46} y={179} fillColor={0} fillAlpha={0.45} touchEnabled={false} />
    <label id="lcLb" size={slogan} textColor={LIGHT} {...STROKE} x={20} y={190} width={400} />
    <label id="cdLb" size={20} textColor={LIGHT} right={20} y={192} />
    <button id="helpBtn" bgStr="com_btn_help_png" width={52} height={52} right={10} top={10} />
    <group id="itemGroup" width="100%" top={240} bottom={18} />
  </skin>
);

export const RebateMainSkin = () => <Rebate slogan={24} />;
export const Rebate2MainSkin = () => <Rebate slogan={24} />;
export const Rebate10096ViewSkin = () => <Rebate slogan={20} />;

/** An amount, what it brings, and how far the player is. */
const Tier = ({ ground, height, icons }: { ground: string; height: number; icons: number }) => (
  <skin width={652} height={height}>
    <image source={ground} {...ALL} />
    <label id="missionLb" size={24} textColor={HEADING} x={24} y={16} />
    <group id="rewardGroup" x={20} y={50} width={430} height={icons} />
    <label id="processLb" size={20} textColor={INK} textAlign="center" right={20} width={164} y={34} />
    <button id="goBtn" right={22} width={160} height={68} bottom={20} />
    <image id="getImg" source="com_img_yilingqu_png" right={46} bottom={14} />
  </skin>
);

export const RebateItemRendererSkin = () => <Tier ground="com_img_row_png" height={154} icons={88} />;
export const Rebate2ItemRendererSkin = () => <Tier ground="com_img_row_png" height={164} icons={98} />;
