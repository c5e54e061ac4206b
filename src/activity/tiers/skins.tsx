import { Action, ALL, Banner, Card, EventTab, ListRow, NAME, NOTE, Window } from '../../../resource/skins/shared';

// ---- rewards for the recharged total, in a window -------------------------------------------------------------------

export const Act10119Skin = () => (
  <skin {...ALL}>
    <Window shade="rectBg" title="title" back="backBtn" width={700} height={1056}>
      <group left={24} right={24} top={92} bottom={36}>
        <Banner picture="banner" slogan="txt1" time="time" />
        <Card right={24} y={22} width={156} height={184}>
          <itemIconView id="itemIV" horizontalCenter={0} y={18} />
          <label id="itemName" {...NOTE} horizontalCenter={0} y={140} maxWidth={140} />
        </Card>
        <group id="listGrp" width="100%" top={240} bottom={0} />
      </group>
    </Window>
  </skin>
);

export const Act10119ItemSkin = () => (
  <ListRow width={652} height={160} ground="bg" name="title" rewards="itemGrp" button="getBtn" />
);

// ---- rewards for the recharged total, in a tab ----------------------------------------------------------------------

export const Act10122Skin = () => (
  <EventTab picture="icon1" slogan="desc" time="time" help="helpBtn" list="listGrp">
    <image id="icon2" width={92} height={92} x={320} y={112} touchEnabled={false} />
  </EventTab>
);

export const Act10122ItemSkin = () => (
  <ListRow width={652} height={160} name="title" rewards="itemGrp" button="getBtn" stamp="getImg" />
);

// ---- recharging in a version, or in a day ---------------------------------------------------------------------------

export const DailyRechargeSkin = () => <EventTab picture="banner" slogan="recharge" time="time" list="list" />;

export const UsualRechargeViewSkin = () => <EventTab picture="banner" slogan="recharge" time="t" list="list" />;

/** Row of an amount with its reward, in the pictures of the activity's version. */
const Amount = ({ items, claim, go, stamp }: { items: string; claim: string; go?: string; stamp: string }) => (
  <skin width={652} height={160}>
    <image id="bg" {...ALL} />
    <image id="bgtitl" x={10} y={9} width={300} height={42} />
    <label id="title" {...NAME} x={22} y={18} />
    <group id={items} x={22} y={58} width={430} height={94} />
    <progressBar id="slider" width={160} height={26} right={18} y={24} labelSize={18} />
    {go && <Action id={go} paint="green" width={160} height={64} right={18} bottom={24} />}
    <Action id={claim} width={160} height={64} right={18} bottom={24} />
    <image id={stamp} source="com_font_ylq_png" right={36} bottom={22} />
  </skin>
);

export const DailyRechargeRendererSkin = () => <Amount items="relist" claim="eventbtn" stamp="getImg" />;
export const UsualRechargeItemRendererSkin = () => <Amount items="list" claim="getBtn" go="goBtn" stamp="show" />;
