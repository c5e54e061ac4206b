import { Action, ALL, TEXT, Window } from '../../../../resource/skins/shared';

/** Size of a page of pictures. The arrows are beside it. */
const PAGE = { width: 523, height: 360 } as const;

/** Window with one picture for each step, and the rewards. */
const Steps = ({ name }: { name: string }) => (
  <skin {...ALL}>
    <Window shade="balckBg" close="closelBtn" name={name}>
      <label id="tip" {...TEXT} width={560} textAlign="center" />
      <group id="imgList" {...PAGE} />
      <group id="pointList" width={89} height={20} />
      <group id="rewList" width={560} height={92} horizontalCenter={0} />
      <Action id="getBtn" />
    </Window>
  </skin>
);

const Step = () => (
  <skin {...PAGE}>
    <image id="img" {...PAGE} />
  </skin>
);

export const Act10116ViewSkin = () => <Steps name="桌面有礼" />;
export const Act10116ItemSkin = () => <Step />;
export const AddMiniSkin = () => <Steps name="添加有礼" />;
export const AddMiniItemSkin = () => <Step />;
export const QQCollectSkin = () => <Steps name="收藏有礼" />;
export const QQCollectItemSkin = () => <Step />;
