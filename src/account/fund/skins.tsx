import { vertical } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, Heading, MIDDLE, NAME, NOTE, TEXT, Window } from '../../../resource/skins/shared';

const WIDTH = 652;

/** Both funds use this skin. */
export const MonthlyFund128MainSkin = () => (
  <skin {...ALL} states="beforeBuy afterBuy">
    <Banner picture="banner" slogan="titleLb" time="cdLb" help="btnHelp" />
    <Card width={WIDTH} height={104} y={242}>
      <group x={24} verticalCenter={0} layout={vertical({ gap: 10 })}>
        <label id="goldLb" {...NAME} />
        <label id="daysLb" {...TEXT} />
      </group>
      <Action id="btnAll" width={170} right={18} verticalCenter={0} in="afterBuy" />
    </Card>
    <group width={WIDTH} top={362} bottom={0} in="beforeBuy">
      <Heading id="showLb" />
      <Card width={WIDTH} height={150} y={46}>
        <group id="showGrp" x={24} width={604} height={112} verticalCenter={0} />
      </Card>
      <Action id="btnPreview" label="每日奖励" paint="green" horizontalCenter={-132} y={236} />
      <Action id="btnBuy" horizontalCenter={132} y={236} />
    </group>
    <group width={WIDTH} top={358} bottom={0} in="afterBuy">
      <label id="dayTitle" {...NAME} x={8} />
      <label id="reachedLb" {...TEXT} right={8} />
      <group id="dayGrp" width={WIDTH} top={38} bottom={0} />
    </group>
  </skin>
);

export const MonthlyFundAfterBuyItemSkin = () => (
  <skin width={WIDTH} height={110}>
    <image source="com_img_row_png" {...ALL} />
    <label id="dayLb" {...NAME} x={24} verticalCenter={0} width={110} />
    <group x={134} width={88} height={88} verticalCenter={0}>
      <itemIconView id="icon" {...MIDDLE} />
    </group>
    <group x={240} verticalCenter={0} layout={vertical({ gap: 8 })}>
      <label id="nameLb" {...NAME} />
      <label id="countLb" {...TEXT} />
    </group>
    <Action id="btnGet" width={160} height={64} right={18} verticalCenter={0} />
    <label id="waitLb" {...NOTE} width={160} textAlign="center" right={18} verticalCenter={0} />
  </skin>
);

export const MonthlyFundPreviewViewSkin = () => (
  <skin {...ALL}>
    <Window shade="rt" name="每日奖励" height={860}>
      <group id="listGrp" x={32} y={96} width={596} height={736} />
    </Window>
  </skin>
);

export const MonthlyFundPreviewItemSkin = () => (
  <skin width={110} height={136}>
    <image source="com_img_row_png" {...ALL} />
    <label id="dayLb" {...NOTE} horizontalCenter={0} y={10} />
    <group width={92} height={92} horizontalCenter={0} y={36}>
      <itemIconView id="icon" {...MIDDLE} />
    </group>
  </skin>
);
