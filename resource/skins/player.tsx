import { horizontal, vertical } from 'skin/jsx-runtime';
import { ALL, Field, GOOD, HEADING, INK, LIGHT, MIDDLE } from './shared';

const GOLD = '#FFE39A';
const STROKE = { stroke: 2, strokeColor: '#5A2A12' } as const;

/** A picture that grows and shrinks around its middle. */
const Centred = ({ id, source, w, h, y }: { id: string; source: string; w: number; h: number; y: number }) => (
  <image id={id} source={source} width={w} height={h} x={360} y={y} anchorOffsetX={w / 2} anchorOffsetY={h / 2} />
);

/** Rings that spread from behind the level. */
const Rings = () =>
  [1, 2, 3, 4, 5].map(number => (
    <Centred id={`imgFengMan001_${number}`} source="sj_img_quan_png" w={460} h={460} y={400} />
  ));

export const AvatarLevelUpViewSkin = () => (
  <skin {...ALL}>
    <rect {...ALL} fillColor={0} fillAlpha={0.72} touchEnabled />
    <group width={720} height={1000} horizontalCenter={0} verticalCenter={0} touchChildren={false}>
      <Rings />
      <Centred id="imgDiTu" source="sj_img_ditu_png" w={720} h={560} y={400} />
      <Centred id="imgHongBu" source="sj_img_hongbu_png" w={640} h={150} y={430} />
      <Centred id="imgYSZ" source="sj_img_shengji_png" w={420} h={150} y={270} />
      <Centred id="imgYSZ0" source="sj_img_shengji_png" w={420} h={150} y={270} />
      <bitmapLabel id="bitmapLabel" font="sj_font_dengji_fnt" x={360} y={426} />
      <group id="groupOther" width={720} height={480} x={360} y={520} anchorOffsetX={360}>
        <label id="labelLevelUpReward" size={26} textColor={GOLD} {...STROKE} horizontalCenter={0} y={8} />
        <list id="listReward" y={56} horizontalCenter={0} height={140} layout={horizontal({ gap: 18 })} />
        <image id="titleBg" source="com_img_tishi_png" width={420} height={44} horizontalCenter={0} y={216} />
        <label id="labelFunc" size={26} textColor={GOLD} {...STROKE} horizontalCenter={0} y={223} />
        <image id="imgShow" width={92} height={92} horizontalCenter={0} y={274} />
        <label id="labelFuncIntr" size={24} textColor={LIGHT} {...STROKE} horizontalCenter={0} y={374} />
        <label id="labelTipLevel" size={22} textColor="#9BE05A" {...STROKE} horizontalCenter={0} y={410} />
        <label id="labelTip" size={22} textColor={LIGHT} horizontalCenter={0} y={454} />
      </group>
    </group>
  </skin>
);

// ---- the player's own page -------------------------------------------------------------------------------------------

export const AvatarSetSkin = () => (
  <skin {...ALL}>
    <heroCommonDlgView id="bg" {...ALL} dlgWidth={680} dlgHeight={1010} />
    <group width={680} height={1010} {...MIDDLE}>
      <group id="groupView" left={30} right={30} top={84} bottom={100} />
      <group id="listBtn" left={30} right={30} height={68} bottom={26} />
    </group>
  </skin>
);

/** One line of the page: what it is, and what stands there. */
const Line = ({ title, value, y, x = 0 }: { title: string; value: string; y: number; x?: number }) => (
  <group x={x} y={y} width={350} height={46}>
    <image source="com_img_inset_png" {...ALL} />
    <label id={title} size={22} textColor={HEADING} left={16} verticalCenter={0} />
    <label id={value} size={22} textColor={INK} left={96} verticalCenter={0} />
  </group>
);

export const AvatarSetInfoViewSkin = () => (
  <skin {...ALL}>
    <image source="com_img_row_png" width={250} height={400} />
    <image id="imgAvatarTitle" width={210} height={54} x={20} y={18} />
    <group id="groupAvatar" x={25} y={110} width={200} height={220} />
    <button id="btnSetAvatar" bgStr="com_btn_yellow_png" width={190} height={60} x={30} y={326} />

    <group x={270} width={350} height={124}>
      <image id="headItem" x={16} y={16} width={92} height={92} />
      <image id="imgHeadFrame" width={124} height={124} />
      <label id="labelName" size={28} textColor="#5A2A12" x={138} y={22} />
      <group x={138} y={66} layout={horizontal({ gap: 4, verticalAlign: 'middle' })}>
        <image source="item_vip_png" width={40} height={40} />
        <bitmapLabel id="bitmapLabelVip" font="com_font_guizu_fnt" scale={0.7} />
      </group>
      <button id="btnChangeName" bgStr="com_btn_bianji_png" width={52} height={52} right={0} y={10} />
    </group>
    <Line title="labelLevelTitle" value="labelLevel" x={270} y={136} />
    <Line title="labelMilitaryTitle" value="labelMilitary" x={270} y={190} />
    <Line title="labelArmyTitle" value="labelArmy" x={270} y={244} />
    <Line title="labelTitleId" value="labelId" x={270} y={298} />
    <button
      id="btnLocation"
      bgStr="com_btn_green_png"
      skColor="0x547A36"
      size="20"
      width={84}
      height={42}
      x={530}
      y={300}
    />
    <group x={270} y={358} width={350} height={40}>
      <label id="labelExpTitle" size={22} textColor={HEADING} left={16} verticalCenter={0} />
      <progressBar id="progressbarExp" left={96} right={8} height={22} verticalCenter={0} />
    </group>

    <image source="com_img_xiant_png" y={428} width="100%" />
    <label id="labelCastTitle" size={26} textColor={HEADING} horizontalCenter={0} y={448} />
    <list
      id="listCast"
      y={500}
      horizontalCenter={0}
      layout={{ type: 'tile', horizontalGap: 50, verticalGap: 20, requestedColumnCount: 3 }}
    />
  </skin>
);

export const CastItemRendererSkin = () => (
  <skin width={108} height={140}>
    <image id="imgBg" source="com_img_wjpzk01_png" width={108} height={108} alpha={0.55} />
    <itemIconView id="hero" />
    <image id="imgHide" source="com_btn_jia_png" x={32} y={32} touchEnabled={false} />
  </skin>
);

const Slider = ({ title, id, value, y }: { title: string; id: string; value: string; y: number }) => (
  <group y={y} width="100%" height={64}>
    <label id={title} size={24} textColor={INK} left={40} verticalCenter={0} />
    <horizontalSlider id={id} x={130} width={380} verticalCenter={0} />
    <label id={value} size={24} textColor={HEADING} right={50} verticalCenter={0} />
  </group>
);

export const AvatarLookSetViewSkin = () => (
  <skin {...ALL}>
    <image source="com_img_row_png" width="100%" height={250} />
    <label id="labelSoundSet" size={26} textColor={HEADING} horizontalCenter={0} y={22} />
    <Slider title="labelSoundTitle" id="hsliderSound" value="soundValue" y={74} />
    <Slider title="labelMusicTitle" id="hsliderMusic" value="musicValue" y={156} />
    <group
      id="xinshouBtn"
      y={284}
      height={56}
      horizontalCenter={0}
      layout={horizontal({ gap: 14, verticalAlign: 'middle' })}
    >
      <group width={44} height={44}>
        <image source="com_img_gouxuank_png" {...ALL} />
        <image id="targetImg" source="com_img_gouxuan_png" {...ALL} />
      </group>
      <label id="xinshouLab" size={24} textColor={INK} />
    </group>
    <image source="com_img_xiant_png" y={366} width="100%" />
    <group y={396} horizontalCenter={0} layout={horizontal({ gap: 20 })}>
      <label id="labelServerTitle" size={22} textColor={HEADING} />
      <label id="labelCurrentServer" size={22} textColor={INK} />
    </group>
    <group y={440} horizontalCenter={0} layout={horizontal({ gap: 20 })}>
      <label id="labelVersionTitle" size={22} textColor={HEADING} />
      <label id="labelVersion" size={22} textColor={INK} />
    </group>
    <group y={520} horizontalCenter={0} height={70} layout={horizontal({ gap: 30 })}>
      <button id="changeAccountBtn" width={210} height={68} />
      <button id="changeSeverBtn" bgStr="com_btn_green_png" skColor="0x547A36" width={210} height={68} />
    </group>
  </skin>
);

export const AvatarGiftBoxSkin = () => (
  <skin {...ALL} layout={vertical({ gap: 30, horizontalAlign: 'center', paddingTop: 60 })}>
    <image source="item_gift_png" width={150} height={150} />
    <label id="labelTitle" size={28} textColor={HEADING} />
    <Field id="textinputName" />
    <button id="btnSuer" width={220} height={72} />
    <label id="labelText" size={22} textColor={INK} />
  </skin>
);

export const AvatarReNameSkin = () => (
  <skin {...ALL} states="n1 n2">
    <heroCommonDlgView id="bg" {...ALL} dlgWidth={600} dlgHeight={480} />
    <group width={600} height={480} {...MIDDLE}>
      <label id="labelInputTitle" size={24} textColor={HEADING} horizontalCenter={0} y={100} />
      <group in="n1" y={146} horizontalCenter={-36}>
        <Field id="textinputName" width={380} />
      </group>
      <button id="btnChangeName" in="n1" bgStr="com_btn_shuaxin_png" width={60} height={60} x={470} y={148} />
      <label id="labelInputTip" in="n1" size={20} textColor={INK} horizontalCenter={0} y={226} />
      <group id="gpTip" in="n1" y={276} horizontalCenter={0}>
        <label id="labelTip" size={24} textColor={GOOD} />
      </group>
      <group
        id="gpCoin"
        in="n1"
        y={268}
        height={44}
        horizontalCenter={0}
        layout={horizontal({ gap: 8, verticalAlign: 'middle' })}
      >
        <image id="imgGold" width={42} height={42} />
        <label id="labelGold" size={26} textColor={INK} />
      </group>
      <button id="btnSuer" width={220} height={72} horizontalCenter={0} bottom={50} />
    </group>
  </skin>
);
