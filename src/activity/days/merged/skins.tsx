import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, DayCell, NAME, NOTE, Plate } from '../../../../resource/skins/shared';

export const MergeChargeViewSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="tip" time="tips" help="helpBtn" />
    <scroller width="100%" height={118} y={240} scrollPolicyV="off">
      <list id="btnList" layout={horizontal({ gap: 5 })} useVirtualLayout={false} />
    </scroller>
    <Card width="100%" height={190} y={366}>
      <group id="awardList" x={20} width={414} height={98} verticalCenter={0} />
      <label id="tipCharge" {...NOTE} width={200} textAlign="center" right={16} y={30} />
      <Action id="goBtn" width={190} height={68} right={20} y={92} />
      <Action id="buyBtn" width={190} height={68} right={20} y={92} />
    </Card>
    <Card width="100%" height={190} y={566}>
      <label id="tipPro" {...NAME} x={24} y={20} />
      <group id="allAwardList" x={20} y={76} width={414} height={88} />
      <Action id="getBtn" width={190} height={68} right={20} y={92} />
    </Card>
  </skin>
);

export const MergeChargeBtnItemRendererSkin = () => (
  <skin width={88} height={112} states="up down">
    <DayCell {...ALL} width={88} height={112} got="ok" ahead="lock" red="red">
      <image source="hd_img_dayon_png" {...ALL} in="down" />
      <label id="dayLb" {...NOTE} horizontalCenter={0} y={12} />
      <Plate words="tips" id="tipsGrp" horizontalCenter={0} bottom={12} width={64} height={30} />
    </DayCell>
  </skin>
);
