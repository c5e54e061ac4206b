import { horizontal } from 'skin/jsx-runtime';
import { ALL, GOOD, LIGHT, MIDDLE, NAME, NOTE, STROKE, TEXT, Window } from '../../../resource/skins/shared';

export const BusinessExchangeViewSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" name="商团兑换" close="btnClose" back="btnBack" help="btnTip" width={684} height={600}>
      <group x={30} y={92} width={624} height={52}>
        <image source="com_img_inset_png" {...ALL} />
        <label id="labelIntroduce" {...NAME} size={22} textColor={GOOD} left={18} verticalCenter={0} />
        <label id="labelTime" {...TEXT} right={18} verticalCenter={0} />
      </group>
      <list
        id="listExchange"
        horizontalCenter={0}
        y={160}
        layout={horizontal({ gap: 9 })}
        useVirtualLayout={false}
        selectable={false}
      />
      <button id="actBtn" bgStr="com_btn_huodong_png" width={64} height={64} right={76} top={10} visible={false} />
    </Window>
  </skin>
);

export const BusinessExchangeItemRendererSkin = () => (
  <skin width={204} height={392}>
    <image source="com_img_row_png" {...ALL} />
    <label id="labelGet" {...NAME} size={22} horizontalCenter={0} y={20} maxWidth={188} maxLines={1} />
    <group id="btnClick" horizontalCenter={0} y={58} width={180} height={216}>
      <image source="com_img_inset_png" width={140} height={132} horizontalCenter={0} />
      <image id="imgIcon" width={104} height={104} horizontalCenter={0} y={14} />
      <group width={168} height={64} horizontalCenter={0} bottom={0}>
        <image source="com_btn_yellow_png" {...ALL} />
        <label id="labelTip" size={24} textColor={LIGHT} {...STROKE} {...MIDDLE} />
      </group>
    </group>
    <label id="labelDaoJu" {...TEXT} horizontalCenter={0} y={292} maxWidth={188} maxLines={1} />
    <label id="labelNum" {...NOTE} horizontalCenter={0} y={334} />
  </skin>
);
