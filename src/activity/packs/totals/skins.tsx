import { horizontal } from 'skin/jsx-runtime';
import { ALL, Card, LIGHT, MIDDLE, NAME, NOTE, STROKE } from '../../../../resource/skins/shared';

export const LeichongSkin = () => (
  <skin {...ALL}>
    <Card width="100%" height={64}>
      <label id="tip" {...NAME} {...MIDDLE} />
    </Card>
    <group id="items" width="100%" top={76} bottom={0} />
  </skin>
);

const BUTTON_TEXT = { size: 24, textColor: LIGHT, ...STROKE } as const;

export const LeichongItemSkin = () => (
  <skin width={320} height={330}>
    <image source="com_img_row_png" {...ALL} />
    <label id="tip" {...NAME} size={22} horizontalCenter={0} y={16} />
    <itemIconView id="b" x={20} y={54} />
    <group id="items" x={140} y={64} width={166} height={90} />
    <group horizontalCenter={0} y={206} height={30} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
      <label id="yuanjia" {...NOTE} />
      <image id="coiny" width={28} height={28} />
      <label id="muchy" {...NOTE} />
    </group>
    <group id="btn" width={190} height={64} horizontalCenter={0} bottom={20} touchChildren={false}>
      <image id="btnbg" source="com_btn_yellow_png" {...ALL} />
      <group id="price" {...MIDDLE} layout={horizontal({ gap: 6, verticalAlign: 'middle' })}>
        <image id="coinx" width={36} height={36} />
        <label id="muchx" {...BUTTON_TEXT} />
      </group>
      <label id="yigoumai" {...BUTTON_TEXT} {...MIDDLE} />
    </group>
    <image id="red" source="com_img_hongdian_png" right={4} top={0} touchEnabled={false} />
  </skin>
);
