import { horizontal, tile, vertical } from 'skin/jsx-runtime';
import {
  Action,
  ALL,
  Card,
  Dialog,
  GOLD,
  GOOD,
  Heading,
  LIGHT,
  MIDDLE,
  NAME,
  Nothing,
  ON_DARK,
  Price,
  Shade,
  STROKE,
  TEXT,
} from './shared';

// ---- a place ---------------------------------------------------------------------------------------------------------

/** A ring on the ground; whoever stands there has his name over his head. */
export const GenertrainsModelItemSkin = () => (
  <skin width={168} height={176} states="n1 n2">
    <image id="ground" source="bz_img_zhanwei_png" width={136} height={56} x={16} y={126} />
    <image id="add" source="com_img_jia_png" width={40} height={40} x={64} y={132} in="n1" />
    <group id="imgLock" x={50} y={84} width={68} height={68} visible={false}>
      <image source="com_img_suo_png" {...MIDDLE} />
    </group>
    <label id="labelLock" {...ON_DARK} size={18} horizontalCenter={0} y={156} visible={false} />
    <group id="groupAvatar" x={34} y={20} width={100} height={135} touchEnabled={false} touchChildren={false} />
    <group id="groupTitle" width={168} height={46} touchEnabled={false} touchChildren={false}>
      <group horizontalCenter={0} height={24} layout={horizontal({ gap: 3, verticalAlign: 'middle' })}>
        <image id="imgCounty" width={22} height={22} />
        <label id="labelName" {...ON_DARK} size={18} />
      </group>
      <group x={14} y={20} width={30} height={24}>
        <image source="zd_img_dengji_png" {...ALL} />
        <label id="labelLevel" {...ON_DARK} size={15} {...MIDDLE} />
      </group>
      <progressBar id="progressbar" x={44} y={26} width={100} height={12} labelVis={false} />
    </group>
    <image id="imgPos" x={62} y={150} width={44} height={30} visible={false} touchEnabled={false} in="n1" />
    <group id="groupBtn" {...ALL} />
  </skin>
);

// ---- the field -------------------------------------------------------------------------------------------------------

/** The places as the fight has them. */
const FRONT = [157, 320, 483];
const BACK = [97, 260, 423];

interface CampProps {
  id: string;
  front: number;
  back: number;
  own?: boolean;
}

/** A holder for each place, the sixth first. */
const Camp = ({ id, front, back, own }: CampProps) => (
  <group id={id} {...ALL} touchThrough>
    {[6, 5, 4, 3, 2, 1].map(place => (
      <group x={(place > 3 ? BACK : FRONT)[(place - 1) % 3]!} y={place > 3 ? back : front} width={168} height={176}>
        {own ? <myGenertrainsModel /> : <enemyGenertrainsModel />}
      </group>
    ))}
  </group>
);

interface BonusProps {
  /** The emblem, which tells more when tapped. */
  icon: string;
  title: string;
  none: string;
  lines: [string, string, string];
  y: number;
}

/** What the countries of a side bring it: short names side by side, a long one below. */
const Bonus = ({ icon, title, none, lines: [one, two, three], y }: BonusProps) => (
  <group y={y} width={440} height={84} horizontalCenter={0}>
    <image source="com_img_tishi_png" {...ALL} />
    <button id={icon} width={64} height={64} left={26} verticalCenter={0} />
    <group left={106} verticalCenter={0} layout={vertical({ gap: 5 })}>
      <label id={title} {...ON_DARK} size={20} textColor={GOLD} />
      <label id={none} {...ON_DARK} size={20} />
      <group layout={horizontal({ gap: 18 })}>
        <label id={one} {...ON_DARK} size={20} />
        <label id={two} {...ON_DARK} size={20} />
      </group>
      <label id={three} {...ON_DARK} size={20} />
    </group>
  </group>
);

interface SceneProps {
  /** What stands on the field. */
  children: unknown;
  /** What stands in the middle over it, and at its foot over the buttons. */
  head?: unknown;
  foot: unknown;
}

/** The enemy above, the player's own below, and the ways out. */
const Scene = ({ children, head, foot }: SceneProps) => [
  <image id="bg" source="zd_bg_zhandou_jpg" width={740} percentHeight={102} {...MIDDLE} />,
  <group width={720} height={1280} {...MIDDLE} touchThrough>
    <Camp id="enemyCamp" front={379} back={213} />
    <Bonus
      icon="enemyRestrain"
      title="restrainTitle0"
      none="labelTip0"
      lines={['restrainlife0', 'restrainAttack0', 'restrainHarm0']}
      y={94}
    />
    {children as never}
  </group>,
  <group width="100%" height={92} top={0} touchThrough>
    <image source="zd_img_tips_top_png" {...ALL} touchEnabled={false} />
    <group {...MIDDLE} touchEnabled={false} layout={vertical({ gap: 4, horizontalAlign: 'center' })}>
      <label id="labelEnemyName" {...ON_DARK} size={26} />
      <label id="labelEnemyMilitary" {...ON_DARK} textColor={GOLD} />
    </group>
    {head as never}
    <button id="btnTip" bgStr="com_btn_help_png" width={64} height={64} left={10} verticalCenter={0} />
    <button id="btnBack" bgStr="com_btn_close_png" right={10} verticalCenter={0} />
  </group>,
  <group width="100%" height={230} bottom={0} touchThrough>
    <image source="zd_img_tips_bottom_png" {...ALL} touchEnabled={false} />
    <group
      horizontalCenter={0}
      bottom={122}
      touchEnabled={false}
      layout={vertical({ gap: 6, horizontalAlign: 'center' })}
    >
      {foot as never}
    </group>
    <Action id="keyBattle" paint="green" horizontalCenter={-132} bottom={34} />
    <Action id="saveBattle" horizontalCenter={132} bottom={34} />
  </group>,
];

const Power = ({ title, value }: { title: string; value: string }) => (
  <group layout={horizontal({ gap: 12, verticalAlign: 'middle' })}>
    <label id={title} {...ON_DARK} />
    <label id={value} {...ON_DARK} size={30} textColor={GOLD} />
  </group>
);

export const GeneralsLayoutSkin = () => (
  <skin {...ALL} states="n1 n2">
    <Scene
      head={<list id="listBtn" in="n1" {...MIDDLE} layout={horizontal({ gap: 4 })} />}
      foot={[
        <label id="labelTyTip" {...ON_DARK} maxWidth={680} textAlign="center" />,
        <label id="lbTip" {...ON_DARK} maxWidth={680} textAlign="center" />,
        <Power title="castMilitaryTitle" value="CastMilitary" />,
      ]}
    >
      <Camp id="myCamp" own front={686} back={851} />
      <Bonus
        icon="myRestrain"
        title="restrainTitle"
        none="labelTip"
        lines={['restrainlife', 'restrainAttack', 'restrainHarm']}
        y={562}
      />
      <group id="effectgp" x={200} y={800} touchEnabled={false} touchChildren={false} />
    </Scene>
    <group id="groupMouse" width={100} height={156} visible={false} touchEnabled={false} touchChildren={false} />
  </skin>
);

export const SelectLayoutTypeItemRendererSkin = () => (
  <skin width={108} height={62}>
    <image id="imgShow" {...ALL} />
    <label id="labelShow" size={22} textColor={LIGHT} {...STROKE} {...MIDDLE} />
    <image id="imgLock" source="com_img_suo_png" scale={0.42} x={-2} y={0} />
  </skin>
);

// ---- one against six -------------------------------------------------------------------------------------------------

interface WishProps {
  group: string;
  image: string;
  name: string;
  hook: string;
}

/** What is asked for; a tick says that he has it. */
const Wish = ({ group, image, name, hook }: WishProps) => (
  <group id={group} width={170} height={60}>
    <image source="com_img_tishi_png" {...ALL} />
    <image id={image} width={44} height={44} left={14} verticalCenter={0} />
    <label id={name} {...ON_DARK} left={66} verticalCenter={0} />
    <image id={hook} source="com_img_gouxuan_png" width={36} height={36} right={-8} top={-8} />
  </group>
);

export const BattleLayoutHeroChallengeSkin = () => (
  <skin {...ALL} states="noSelect existFinish noFinish">
    <Scene foot={<Power title="labPowerTitle" value="labPower" />}>
      <group id="myCamp" {...ALL} touchThrough>
        <group x={60} y={740} width={168} height={176}>
          <myGenertrainsModel />
        </group>
      </group>
      <group x={60} y={590} layout={vertical({ gap: 10 })}>
        <label id="labFactor" {...ON_DARK} textColor={GOLD} />
        <group layout={horizontal({ gap: 20 })}>
          <Wish group="grpCountry" image="imgCountry" name="labCountry" hook="imgCountryHook" />
          <Wish group="grpVocation" image="imgVocation" name="labVocation" hook="imgVocationHook" />
        </group>
      </group>
      <Card x={262} y={730} width={400} height={230} in="existFinish noFinish">
        <label id="labAward" {...NAME} x={24} y={18} />
        <itemIconView id="iconReward" x={24} y={60} />
        <group x={150} y={18} width={230} height={200} in="existFinish">
          <label id="labRewardTag" {...NAME} />
          <list id="listReward" y={42} layout={horizontal({ gap: 14 })} />
        </group>
      </Card>
    </Scene>
  </skin>
);

// ---- who shall stand there -------------------------------------------------------------------------------------------

/** A general, and how much health he has left. */
export const SelectGeneralsItemRendererSkin = () => (
  <skin width={108} height={158} states="up down">
    <itemIconView id="generals" touchEnabled={false} touchChildren={false} />
    <rect id="imgbg" width={108} height={108} fillColor={0} fillAlpha={0.55} visible={false} />
    <image id="imgKill" source="bz_fonts_zhenw_png" horizontalCenter={0} y={36} visible={false} />
    <image id="imgBlack" source="com_img_heizhao_png" width={108} height={108} in="down" />
    <image source="com_img_gouxuan_png" width={56} height={56} x={26} y={26} in="down" />
    <progressBar id="progress" width={108} height={14} y={142} labelVis={false} />
    <label id="labProgress" {...ON_DARK} size={16} horizontalCenter={0} y={140} />
  </skin>
);

const FILTERS = [
  ['btnQuanB', '全部'],
  ['btnWeiG', '魏国'],
  ['btnShuG', '蜀国'],
  ['btnWuG', '吴国'],
  ['btnQunX', '群雄'],
] as const;

export const SelectBattleGeneralsSkin = () => (
  <skin {...ALL} states="n1 n3">
    <Dialog id="bg" height={1000}>
      <group horizontalCenter={0} y={90} height={62} layout={horizontal({ gap: 6 })}>
        {FILTERS.map(([id, label]) => (
          <button id={id} label={label} bgStr="com_tab_ctl_png" width={114} height={62} />
        ))}
      </group>
      <scroller id="scroller" x={34} y={172} width={600} height={590} when={{ n3: { height: 510 } }}>
        <list
          id="listShowGenerals"
          layout={tile({ horizontalGap: 14, verticalGap: 12, requestedColumnCount: 5 })}
          useVirtualLayout={false}
        />
      </scroller>
      <group width={600} height={590} x={30} y={172} touchEnabled={false}>
        <Nothing id="empty" words="labEmpty" />
      </group>
      <group in="n3" horizontalCenter={0} y={694} height={72} layout={horizontal({ gap: 24, verticalAlign: 'middle' })}>
        <Price image="showImg" count="showNum" />
        <Action id="btnRecover" paint="green" />
      </group>
      <group width={600} height={92} horizontalCenter={0} y={780}>
        <image source="com_img_inset_png" {...ALL} />
        <group id="restrainGroup" {...MIDDLE} layout={horizontal({ gap: 26 })} />
      </group>
      <Action id="btnBattle" horizontalCenter={0} bottom={36} />
    </Dialog>
  </skin>
);

// ---- what a formation gives ------------------------------------------------------------------------------------------

export const RestrainDescSkin = () => (
  <skin {...ALL}>
    <Shade id="bg" />
    <group width={560} {...MIDDLE} touchEnabled={false} touchChildren={false}>
      <image source="com_img_tab2_png" {...ALL} includeInLayout={false} />
      <group width={560} layout={vertical({ paddingTop: 26, paddingBottom: 40, gap: 16, horizontalAlign: 'center' })}>
        <label id="descTitle" size={26} textColor={LIGHT} {...STROKE} />
        <group height={30} />
        <group layout={horizontal({ gap: 18, verticalAlign: 'middle' })}>
          <image id="imgRestrain" width={72} height={72} />
          <group layout={vertical({ gap: 8 })}>
            <label id="restrainName" {...NAME} size={28} />
            <label id="desc" {...TEXT} maxWidth={380} />
          </group>
        </group>
        <Heading id="tip" />
        <label id="life" {...NAME} textColor={GOOD} />
        <label id="attack" {...NAME} textColor={GOOD} />
        <label id="harm" {...NAME} textColor={GOOD} />
      </group>
    </group>
  </skin>
);
