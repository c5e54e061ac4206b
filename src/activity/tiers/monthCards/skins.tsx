import { Action, ALL, Banner, GOOD, NAME, ON_DARK, TEXT } from '../../../../resource/skins/shared';

export const MonthCardSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" help="helpBtn" />
    <group id="itemGrp" width="100%" top={240} bottom={10} />
  </skin>
);

export const MonthCardItemSkin = () => (
  <skin width={315} height={536}>
    <image id="bg" {...ALL} />
    <label id="nameLabel" {...ON_DARK} size={28} horizontalCenter={0} y={20} />
    <group horizontalCenter={0} y={154} width={275} height={222}>
      <image id="box" {...ALL} />
      <label id="staticLabel" {...TEXT} x={20} y={20} />
      <label id="moneyLabel" {...NAME} right={20} y={18} />
      <label id="describLabel" {...TEXT} x={20} y={62} />
      <label id="describLabel1" {...TEXT} x={20} y={100} width={235} />
      <group id="tipGrp" x={20} y={170} width={235} height={36}>
        <label text="累计充值" {...TEXT} />
        <label id="cumulativeLabel" {...NAME} right={0} y={-2} />
      </group>
      <label id="activeLb" {...NAME} textColor={GOOD} horizontalCenter={0} y={170} />
    </group>
    <label id="cdLabel" {...ON_DARK} horizontalCenter={0} y={394} />
    <Action id="btn" horizontalCenter={0} bottom={36} />
  </skin>
);
