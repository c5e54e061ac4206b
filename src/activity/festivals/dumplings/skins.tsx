import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, NAME, NO_TOUCH, NOTE, TEXT } from '../../../../resource/skins/shared';

const CELL = { width: 120, height: 118 };

export const ZongziMakeMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="imgBg" slogan="tipsLb" time="cdLb" help="helpBtn" />
    <Card width="100%" height={262} y={236}>
      <group id="itemGrp1" x={16} width={620} height={118} y={6} />
      <group id="itemGrp2" x={16} width={620} height={118} y={132} />
    </Card>
    <Card width="100%" height={162} y={504}>
      <group x={24} y={6} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
        <label id="makeCountTipLb" {...NOTE} />
        <label id="countLb" {...NAME} />
      </group>
      <commonProcessBar id="bar" x={30} width={560} y={98} clOffsetV={4} />
    </Card>
    <group horizontalCenter={0} y={670} height={34} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
      <label id="expendTipsLb" {...TEXT} />
      <image id="expendImg1" width={40} height={40} />
      <label id="expendLb1" {...TEXT} />
      <image id="expendImg2" width={40} height={40} />
      <label id="expendLb2" {...TEXT} />
    </group>
    <Action id="oneBtn" paint="green" horizontalCenter={-132} y={706} />
    <Action id="tenBtn" horizontalCenter={132} y={706} />
  </skin>
);

export const ZongziMakeItemRendererSkin = () => (
  <skin {...CELL}>
    <group id="itemGrp" {...ALL}>
      <image id="effectImg" source="hd_img_dayon_png" {...ALL} {...NO_TOUCH} />
      <image source="yzjq_img_pan_png" width={112} height={54} horizontalCenter={0} y={30} />
      <group id="effectGrp" width={112} height={60} x={4} y={38} {...NO_TOUCH} />
      <image id="iconImg" width={76} height={76} horizontalCenter={0} y={9} />
      <image id="iconEffectImg" width={76} height={76} horizontalCenter={0} y={9} {...NO_TOUCH} />
      <label id="tipsLb" {...NOTE} horizontalCenter={0} bottom={12} />
      <group id="touchGrp" {...ALL} />
    </group>
  </skin>
);
