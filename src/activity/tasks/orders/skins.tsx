import { Action, ALL, Card, NAME, NOTE, TEXT, Window } from '../../../../resource/skins/shared';

export const Act10108MainViewSkin = () => (
  <skin {...ALL}>
    <Window shade="rectBg" title="title" back="backBtn" width={700} height={750}>
      <label id="time" {...TEXT} horizontalCenter={0} y={92} />
      <group id="listGrp" left={24} right={24} top={130} bottom={40} />
    </Window>
  </skin>
);

export const Act10108itemSkin = () => (
  <skin width={652} height={176}>
    <Card {...ALL}>
      <image id="icon" width={96} height={96} x={18} verticalCenter={0} />
      <label id="title" {...NAME} x={132} y={16} />
      <label id="task1" {...NOTE} x={132} y={58} />
      <label id="task2" {...NOTE} x={132} y={92} />
      <label id="task3" {...NOTE} x={132} y={126} />
      <Action id="btn" width={170} height={64} right={16} verticalCenter={0} />
      <group id="lockGrp" width={170} height={100} right={16} verticalCenter={0}>
        <image source="com_img_suo_png" width={48} height={48} horizontalCenter={0} y={6} />
        <label id="lockLb" {...NOTE} horizontalCenter={0} y={66} />
      </group>
    </Card>
  </skin>
);
