import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, BAD, Banner, Card, NAME, NOTE, TEXT } from '../../../../resource/skins/shared';

export const CorpsMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="cdLb" help="helpBtn" />
    <Card width="100%" y={238} height={112}>
      <image id="kuangImg" width={88} height={88} x={16} verticalCenter={0} />
      <image id="IconImg" width={80} height={80} x={20} verticalCenter={0} />
      <label id="legionNameLb" {...NAME} x={122} y={24} maxWidth={330} maxLines={1} />
      <label id="processLb" {...TEXT} x={122} y={62} />
      <Action id="challengeBtn" width={160} height={64} right={18} verticalCenter={0} />
    </Card>
    <group id="missionGrp" width="100%" top={360} bottom={30} />
  </skin>
);

export const CorpsItemSkin = () => (
  <skin width={652} height={156}>
    <Card {...ALL} />
    <group id="missionGrp" {...ALL} touchThrough>
      <label id="missionLb" {...NAME} x={22} y={14} width={430} maxLines={1} />
      <group id="itemGrp" x={22} y={50} width={430} height={98} />
      <label id="processLb" {...NOTE} textAlign="center" width={160} right={18} verticalCenter={-42} />
      <Action id="goBtn" width={160} height={64} right={18} verticalCenter={14} />
    </group>
    <group id="afterActGrp" {...ALL} touchThrough>
      <group x={22} verticalCenter={0} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
        <label id="Lb1" {...TEXT} />
        <label id="taskBL" {...NAME} size={34} textColor={BAD} />
        <label id="Lb2" {...TEXT} />
      </group>
      <group id="rewardGrp" x={300} width={340} height={90} verticalCenter={0} />
    </group>
  </skin>
);
