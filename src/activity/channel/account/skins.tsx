import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, NAME, ON_DARK, TEXT, Window } from '../../../../resource/skins/shared';

export const SubscribeGiftMainSkin = () => (
  <skin {...ALL}>
    <Window shade="rt" name="关注有礼">
      <label id="Lb1" {...TEXT} width={560} textAlign="center" />
      <group id="itemGrp" width={434} height={104} horizontalCenter={0} />
      <Action id="goBuyBtn" width={168} height={69} />
      <label id="tipLb" {...TEXT} width={560} textAlign="center" />
      <group height={44} layout={horizontal({ gap: 60, verticalAlign: 'middle' })}>
        <label id="copyLb" {...NAME} touchEnabled />
        <label id="connectLb" {...NAME} touchEnabled />
      </group>
    </Window>
  </skin>
);

const ContactButton = ({ id, paint, offset }: { id: string; paint: string; offset: number }) => (
  <group width={200} height={72} horizontalCenter={offset} bottom={36}>
    <image source={`com_btn_${paint}_png`} {...ALL} touchEnabled={false} />
    <label id={id} {...ON_DARK} size={24} {...ALL} textAlign="center" verticalAlign="middle" touchEnabled />
  </group>
);

export const SubscribeGiftTipSkin = () => (
  <skin {...ALL}>
    <Window shade="rt" name="联系我们" width={580} height={300}>
      <label id="containLb" {...TEXT} width={500} textAlign="center" horizontalCenter={0} y={112} />
      <ContactButton id="cancelLb" paint="green" offset={-120} />
      <ContactButton id="confirmLb" paint="yellow" offset={120} />
    </Window>
  </skin>
);
