import { EventTab, ListRow } from '../../../../resource/skins/shared';

export const GiftsForConsumptionSkin = () => (
  <EventTab picture="banner" slogan="slogan" time="time" help="tipBtn" list="list" bottom={62} />
);

export const GiftsForConsumptionRendererSkinSkin = () => (
  <ListRow width={652} height={156} name="title" rewards="reList" note="jd" button="eventBtn" stamp="ylq" />
);
