import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, NAME, NO_TOUCH, NOTE, ON_DARK, Plate, TEXT, Window } from '../../../../resource/skins/shared';

/** Banner of an edition with its remaining time. */
const Head = ({ picture }: { picture: string }) => [
  <image id={picture} width={652} height={230} horizontalCenter={0} y={92} />,
  <Plate words="time" x={46} y={262} />,
];

export const VoroVedovoMsViewSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" title="slogan" width={700} height={760}>
      <Head picture="actBgImg" />
      <group id="iconbtn" width={116} height={120} x={310} y={126}>
        <image id="btnbg" width={90} height={90} horizontalCenter={0} />
        <group id="effc" width={90} height={90} horizontalCenter={0} {...NO_TOUCH} />
        <label id="giftName" {...ON_DARK} horizontalCenter={0} bottom={0} />
        <image id="red" source="com_img_hongdian_png" right={10} y={0} {...NO_TOUCH} />
      </group>
      <group id="listBox" left={34} right={34} y={340} height={370} />
      <image id="leftRed" source="com_img_hongdian_png" x={16} y={488} {...NO_TOUCH} />
      <image id="rightRed" source="com_img_hongdian_png" right={16} y={488} {...NO_TOUCH} />
    </Window>
  </skin>
);

export const IkkRazaduMsItemSkinSkin = () => (
  <skin width={206} height={370}>
    <image id="itemBgImg" source="com_img_row_png" {...ALL} />
    <image id="title" width={72} height={72} horizontalCenter={0} y={12} />
    <label id="desc" {...NAME} size={22} textAlign="center" width={180} height={56} horizontalCenter={0} y={92} />
    <label id="jd" {...NOTE} horizontalCenter={0} y={152} />
    <group id="reward" width={88} height={88} horizontalCenter={0} y={184} />
    <Action id="eventBtn" width={164} height={64} horizontalCenter={0} bottom={22} />
    <image id="got" source="com_font_ylq_png" horizontalCenter={0} bottom={24} />
    <label id="tip" text="首充豪礼" {...NOTE} horizontalCenter={0} bottom={2} touchEnabled />
  </skin>
);

export const VorovedovoGiftSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" title="slogan" width={700} height={1010}>
      <Head picture="bgImg" />
      <group id="taskList" left={24} right={24} top={334} bottom={36} />
    </Window>
  </skin>
);

export const VorovedovoGiftItemSkin = () => (
  <skin width={652} height={172}>
    <image id="itmeBgImg" source="com_img_row_png" {...ALL} />
    <image id="tile" width={72} height={72} x={18} y={50} />
    <label id="title" {...NAME} x={108} y={16} width={350} maxLines={1} />
    <group id="reList" x={108} y={60} width={350} height={92} />
    <group id="costlab" right={18} y={18} width={160} height={36}>
      <group horizontalCenter={0} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
        <image id="costImg" width={34} height={34} />
        <label id="costNum" {...NAME} />
      </group>
    </group>
    <label id="txt2" {...TEXT} size={20} textAlign="center" width={170} right={13} y={22} />
    <Action id="eventBtn" width={160} height={64} right={18} y={60} />
    <image id="soldOut" source="yjdq_fonts_ygm_png" right={36} y={56} />
    <label id="txt1" {...NOTE} textAlign="center" width={160} right={18} bottom={14} />
  </skin>
);
