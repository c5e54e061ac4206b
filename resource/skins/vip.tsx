import { horizontal } from 'skin/jsx-runtime';
import { ALL, BAD, HEADING, INK, LIGHT, MIDDLE, STROKE, Window } from './shared';

const WIDTH = 632;

export const VipMainSkin = () => (
  <skin {...ALL}>
    <group left={8} right={8} top={116} bottom={166}>
      <image source="com_img_tab2_png" {...ALL} touchEnabled />
      <label text="贵族" fontFamily="brush" size={38} textColor={LIGHT} {...STROKE} horizontalCenter={0} top={16} />
      <button id="backBtn" bgStr="com_btn_close_png" right={-4} top={4} />
    </group>
    <group id="adaptGrp" width={WIDTH} height={900} horizontalCenter={0} y={196}>
      <group id="moveGrp" width={WIDTH} height={404} />
      <group id="pointGrp" width={132} height={22} horizontalCenter={0} y={414} />
      <button
        id="giftBtn"
        label="礼包"
        bgStr="com_btn_red_png"
        skColor="0x7C2A1C"
        width={132}
        height={60}
        right={8}
        y={802}
      />
      <group id="missionRt" width={WIDTH} height={40} y={444}>
        <image source="com_img_xiant_png" width={220} left={20} verticalCenter={0} />
        <image source="com_img_xiant_png" width={220} right={20} verticalCenter={0} />
        <label text="晋升任务" size={26} textColor={HEADING} {...MIDDLE} />
      </group>
      <group id="missionGrp" width={WIDTH} height={294} y={490} />
      <group id="getGrp" width={220} height={72} horizontalCenter={0} y={796}>
        <button id="getBtn" {...ALL} touchEnabled={false} />
      </group>
      <group id="bestGrp" width={WIDTH} height={340} y={490} visible={false}>
        <image source="com_img_row_png" {...ALL} />
        <image source="item_crown_png" width={120} height={120} horizontalCenter={0} y={60} />
        <label text="已是最高贵族" fontFamily="brush" size={44} textColor={HEADING} horizontalCenter={0} y={206} />
      </group>
    </group>
    <group id="effectGrp" {...ALL} touchEnabled={false} touchChildren={false} visible={false}>
      <image id="flyImg" source="item_crown_png" width={90} height={90} horizontalCenter={0} y={990} visible={false} />
    </group>
  </skin>
);

const Emblem = ({ id, level, alpha = 1 }: { id: string; level: string; alpha?: number }) => (
  <group id={id} alpha={alpha} x={96} y={104} width={160} height={160} anchorOffsetX={80} anchorOffsetY={80}>
    <image source="item_vip_png" width={132} height={132} horizontalCenter={0} y={0} />
    <bitmapLabel id={level} font="com_font_guizu_fnt" scale={1.5} horizontalCenter={0} y={98} />
  </group>
);

export const VipMoveItemSkin = () => (
  <skin width={WIDTH} height={404}>
    <image source="gz_img_kapian_png" left={6} right={6} height="100%" />
    <Emblem id="vipGrp0" level="fvipImg0" alpha={0} />
    <Emblem id="vipGrp" level="fvipImg" />
    <group id="effectGrp" x={96} y={104} scale={1.5} touchEnabled={false} />
    <group id="containGrp" {...ALL}>
      <group id="attrGrp" x={204} y={22} width={396} height={262} />
      <image source="com_img_xiant_png" left={30} right={30} y={294} />
      <label id="attrLb1" size={22} lineSpacing={8} textColor={INK} x={56} y={310} />
      <label id="attrLb2" size={22} lineSpacing={8} textColor={INK} x={340} y={310} />
    </group>
    <image id="effectImg" source="com_img_row_png" left={6} right={6} height="100%" alpha={0} touchEnabled={false} />
  </skin>
);

export const VipAttrLbItemSkin = () => (
  <skin width={396} height={34}>
    <group id="attrGrp" {...ALL}>
      <image source="com_img_inset_png" {...ALL} />
      <label id="attrLb" size={22} textColor={INK} left={14} verticalCenter={0} />
      <image id="newTarget" source="com_btn_red_png" width={42} height={30} right={2} verticalCenter={0} />
      <label id="newLb" size={18} textColor={LIGHT} right={14} verticalCenter={-1} />
    </group>
  </skin>
);

const DOT = { x: 10, y: 10, width: 20, height: 20, anchorOffsetX: 10, anchorOffsetY: 10 } as const;

export const VipPointitemSkin = () => (
  <skin width={20} height={20}>
    <image id="bgImg" source="gz_img_dian_png" {...DOT} />
    <image id="fullImg" source="gz_img_dian2_png" {...DOT} alpha={0} />
  </skin>
);

export const VipMissionItemSkin = () => (
  <skin width={WIDTH} height={96}>
    <image source="com_img_row_png" {...ALL} />
    <itemIconView id="itemIV" x={20} verticalCenter={0} />
    <label id="missionLb" size={22} textColor={INK} x={104} width={370} verticalCenter={0} lineSpacing={6} />
    <button
      id="goBtn"
      bgStr="com_btn_green_png"
      skColor="0x547A36"
      width={126}
      height={60}
      right={16}
      verticalCenter={0}
    />
    <button id="getBtn" width={126} height={60} right={16} verticalCenter={0} />
    <image id="finishLb" source="com_font_ylq_png" right={16} verticalCenter={0} />
  </skin>
);

// ---- gift packs ------------------------------------------------------------------------------------------------------

export const GiftForVipSkin = () => (
  <skin {...ALL}>
    <Window shade="blackBg" height={940}>
      <label text="贵族礼包" fontFamily="brush" size={34} textColor={LIGHT} {...STROKE} horizontalCenter={0} top={19} />
      <group id="list" x={24} y={96} width={612} height={800} />
    </Window>
  </skin>
);

export const GiftForVipItemSkin = () => (
  <skin width={612} height={176}>
    <image source="com_img_row_png" {...ALL} />
    <image id="title" x={14} y={8} />
    <list id="contents" x={22} y={62} layout={horizontal({ gap: 12 })} useVirtualLayout={false} />
    <group id="yjbox" right={22} y={12} height={30} layout={horizontal({ gap: 4, verticalAlign: 'middle' })}>
      <label id="yj" size={20} textColor={INK} />
      <image id="costicon" width={28} height={28} />
      <label id="jg" size={20} textColor={INK} />
    </group>
    <group id="btn" width={156} height={114} right={18} y={44}>
      <costLabelItemRenderer id="costlable" horizontalCenter={0} y={0} />
      <image source="com_btn_yellow_png" width={156} height={64} y={48} />
      <label id="txt1" size={24} textColor={LIGHT} {...STROKE} horizontalCenter={0} y={64} />
    </group>
    <image id="red" source="com_img_hongdian_png" right={12} y={88} />
    <image id="ygm" source="yjdq_fonts_ygm_png" right={24} y={70} />
    <label id="lock" size={22} textColor={BAD} right={26} y={92} />
  </skin>
);
