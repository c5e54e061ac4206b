import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, MIDDLE, NAME, NO_TOUCH, NOTE, TEXT, Window } from '../../../../resource/skins/shared';

interface ArrowProps {
  id: string;
  red: string;
  left?: number;
  right?: number;
}

const ArrowButton = ({ id, red, left, right }: ArrowProps) => (
  <group id={id} width={64} height={80} verticalCenter={0} left={left} right={right} touchEnabled>
    <image
      source="com_img_jiantou_png"
      width={44}
      height={44}
      x={32}
      y={40}
      anchorOffsetX={22}
      anchorOffsetY={22}
      rotation={left === undefined ? 0 : 180}
      {...NO_TOUCH}
    />
    <image id={red} source="com_img_hongdian_png" right={0} top={4} {...NO_TOUCH} />
  </group>
);

export const TriggerGiftMainSkin = () => (
  <skin {...ALL}>
    <Window shade="rt">
      <image id="fontImg0" source="cflb_font_sjhl_png" horizontalCenter={0} top={12} includeInLayout={false} />
      <image id="fontImg1" source="cflb_font_tghl_png" horizontalCenter={0} top={12} includeInLayout={false} />
      <group width={632} height={270}>
        <image source="com_img_inset_png" {...ALL} />
        <group id="itemGrp" width={632} height={250} {...MIDDLE} />
        <ArrowButton id="leftBtn" red="leftRedImg" left={0} />
        <ArrowButton id="rightBtn" red="rightRedImg" right={0} />
      </group>
      <label id="leftTimeLb" {...TEXT} />
      <group id="rewardGrp" height={88} />
      <group layout={horizontal({ gap: 30 })}>
        <label id="opLb" {...NOTE} />
        <label id="amountLb" {...NOTE} />
      </group>
      <Action id="buyBtn" />
    </Window>
  </skin>
);

export const TriggerGiftItemSkin = () => (
  <skin width={218} height={250}>
    <group id="giftGrp" width={204} height={244} anchorOffsetX={102} anchorOffsetY={122} x={109} y={125} touchEnabled>
      <image id="giftImg" width={196} height={200} horizontalCenter={0} />
      <group width={204} height={40} bottom={0} {...NO_TOUCH}>
        <image id="frameImg" {...ALL} />
        <label id="giftNameLb" {...NAME} size={26} {...MIDDLE} maxWidth={200} maxLines={1} />
      </group>
      <image id="rightRedImg" source="com_img_hongdian_png" right={-4} top={-4} {...NO_TOUCH} />
    </group>
  </skin>
);
