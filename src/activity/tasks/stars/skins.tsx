import { EventTab, ListRow, NOTE } from '../../../../resource/skins/shared';

export const HeroStarUpMainSkin = () => (
  <EventTab picture="imgBg" slogan="labTips" time="labTime" help="btnHelp" list="list" tabs={['btnTop', 'btnDay']}>
    <commHeadItemRenderer id="itemHead" x={300} y={112} scaleX={0.8} scaleY={0.8} touchEnabled={false} />
    <label id="lbStr0" {...NOTE} right={10} y={262} />
    {/* The caption "tasks": hidden, because the tabs already say so. */}
    <label id="lbStr1" visible={false} />
  </EventTab>
);

export const HeroStarUpItemRendererSkin = () => (
  <ListRow width={652} name="lbTip" rewards="list" note="lbJd" button="btnGet" time="lbCd" />
);
