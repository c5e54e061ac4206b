import { horizontal, tile, vertical } from 'skin/jsx-runtime';
import { ALL, Amount, HEADING, INK, LIGHT, MIDDLE, Shade, STROKE, Step, Window } from './shared';

// ---- the window ------------------------------------------------------------------------------------------------------

export const BagViewSkin = () => (
  <skin width={720} height={1280}>
    <Shade id="blackBg" />
    <group left={8} right={8} top={116} bottom={166}>
      <image source="com_img_tab2_png" {...ALL} touchEnabled />
      <label text="行囊" fontFamily="brush" size={38} textColor={LIGHT} {...STROKE} horizontalCenter={0} top={16} />
      <group id="box" left={36} right={36} top={82} bottom={104} />
      <group id="btns" left={30} right={30} height={60} bottom={26} />
      <button id="backBtn" bgStr="com_btn_close_png" right={-4} top={4} />
    </group>
  </skin>
);

/** One of two kinds of things on the same tab: its picture and its name. */
const Kind = () => (
  <group width={200} height={52}>
    <image source="gq_btn_gqfjan_png" {...ALL} />
    <label size={24} stroke={2} {...MIDDLE} />
  </group>
);

export const djListSkin = () => (
  <skin {...ALL} states="type1 type2 type3 type4">
    <group
      id="btnGrp"
      in="type4"
      top={6}
      horizontalCenter={0}
      height={52}
      layout={horizontal({ gap: 16, verticalAlign: 'middle' })}
    >
      <Kind />
      <Kind />
    </group>
    <image id="imgToolLock" in="type4" source="com_img_suo_png" scale={0.6} top={0} horizontalCenter={196} />
    <group
      id="bagList"
      width={608}
      horizontalCenter={0}
      top={-2}
      bottom={0}
      when={{ type2: { bottom: 84 }, type3: { bottom: 84 }, type4: { top: 62, bottom: 84 } }}
    />
    <group
      id="nothing"
      horizontalCenter={0}
      verticalCenter={-30}
      layout={vertical({ gap: 14, horizontalAlign: 'center' })}
    >
      <image source="com_img_kongxiang_png" width={160} height={160} />
      <label id="notxtone" size={24} textColor={INK} />
      <label id="notxttwo" size={24} textColor={HEADING} />
    </group>
    <group
      in="type2 type3 type4"
      bottom={6}
      horizontalCenter={0}
      height={66}
      layout={horizontal({ gap: 28, verticalAlign: 'middle' })}
    >
      <button id="eventBtn" width={200} height={64} />
      <button id="eventBtn2" in="type3" bgStr="com_btn_red_png" skColor="0x7C2A1C" width={200} height={64} />
    </group>
  </skin>
);

export const BagArtifactListItemRendererSkin = () => (
  <skin width={112} height={158}>
    <itemIconView id="icon" horizontalCenter={0} y={0} />
    <label id="zhuanshu" size={18} textColor={HEADING} horizontalCenter={0} y={130} />
  </skin>
);

// ---- boxes -----------------------------------------------------------------------------------------------------------

export const BagBoxsMsgSkin = () => (
  <skin {...ALL} states="type1 type2 type3">
    <heroCommonDlgView id="view" {...ALL} dlgWidth={660} />
    <group id="box" width={640} {...MIDDLE}>
      <label id="bide" size={22} textColor={HEADING} horizontalCenter={0} top={88} />
      <list
        id="listBtn"
        in="type3"
        top={120}
        horizontalCenter={0}
        height={64}
        layout={horizontal({ gap: 10 })}
        useVirtualLayout={false}
      />
      <scroller
        top={130}
        bottom={277}
        width={530}
        horizontalCenter={0}
        when={{ type1: { bottom: 140 }, type3: { top: 192, bottom: 242 } }}
      >
        <list id="list" layout={tile({ horizontalGap: 32, verticalGap: 15 })} />
      </scroller>
      <image
        source="com_img_xiant_png"
        bottom={256}
        left={60}
        right={60}
        when={{ type1: { bottom: 124 }, type3: { bottom: 230 } }}
      />
      <label
        id="shuliang"
        in="type2 type3"
        size={22}
        textColor={INK}
        horizontalCenter={0}
        bottom={208}
        when={{ type3: { bottom: 194 } }}
      />
      <Amount in="type2 type3" bottom={128} />
      <button id="useBtn" width={220} height={72} horizontalCenter={0} bottom={36} />
    </group>
  </skin>
);

export const SelectSQItemIconSkin = () => (
  <skin width={108} height={156} states="up down">
    <itemIconView id="icon" />
    <rect id="sele" width={108} height={108} fillAlpha={0} />
    <label id="zhuanshu" size={18} textColor={HEADING} horizontalCenter={0} y={137} />
  </skin>
);

// ---- selling equipment -----------------------------------------------------------------------------------------------

export const ChoseItemSKin = () => (
  <skin width={180} height={56} states="seleed unseleed">
    <image source="com_img_inset_png" {...ALL} />
    <image source="com_img_gouxuank_png" x={14} width={36} height={36} verticalCenter={0} />
    <image source="com_img_gouxuan_png" x={14} width={36} height={36} verticalCenter={0} in="seleed" />
    <label id="text" size={24} left={64} verticalCenter={0} />
  </skin>
);

const Choices = ({ title, id, y }: { title: string; id: string; y: number }) => (
  <group y={y} width="100%">
    <label id={title} size={24} textColor={HEADING} horizontalCenter={0} />
    <list
      id={id}
      y={42}
      horizontalCenter={0}
      layout={tile({ horizontalGap: 16, verticalGap: 14, requestedColumnCount: 3 })}
      useVirtualLayout={false}
    />
  </group>
);

/** A window that also has a way back. */
const Returning = ({ shade, height, children }: { shade: string; height: number; children?: unknown }) => (
  <Window shade={shade} title="tipTxt" height={height}>
    {children as never}
    <button id="backBtn" bgStr="com_btn_fanhui_png" right={-10} bottom={-34} />
  </Window>
);

export const BagEquipOutSkin = () => (
  <skin {...ALL}>
    <Returning shade="balck" height={620}>
      <Choices title="xzpz" id="pzList" y={96} />
      <Choices title="xzxj" id="xjList" y={296} />
      <button id="eventBtn" width={220} height={72} horizontalCenter={0} bottom={36} />
    </Returning>
  </skin>
);

export const EquipOutYLSkin = () => (
  <skin {...ALL}>
    <Returning shade="black" height={820}>
      <group id="scro" left={36} right={36} top={92} bottom={194} />
      <group bottom={134} horizontalCenter={0} height={44} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
        <image id="geiIcon" width={40} height={40} />
        <label id="text" size={24} textColor={INK} />
      </group>
      <button
        id="qxBtn"
        bgStr="com_btn_green_png"
        skColor="0x547A36"
        width={200}
        height={68}
        horizontalCenter={-130}
        bottom={40}
      />
      <button id="qdBtn" width={200} height={68} horizontalCenter={130} bottom={40} />
    </Returning>
  </skin>
);

export const BagEquipSoldSkin = () => (
  <skin {...ALL}>
    <heroCommonDlgView id="dlg" {...ALL} dlgWidth={620} dlgHeight={560} />
    <group width={560} height={560} {...MIDDLE}>
      <itemIconView id="itemicon" x={20} y={92} />
      <label id="itemName" size={26} x={150} y={100} />
      <label id="intro" size={22} textColor={INK} x={150} y={140} width={390} />
      <group y={236} horizontalCenter={0} layout={horizontal({ gap: 10, verticalAlign: 'middle' })}>
        <label id="shuliang" size={22} textColor={INK} />
        <label id="num" size={28} textColor={HEADING} />
      </group>
      <group y={290} horizontalCenter={0} height={60} layout={horizontal({ gap: 18, verticalAlign: 'middle' })}>
        <Step id="jian" label="-" />
        <horizontalSlider id="slider" width={320} />
        <Step id="jia" label="+" />
      </group>
      <group y={376} horizontalCenter={0} height={40} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
        <image id="costicon" width={38} height={38} />
        <label id="costnum" size={26} textColor="#479000" />
      </group>
      <button id="useBtn" width={220} height={72} horizontalCenter={0} bottom={36} />
    </group>
  </skin>
);
