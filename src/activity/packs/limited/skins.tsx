import {
  Action,
  ALL,
  MIDDLE,
  NO_TOUCH,
  NOTE,
  ON_DARK,
  Plate,
  Shade,
  Sheet,
  Showcase,
  TEXT,
  TITLE,
} from '../../../../resource/skins/shared';

/** Size of a page. The arrows are beside it. */
const PAGE = { width: 640, height: 830 } as const;

export const SpecialLimitSkin = () => (
  <skin {...ALL}>
    <Shade id="blackbg" />
    <group {...PAGE} height={870} {...MIDDLE} touchThrough>
      <group id="listBox" {...PAGE} />
      <group id="pointList" height={20} horizontalCenter={0} bottom={0} />
    </group>
  </skin>
);

export const SpeciaLImitItemSkin = () => (
  <skin {...PAGE}>
    <group width={600} height={810} {...MIDDLE}>
      <Sheet />
      <label id="title" {...TITLE} horizontalCenter={0} top={22} maxWidth={400} maxLines={1} />
      <button id="closeBtn" bgStr="com_btn_close_png" right={-2} top={5} />
      <group width={560} height={280} horizontalCenter={0} y={94}>
        <image source="hd_banner_10058_embers_rays_goldchest_png" width={560} height={280} />
        <label id="dec" {...ON_DARK} size={26} lineSpacing={10} x={24} y={30} width={260} {...NO_TOUCH} />
        <Plate words="time" x={18} bottom={18} />
      </group>
      <label id="giftdec" {...TEXT} size={24} width={540} textAlign="center" horizontalCenter={0} y={390} />
      <Showcase things="list" width={560} y={422} />
      <label id="money" {...NOTE} horizontalCenter={0} bottom={118} />
      <Action id="buyBtn" width={260} height={80} horizontalCenter={0} bottom={32} />
    </group>
  </skin>
);
