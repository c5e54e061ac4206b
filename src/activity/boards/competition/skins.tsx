import { Action, ALL, Figure, MIDDLE, NAME, NOTE, ON_DARK, OwnPlace, TEXT } from '../../../../resource/skins/shared';

export const CompetitionMainSkin = () => (
  <skin {...ALL}>
    <group width="100%" height={310}>
      <image source="hd_bg_bipin_jpg" width={652} height={310} />
      <image id="tipsImg" x={16} y={12} />
      <label id="titleLb" {...ON_DARK} size={28} x={22} y={86} />
      <label id="conditionLb" {...ON_DARK} x={22} y={130} />
      <image id="iconImg" width={44} height={44} x={20} y={164} />
      <label id="upAttributeLb" {...ON_DARK} x={72} y={174} />
      <label id="cdLb" {...ON_DARK} size={20} x={22} bottom={16} />
      <Figure id="mcGrp" horizontalCenter={170} bottom={52} />
      <label id="countLb" {...ON_DARK} size={26} horizontalCenter={170} bottom={14} />
      <button id="helpBtn" bgStr="com_btn_help_png" width={64} height={64} right={10} top={10} />
    </group>
    <label id="rankTipsLb" {...NOTE} x={24} y={318} />
    <label id="rewardTipsLb" {...NOTE} x={236} y={318} />
    <label id="otherRewardTipsLb" {...NOTE} right={20} y={318} />
    <group id="itemGrp" width="100%" top={348} bottom={88} />
    <OwnPlace place="myRankLb" height={80} bottom={4}>
      <Action id="jumpBtn" width={190} height={64} right={14} verticalCenter={0} />
    </OwnPlace>
  </skin>
);

export const CompetitionItemRendererSkin = () => (
  <skin width={652} height={118}>
    <image id="bgImg" source="com_img_klss_png" {...ALL} />
    <image id="medalImg" width={44} height={50} x={172} y={6} />
    <label id="btLb" {...NAME} x={20} y={14} />
    <group id="infoGrp" x={20} y={48} width={200} height={66}>
      <label id="nameLb" {...TEXT} width={200} maxLines={1} />
      <label id="countLb" {...TEXT} size={20} y={32} width={200} maxLines={1} />
    </group>
    <label id="jumpLb" {...TEXT} x={20} y={60} touchEnabled />
    <group id="itemGrp" x={232} width={300} height={88} y={16} />
    <group width={88} height={88} right={16} verticalCenter={0}>
      <itemIconView id="rewardIV" {...MIDDLE} />
    </group>
  </skin>
);
