import { horizontal } from 'skin/jsx-runtime';
import {
  Action,
  ALL,
  Card,
  GOLD,
  LIGHT,
  MIDDLE,
  NAME,
  NO_TOUCH,
  ON_DARK,
  STROKE,
  TEXT,
  TITLE,
  Window,
} from '../../../../resource/skins/shared';

interface TierProps {
  id: string;
  picture: string;
  price: string;
  words: string;
}

/** Condition of a tier, next to the general that it gives. */
const TierFace = ({ id, picture, price, words }: TierProps) => (
  <group id={id} {...ALL} {...NO_TOUCH}>
    <image source={picture} {...ALL} />
    <group x={26} y={48} height={70} layout={horizontal({ gap: 8, verticalAlign: 'bottom' })}>
      <label text="累充" {...TITLE} />
      <label id={price} {...TITLE} size={60} textColor={GOLD} />
    </group>
    <label text={words} {...TITLE} x={26} y={126} />
  </group>
);

const Day = ({ day }: { day: number }) => (
  <Card width={198} height={170}>
    <label id={`dayLb${day + 1}`} {...NAME} horizontalCenter={0} y={16} />
    <group horizontalCenter={0} y={58} height={88} layout={horizontal({ gap: 4 })} {...NO_TOUCH}>
      <itemIconView id={`itemIV${2 * day}`} />
      <itemIconView id={`itemIV${2 * day + 1}`} />
    </group>
    <image id={`getImg${day}`} source="com_font_ylq_png" horizontalCenter={0} y={76} {...NO_TOUCH} />
  </Card>
);

const Tab = ({ id, red }: { id: string; red: string }) => (
  <group width={200} height={60}>
    <button id={id} {...ALL} />
    <image id={red} source="com_img_hongdian_png" right={-4} top={-4} {...NO_TOUCH} />
  </group>
);

export const FirstChargeMainViewSkin = () => (
  <skin {...ALL}>
    <Window shade="rt" close="backBtn" name="首充豪礼">
      <group width={620} height={320}>
        <TierFace
          id="fcGrp"
          picture="hd_banner_10016_dawn_rays_sword_赵云_png"
          price="fcPrice"
          words="三日好礼 逐日相送"
        />
        <TierFace
          id="c100Grp"
          picture="hd_banner_10016_embers_camp_halberd_吕布_png"
          price="c100Price"
          words="三日重礼 威震天下"
        />
        <group x={22} bottom={20} height={64} layout={horizontal({ gap: 14, verticalAlign: 'middle' })}>
          <group width={150} height={64}>
            <Action id="previewBtn" paint="green" {...ALL} />
            <label id="previewLb" size={24} textColor={LIGHT} {...STROKE} {...MIDDLE} {...NO_TOUCH} />
          </group>
          <label id="nameLb" {...ON_DARK} />
        </group>
      </group>
      <group layout={horizontal({ gap: 14 })}>
        <Tab id="fcBtn" red="fcRedImg" />
        <Tab id="c100btn" red="c100RedImg" />
      </group>
      <label id="helpLb" {...TEXT} />
      <group layout={horizontal({ gap: 12 })}>
        <Day day={0} />
        <Day day={1} />
        <Day day={2} />
      </group>
      <label id="remindLb" {...TEXT} />
      <Action id="getBtn" />
    </Window>
  </skin>
);
