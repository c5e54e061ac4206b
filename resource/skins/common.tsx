import { horizontal, tile, vertical } from 'skin/jsx-runtime';
import { Arrow } from './controls';
import { ALL, Field, GOOD, HEADING, INK, LIGHT, MIDDLE, Shade, STROKE, Window } from './shared';

// ---- an arrow at each edge of what scrolls ---------------------------------------------------------------------------

/** Where more lies. */
const More = (props: { id: string; turn: number; [more: string]: unknown }) => (
  <Arrow source="com_img_jiantou_png" {...props} />
);

export const RectRollerSkin = () => (
  <skin>
    <More id="leftArrow" turn={180} verticalCenter={0} left={0} />
    <More id="rightArrow" turn={0} verticalCenter={0} right={0} />
    <More id="upArrow" turn={-90} horizontalCenter={0} top={0} />
    <More id="downArrow" turn={90} horizontalCenter={0} bottom={0} />
  </skin>
);

// ---- questions -------------------------------------------------------------------------------------------------------

export const CommonTipSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" title="title" height={490}>
      <group x={50} y={82} width={560} height={279}>
        <label id="messageLabel" {...ALL} size={26} textColor={INK} lineSpacing={10} />
        <checkBox id="ck" horizontalCenter={0} />
      </group>
      <group
        id="expendGrp"
        bottom={114}
        horizontalCenter={0}
        height={40}
        layout={horizontal({ gap: 6, verticalAlign: 'middle' })}
      >
        <image id="expendImg" width={38} height={38} />
        <label id="expendLb" size={24} textColor={HEADING} />
      </group>
      <button
        id="cancelBtn"
        bgStr="com_btn_green_png"
        skColor="0x547A36"
        width={210}
        height={72}
        horizontalCenter={-140}
        bottom={36}
      />
      <button id="confirmBtn" width={210} height={72} horizontalCenter={140} bottom={36} />
      <button id="singleBtn" width={210} height={72} horizontalCenter={0} bottom={36} />
      <button id="backBtn" bgStr="com_btn_fanhui_png" right={-10} bottom={-34} />
    </Window>
  </skin>
);

export const ExpExchangeSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" title="title" height={560}>
      <label id="describ" size={24} textColor={INK} lineSpacing={8} textAlign="center" x={60} y={100} width={540} />
      <group y={196} horizontalCenter={0} height={56} layout={horizontal({ gap: 18, verticalAlign: 'middle' })}>
        <label id="expLb" size={26} textColor={HEADING} />
        <image source="com_img_jiantou_png" width={30} height={30} />
        <label id="advancedExpLb" size={26} textColor={GOOD} />
      </group>
      <group y={276} horizontalCenter={0} height={64} layout={horizontal({ gap: 14, verticalAlign: 'middle' })}>
        <Field id="input" width={200} />
        <button id="addBtn" bgStr="com_btn_jia_png" width={56} height={56} />
      </group>
      <checkBox id="ck" horizontalCenter={0} y={366} />
      <button id="converBtn" width={220} height={72} horizontalCenter={0} bottom={36} />
      <button id="backBtn" bgStr="com_btn_fanhui_png" right={-10} bottom={-34} />
    </Window>
  </skin>
);

// ---- rules and explanations ------------------------------------------------------------------------------------------

export const HelpSkin = () => (
  <skin {...ALL}>
    <Shade id="bg" />
    <group width={660} {...MIDDLE}>
      <image id="descbg" source="com_img_tab2_png" width={660} height={300} touchEnabled />
      <label id="titleLabel" size={28} textColor={LIGHT} {...STROKE} horizontalCenter={0} y={22} />
      <scroller id="scroller" x={40} y={82} width={580}>
        <group id="content">
          <label id="descLabel" y={5} width={580} size={24} textColor={INK} lineSpacing={10} />
        </group>
      </scroller>
      <More id="upArrow" turn={-90} horizontalCenter={0} top={66} />
      <More id="downArrow" turn={90} horizontalCenter={0} bottom={2} />
    </group>
  </skin>
);

export const CommonShowTipItemSkin = () => (
  <skin width={580} layout={vertical({ gap: 8 })}>
    <group id="titleGp" width={580} height={42}>
      <image source="com_img_row_png" {...ALL} />
      <label id="titleLb" size={24} textColor={HEADING} left={20} verticalCenter={0} />
    </group>
    <label id="textLb" width={580} size={22} textColor={INK} lineSpacing={8} />
  </skin>
);

export const CommonShowTipSkin = () => (
  <skin {...ALL}>
    <heroCommonDlgView id="bg" {...ALL} dlgWidth={660} dlgHeight={860} />
    <rectRollerView id="rectRoller" width={600} height={720} horizontalCenter={0} verticalCenter={24}>
      <scroller name="content" {...ALL}>
        <group id="content" layout={vertical({ gap: 20, horizontalAlign: 'center' })}>
          <list id="textList" width={580} layout={vertical({ gap: 18 })} useVirtualLayout={false} />
          <group id="goodsGp" width={580} layout={vertical({ gap: 14 })}>
            <group width={580} height={42}>
              <image source="com_img_row_png" {...ALL} />
              <label id="goodsTittle" size={24} textColor={HEADING} left={20} verticalCenter={0} />
            </group>
            <list
              id="goodsList"
              width={580}
              layout={tile({ horizontalGap: 40, verticalGap: 12, requestedColumnCount: 4 })}
              useVirtualLayout={false}
            />
          </group>
        </group>
      </scroller>
    </rectRollerView>
  </skin>
);

// ---- power -----------------------------------------------------------------------------------------------------------

export const AvatarScoreSkin = () => (
  <skin {...ALL}>
    <group id="scoreGroup" width={600} height={96} horizontalCenter={0} verticalCenter={-120}>
      <image source="com_img_zhanli_png" {...ALL} />
      <bitmapLabel id="score" font="com_font_zhanli_fnt" x={196} verticalCenter={0} />
      <bitmapLabel id="addScore" font="add_zhanli_fnt" x={330} verticalCenter={0} />
    </group>
  </skin>
);

// ---- what has been won -----------------------------------------------------------------------------------------------

const BAND_Y = 110;

/** Light that swells behind the title. */
const Rings = () =>
  [1, 2, 3, 4, 5, 6, 7].map(number => (
    <image
      id={`floor${number}`}
      source="sj_img_quan_png"
      width={460}
      height={460}
      x={360}
      y={BAND_Y}
      anchorOffsetX={230}
      anchorOffsetY={230}
      alpha={0}
    />
  ));

/** A red band with the good news over a sheet of parchment, in the middle of a dark stage. */
const Won = ({ light, children }: { light?: unknown; children?: unknown }) => [
  <rect id="bg" {...ALL} fillColor={0} fillAlpha={0.72} touchEnabled />,
  <group width={720} height={840} {...MIDDLE} touchThrough>
    <image source="sj_img_ditu_png" width={720} height={560} y={BAND_Y - 280} touchEnabled={false} />
    {light as never}
    <image source="com_img_row_png" x={24} y={130} width={672} height={610} touchEnabled />
    <image
      source="sj_img_hongbu_png"
      width={640}
      height={150}
      horizontalCenter={0}
      y={BAND_Y - 75}
      touchEnabled={false}
    />
    <image source="com_fonts_gxhd_png" horizontalCenter={0} y={BAND_Y - 44} touchEnabled={false} />
    {children as never}
    <label id="tips" size={24} textColor={LIGHT} horizontalCenter={0} y={766} />
  </group>,
];

/** A heading between two fading lines. */
const Heading = ({ id, ...place }: { id: string; [more: string]: unknown }) => (
  <group width={560} height={40} horizontalCenter={0} {...place}>
    <image source="com_img_xiant_png" {...ALL} height={4} verticalCenter={16} />
    <label id={id} size={26} textColor={HEADING} horizontalCenter={0} y={0} />
  </group>
);

export const SettlementNormalSkin = () => (
  <skin {...ALL}>
    <Won>
      <group id="titlegp" width={560} height={40} horizontalCenter={0} top={194}>
        <Heading id="desc2" />
      </group>
      <group id="listgp" width={586} height={447} horizontalCenter={0} top={250} />
    </Won>
  </skin>
);

/** The player's level and how full it is. */
const Experience = ({ y, gain, ...props }: { y: number; gain: string; [more: string]: unknown }) => (
  <group y={y} width={560} height={70} horizontalCenter={0} {...props}>
    <label id="lvlb" size={24} textColor={INK} x={0} y={4} />
    <label id={gain} size={24} textColor={GOOD} right={0} y={4} />
    <progressBar id="expbar" width={560} height={24} y={40} />
  </group>
);

export const SettlementSweepSkin = () => (
  <skin {...ALL}>
    <Won>
      <Heading id="desc1" y={190} />
      <Experience gain="explb" y={236} />
      <Heading id="desc2" y={334} />
      <group id="listgp" width={586} height={298} horizontalCenter={0} y={390} />
    </Won>
  </skin>
);

interface ScoreProps {
  score: string;
  arrow: string;
  change: string;
  [more: string]: unknown;
}

/** A score with an arrow that says which way it has gone. */
const Score = ({ score, arrow, change, ...place }: ScoreProps) => (
  <group height={36} {...place} layout={horizontal({ gap: 10, verticalAlign: 'middle' })}>
    <label id={score} size={24} textColor={INK} />
    <group width={28} height={28}>
      <image
        id={arrow}
        source="com_img_jiantou_png"
        width={28}
        height={28}
        x={14}
        y={14}
        anchorOffsetX={14}
        anchorOffsetY={14}
      />
    </group>
    <label id={change} size={24} textColor={GOOD} />
  </group>
);

export const SettlementIndianaSkin = () => (
  <skin {...ALL}>
    <Won>
      <Heading id="desc1" y={190} />
      <Score score="ig" arrow="arrow1" change="upig" horizontalCenter={0} y={238} />
      <Score score="lucky" arrow="arrow2" change="uplucky" horizontalCenter={0} y={280} />
      <Heading id="desc2" y={334} />
      <group id="listgp" width={586} height={298} horizontalCenter={0} y={390} />
    </Won>
  </skin>
);

export const CommGetItemSkin = () => (
  <skin {...ALL} states="noexp treasure exp">
    <Won light={<Rings />}>
      <Heading id="itemlb" y={190} />
      <group id="scgp" width={586} height={416} horizontalCenter={0} y={240} />
      <group in="treasure exp" y={556} width={560} height={40} horizontalCenter={0}>
        <Heading id="explb" />
      </group>
      <Experience in="exp" gain="expaddlb" y={606} />
      <group
        in="treasure"
        y={612}
        height={110}
        horizontalCenter={0}
        layout={vertical({ gap: 2, horizontalAlign: 'center' })}
      >
        {[0, 1, 2].map(key => (
          <Score score={`integral${key}`} arrow={`arrowIntegral${key}`} change={`diffIntegral${key}`} />
        ))}
      </group>
      <button id="closeBtn" bgStr="com_btn_close_png" right={10} y={120} />
    </Won>
  </skin>
);
