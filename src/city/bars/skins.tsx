import { horizontal } from 'skin/jsx-runtime';
import { ALL, GOLD, LIGHT, STROKE } from '../../../resource/skins/shared';

const OUTLINE = { stroke: 2, strokeColor: '#3A1A0E' } as const;

const Dot = ({ id, ...place }: { id?: string; [more: string]: unknown }) => (
  <image id={id} source="com_img_hongdian_png" visible={false} {...place} />
);

// ---- the bottom bar ------------------------------------------------------------------------------------------------

const MenuButton = ({ id, icon, dotId }: { id: string; icon: string; dotId?: string }) => (
  <group id={id} width={100} height={108} bottom={2}>
    <image source={`zjm_btn_${icon}_png`} {...ALL} />
    <Dot id={dotId} right={8} top={4} />
    <image source="com_img_suo_png" scale={0.5} left={6} top={4} visible={false} />
  </group>
);

export const CityFightSkin = () => (
  <skin width={141} height={108}>
    <image id="city" source="zjm_btn_zhucheng_png" width={100} height={108} />
    <image id="fight" source="zjm_btn_zhanchang_png" width={100} height={108} />
    <group id="effect" {...ALL} touchEnabled={false} />
  </skin>
);

export const MainDownSkin = () => (
  <skin {...ALL}>
    <image id="bmbg" source="zjm_img_dbl_png" left={0} right={0} bottom={0} height={130} touchEnabled />
    <group id="liaotianBtn" left={10} right={10} bottom={122} height={40}>
      <image source="zjm_img_liaotian_png" {...ALL} />
      <group left={14} right={44} height={40} layout={horizontal({ gap: 8, verticalAlign: 'middle' })}>
        <image id="chanelIcon" source="zjm_img_lb_png" width={30} height={30} />
        <label id="headLabel" size={22} textColor={GOLD} maxWidth={400} maxLines={1} />
        <group id="liaoTxt" height={40} />
      </group>
      <Dot id="chatRedImage" right={8} verticalCenter={0} />
    </group>
    <cityFight id="zhucBtn" bottom={2} />
    <MenuButton id="wujiangBtn" icon="wujiang" />
    <MenuButton id="bagBtn" icon="beibao" />
    <MenuButton id="emailBtn" icon="youjian" />
    <MenuButton id="lainmBtn" icon="juntuan" />
    <MenuButton id="vipBtn" icon="guizu" dotId="vipRedImg" />
  </skin>
);

// ---- the top bar ---------------------------------------------------------------------------------------------------

interface SlotProps {
  id: string;
  iconId?: string;
  amountId: string;
  children?: unknown;
}

const Slot = ({ id, iconId, amountId, children }: SlotProps) => (
  <group id={id} width={176} height={64}>
    <image source="zjm_img_huobi_png" left={14} right={0} height={40} verticalCenter={0} />
    <image id={iconId} width={44} height={44} verticalCenter={0} />
    <label
      id={amountId}
      size={22}
      textColor={LIGHT}
      {...OUTLINE}
      horizontalCenter={children ? -2 : 12}
      verticalCenter={0}
    />
    {children as never}
  </group>
);

export const MainTopSkin = () => (
  <skin {...ALL}>
    <image source="zjm_img_ding_png" left={0} right={0} top={0} height={116} touchEnabled />
    <group x={8} y={2} width={98} height={98}>
      <commHeadItemRenderer id="headItem" horizontalCenter={0} verticalCenter={0} />
      <image source="zjm_img_touxiang_png" {...ALL} touchEnabled={false} />
      <group horizontalCenter={0} bottom={-4} width={52} height={28} touchEnabled={false} touchChildren={false}>
        <image source="zjm_img_dengji_png" {...ALL} />
        <label id="lvTxt" size={20} textColor={LIGHT} horizontalCenter={0} verticalCenter={0} />
      </group>
      <Dot id="redImg" right={-4} top={-2} touchEnabled={false} />
    </group>
    <label id="palyerName" x={118} y={10} width={230} maxLines={1} size={24} textColor={LIGHT} {...OUTLINE} />
    <group x={118} y={46} width={190} height={20}>
      <progressBar id="bar" {...ALL} labelVis={false} />
      <label id="exp" size={18} textColor={LIGHT} {...OUTLINE} horizontalCenter={0} verticalCenter={0} />
    </group>
    <group x={118} y={70} height={26} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
      <image source="com_img_zdl_png" width={24} height={24} />
      <label id="zhanliTxt" size={22} textColor={GOLD} {...OUTLINE} />
    </group>
    <group right={8} top={2} height={64} layout={horizontal({ gap: 12 })}>
      <Slot id="getMoneyBtn" amountId="coin">
        <image source="com_btn_jia_png" width={40} height={40} right={0} verticalCenter={0} />
        <Dot right={-4} top={4} />
      </Slot>
      <Slot id="getDamMoney" iconId="imgDam" amountId="dam" />
    </group>
    <group right={8} top={62} height={34} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
      <image source="item_vip_png" width={32} height={32} />
      <label id="vip" size={22} textColor={GOLD} {...STROKE} />
    </group>
  </skin>
);
