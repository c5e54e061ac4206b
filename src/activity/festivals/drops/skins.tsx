import { Action, ALL, Banner, Card, NAME, Price, Showcase, TEXT } from '../../../../resource/skins/shared';

export const ActivityDropMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="cdLb" />
    <Card width="100%" top={240} height={152}>
      <group id="descGrp" left={24} right={24} top={22} bottom={8} />
    </Card>
    <Card width="100%" top={404} height={346}>
      <label id="Lb1" {...NAME} x={24} y={20} />
      <Price image="moneyImg" count="moneyLb" right={24} y={14} />
      <Showcase width={640} height={196} y={46}>
        <group id="itemGrp" width={600} height={90} horizontalCenter={0} y={38} />
      </Showcase>
      <Action id="shopBtn" label="兑换商店" paint="green" horizontalCenter={-150} bottom={20} />
      <Action id="goBtn" horizontalCenter={150} bottom={20} />
    </Card>
  </skin>
);

export const ActivityDropItemSkin = () => (
  <skin width={600}>
    <label id="desc" {...TEXT} width={600} />
  </skin>
);
