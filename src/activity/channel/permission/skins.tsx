import { Action, ALL, ON_DARK, TEXT, Window } from '../../../../resource/skins/shared';

export const AuthorizeMainSkin = () => (
  <skin {...ALL}>
    <Window shade="rt" name="授权有礼">
      <label id="tipsLb" {...TEXT} width={560} textAlign="center" />
      <group id="itemGrp" width={500} height={140} horizontalCenter={0} />
      <Action id="goBuyBtn" width={168} height={69} />
    </Window>
    <label id="backTipsLb" {...ON_DARK} horizontalCenter={0} bottom={170} touchEnabled={false} />
  </skin>
);
