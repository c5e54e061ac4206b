import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, MIDDLE, NAME, NO_TOUCH, NOTE, ON_DARK } from '../../../../resource/skins/shared';

export const SignDailyBaseSkin = () => (
  <skin {...ALL}>
    <group horizontalCenter={0} height={64} layout={horizontal({ gap: 12 })}>
      <Action id="dailyViewBtn" width={316} height={60} />
      <Action id="sevenViewBtn" width={316} height={60} />
    </group>
    <group id="showGrp" width="100%" top={70} bottom={0} />
  </skin>
);

export const SignDailyMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="daily_tip" help="helpBtn" />
    <group id="itemGrp" width="100%" top={238} bottom={88} />
    <Action id="dailySignBtn" horizontalCenter={0} bottom={8} />
  </skin>
);

export const SignDailyItemGrpSkin = () => (
  <skin width={652} height={148}>
    <list id="list" layout={horizontal({ gap: 0 })} useVirtualLayout={false} />
  </skin>
);

export const SignDailyItemSkin = () => (
  <skin width={130} height={148}>
    <image source="com_img_row_png" left={3} right={3} height="100%" />
    <image id="chosen" source="hd_img_dayon_png" left={3} right={3} height="100%" />
    <label id="dayLb" {...NOTE} horizontalCenter={0} y={10} />
    <group width={98} height={98} horizontalCenter={0} y={40}>
      <itemIconView id="itemIV" {...MIDDLE} />
    </group>
    <label id="againLb" {...ON_DARK} size={24} horizontalCenter={0} y={78} {...NO_TOUCH} />
  </skin>
);

const CELL = { width: 146, height: 166 };
const Check = ({ id }: { id: string }) => (
  <image id={id} source="com_img_gouxuan_png" width={52} height={52} right={10} bottom={12} {...NO_TOUCH} />
);

export const SignSevenMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="seven_tip" />
    {[1, 2, 3, 4, 5, 6].map((day, index) => (
      <Card x={(index % 3) * 154} y={246 + Math.floor(index / 3) * 174} {...CELL}>
        <label id={`rewardLb${day}`} {...NAME} size={22} horizontalCenter={0} y={12} />
        <group width={98} height={98} horizontalCenter={0} y={50}>
          <itemIconView id={`itemIV${day}`} {...MIDDLE} />
        </group>
        <Check id={`selectImg${day}`} />
      </Card>
    ))}
    <Card id="gift7Grp" x={462} y={246} width={190} height={340}>
      <label id="rewardLb7" {...NAME} horizontalCenter={0} y={16} />
      <image id="gift7Img" source="item_goldchest_png" width={150} height={150} {...MIDDLE} />
      <group id="effectGrp7" width={150} height={150} {...MIDDLE} {...NO_TOUCH} />
      <Check id="selectImg7" />
    </Card>
    <Action id="sevenSignBtn" horizontalCenter={0} y={610} />
  </skin>
);
