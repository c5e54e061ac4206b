import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, DayCell, NAME, NOTE, Plate, TEXT } from '../../../../resource/skins/shared';

export const OpenRechargeMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="bgImg" slogan="conditionLb" time="cdLb" help="helpBtn" />
    <Plate words="previewLb" size={22} id="previewBtn" width={150} height={64} right={12} y={160} />
    <group horizontalCenter={0} y={240} height={116} layout={horizontal({ gap: 4 })}>
      {[1, 2, 3, 4, 5, 6, 7].map(day => (
        <openRechargeItemView id={`dayItem${day}`} />
      ))}
    </group>
    <Card width="100%" height={190} y={366}>
      <group id="rewardGrp" x={20} width={400} height={126} verticalCenter={0} />
      <label id="lockLb" {...TEXT} right={34} verticalCenter={0} />
      <label id="rechargeLb" {...NOTE} width={200} textAlign="center" right={16} y={36} />
      <Action id="buyBtn" width={190} height={68} right={20} y={84} />
    </Card>
    <Card width="100%" height={190} y={566}>
      <label id="progressLb" {...NAME} x={24} y={20} />
      <group id="itemGrp" x={20} width={400} height={92} y={72} />
      <Action id="getBtn" width={190} height={68} right={20} y={84} />
    </Card>
  </skin>
);

export const OpenRechargeItemSkin = () => (
  <skin width={88} height={112}>
    <DayCell {...ALL} width={88} height={112} chosen="bgImg" got="okImg" ahead="lockImg" red="redImg">
      <label id="dayLb" {...NOTE} horizontalCenter={0} y={12} />
      <Plate words="tipsLb" id="tipsGrp" horizontalCenter={0} bottom={12} width={64} height={30} />
      <group id="touchGrp" {...ALL} />
    </DayCell>
  </skin>
);
