import { Action, ALL, EventTab, ListRow, NAME, NOTE } from '../../../../resource/skins/shared';

export const VersionTaskSkin = () => <EventTab picture="banner" slogan="slogan" time="time" list="list" bottom={72} />;
export const VersionTask2Skin = () => <EventTab picture="banner" slogan="slogan" time="time" list="list" bottom={50} />;

export const VersionTaskRendererSkin = () => (
  <skin width={652} height={156}>
    <image id="bg" {...ALL} />
    <image id="bgtitle" x={10} y={9} width={632} height={42} />
    <label id="desc" {...NAME} size={22} x={22} y={18} width={440} maxLines={1} />
    <label id="time" {...NOTE} textAlign="right" width={180} right={22} y={19} />
    <group id="reList" x={22} y={64} width={430} height={80} />
    <Action id="eventBtn" width={160} height={64} right={18} bottom={18} />
    <image id="getImg" source="com_font_ylq_png" right={36} bottom={18} />
  </skin>
);

export const VersionTask2RendererSkin = () => (
  <ListRow width={652} height={160} name="desc" rewards="reList" button="eventBtn" stamp="getImg" time="time" />
);
