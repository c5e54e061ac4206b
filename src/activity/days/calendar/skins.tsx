import {
  Action,
  ALL,
  Banner,
  Card,
  DayRoad,
  Dialog,
  NAME,
  NO_TOUCH,
  NOTE,
  TEXT,
} from '../../../../resource/skins/shared';

export const Act10102MainSkinSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="time" help="tipBtn" />
    <DayRoad days="items" y={244} count={7} day={(_, place) => <act10102ItemView {...place} />} />
    <Card width="100%" height={150} y={592}>
      <label id="times" {...NAME} x={24} y={16} />
      <group id="reList" x={20} y={54} width={412} height={88} />
      <Action id="getBtn" width={190} height={68} right={20} verticalCenter={0} />
    </Card>
  </skin>
);

export const Act10102itemSkin = () => (
  <skin width={124} height={132}>
    <image source="com_img_row_png" {...ALL} />
    <group id="box" {...ALL} {...NO_TOUCH}>
      <image id="bg1" source="zqqd_img_lh1_png" width={84} height={84} horizontalCenter={0} y={8} />
      <image id="bg2" source="zqqd_img_zip1_png" width={112} height={34} horizontalCenter={0} bottom={6} />
      <label id="day" {...NOTE} horizontalCenter={0} bottom={11} />
    </group>
    <group id="effect" width={108} height={108} horizontalCenter={0} y={-4} {...NO_TOUCH} />
    <image id="lock" source="com_img_suo_png" width={34} height={40} right={6} top={6} {...NO_TOUCH} />
    <image id="red" source="com_img_hongdian_png" right={-4} top={-4} {...NO_TOUCH} />
  </skin>
);

export const Act10102MsSkinSkin = () => (
  <skin {...ALL}>
    <Dialog id="view" height={820}>
      {[1, 2, 3].map((index, place) => (
        <Card x={24} y={96 + place * 158} width={612} height={148}>
          <label id={`tab${index}`} {...NOTE} x={20} y={14} />
          <label id={`desc${index}`} {...TEXT} x={76} y={13} width={340} />
          <group id={`re${index}`} x={18} y={50} width={390} height={88} />
          <label id={`jd${index}`} {...NOTE} width={170} textAlign="center" right={18} y={20} />
          <Action id={`btn${index}`} width={170} height={64} right={18} y={58} />
        </Card>
      ))}
      <Card x={24} y={576} width={612} height={200}>
        <label id="tip" {...NAME} horizontalCenter={0} y={16} />
        <group id="re4" x={18} y={72} width={390} height={88} />
        <label id="costTip" {...NOTE} width={190} textAlign="center" right={8} y={62} />
        <Action id="btn4" width={170} height={64} right={18} y={100} />
      </Card>
    </Dialog>
  </skin>
);
