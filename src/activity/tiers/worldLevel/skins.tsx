import { horizontal } from 'skin/jsx-runtime';
import {
  Action,
  ALL,
  Banner,
  Card,
  Dialog,
  NAME,
  NO_TOUCH,
  NOTE,
  ON_DARK,
  TEXT,
} from '../../../../resource/skins/shared';

export const Act10126Skin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="labStr" help="btnHelp" />
    <label id="labLv" {...ON_DARK} x={28} y={152} />
    <label id="labExp" {...ON_DARK} x={28} y={188} />
    <label id="btnLv" {...ON_DARK} x={230} y={152} touchEnabled />
    <Card width="100%" y={240} height={96}>
      <label id="labHelp" {...TEXT} x={22} width={430} verticalCenter={0} />
      <Action id="btnReward" label="礼包预览" paint="green" width={160} height={64} right={18} verticalCenter={0} />
    </Card>
    <group width="100%" y={348} height={300} layout={horizontal({ gap: 14, horizontalAlign: 'center' })}>
      {[0, 1, 2].map(index => (
        <act10126ItemRenderer id={`item${index}`} />
      ))}
    </group>
    <Card width="100%" y={660} height={104}>
      <label id="labStr1" {...TEXT} x={22} y={16} />
      <label id="btnHl" {...NAME} right={22} y={14} touchEnabled />
      <progressBar id="bar" width={600} height={28} horizontalCenter={0} bottom={16} labelSize={18} />
    </Card>
  </skin>
);

export const Act10126ItemSkin = () => (
  <skin width={204} height={300}>
    <Card {...ALL} />
    <label id="labNum" {...NAME} size={22} horizontalCenter={0} y={24} />
    <group horizontalCenter={0} y={74} width={88} height={88}>
      <itemIconView id="itemShow" horizontalCenter={0} verticalCenter={0} />
    </group>
    <Action id="btnClick" width={164} height={64} horizontalCenter={0} bottom={28} />
    <image id="red" source="com_img_hongdian_png" right={14} bottom={76} {...NO_TOUCH} />
    <image id="imgGet" source="com_font_ylq_png" horizontalCenter={0} bottom={34} />
  </skin>
);

export const Act10126RewardMainSkin = () => (
  <skin {...ALL}>
    <Dialog height={960} tabs="btgp">
      <group id="ctgp" left={24} right={24} top={92} bottom={110} />
    </Dialog>
  </skin>
);

export const Act10126RewardSkin = () => (
  <skin {...ALL}>
    <group width="100%" height={48}>
      <image source="com_img_inset_png" {...ALL} />
      <label id="labStr" {...NOTE} x={22} verticalCenter={0} />
      {[1, 2, 3].map(index => (
        <label id={`labStr${index}`} {...NOTE} horizontalCenter={-70 + index * 106} verticalCenter={0} />
      ))}
    </group>
    <group id="listGrp" width="100%" top={56} bottom={0} />
  </skin>
);

export const Act10126RewardItemSkin = () => (
  <skin width={612} height={124}>
    <Card {...ALL} />
    <label id="labRank" {...NAME} x={22} verticalCenter={0} />
    <group id="list" x={290} width={318} height={98} verticalCenter={0} />
  </skin>
);
