import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, MIDDLE, NAME, Shade, Sheet, TEXT, Window } from '../../../../resource/skins/shared';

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

const Way = ({ id, at }: { id: string; at: number }) => (
  <label
    id={id}
    {...NAME}
    width={200}
    height={64}
    textAlign="center"
    verticalAlign="middle"
    horizontalCenter={at}
    bottom={24}
    touchEnabled
  />
);

export const SubscribeGiftTipSkin = () => (
  <skin {...ALL}>
    <Shade id="rt" />
    <group width={560} height={280} {...MIDDLE}>
      <Sheet />
      <label id="containLb" {...TEXT} width={460} textAlign="center" horizontalCenter={0} y={92} />
      <Way id="cancelLb" at={-120} />
      <Way id="confirmLb" at={120} />
    </group>
  </skin>
);
