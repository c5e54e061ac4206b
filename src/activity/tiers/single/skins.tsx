import { EventTab, ListRow, ON_DARK } from '../../../../resource/skins/shared';

export const SingleRechargeMainSkin = () => (
  <EventTab picture="banner" slogan="labDesc" time="labCd" help="helpBtn" list="itemGroup">
    <label id="labDesc2" {...ON_DARK} size={20} x={28} y={124} />
  </EventTab>
);

export const SingleRechargeItemRendererSkin = () => (
  <ListRow
    width={652}
    height={176}
    name="labDesc"
    rewards="rewardGroup"
    note="labGet"
    button="getGoBtn"
    time="labFinish"
  />
);
