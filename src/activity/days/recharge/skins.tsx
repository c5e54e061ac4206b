import { Action, ALL, Banner, Card, Heading, NAME, TEXT } from '../../../../resource/skins/shared';

export const ContinuityRechargeMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="needLb" time="cdLb" />
    <Card width="100%" height={250} y={244}>
      <label id="rechargeLb" {...NAME} x={24} y={20} />
      <label id="processLb" {...TEXT} right={24} y={22} />
      <commonProcessBar id="cbar" x={44} width={540} y={146} clOffsetV={4} />
    </Card>
    <Card width="100%" height={264} y={506}>
      <Heading text="最终奖励" y={20} />
      <group id="itemGrp" width={420} height={92} horizontalCenter={0} y={70} />
      <Action id="getBtn" horizontalCenter={0} bottom={20} />
    </Card>
  </skin>
);
