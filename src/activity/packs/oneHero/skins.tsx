import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Heading, NO_TOUCH, NOTE, Rewards, TEXT, Window } from '../../../../resource/skins/shared';

const CARD = { width: 146, height: 208 } as const;

const Choice = ({ place }: { place: number }) => (
  <group width={146} height={322}>
    <group id={`hero${place}`} {...CARD} touchEnabled>
      <heroListItemRenderer {...NO_TOUCH} />
      <image source="com_img_gouxuan_png" width={56} height={56} right={4} top={4} {...NO_TOUCH} />
    </group>
    <label id={`txt${place}`} {...NOTE} horizontalCenter={0} y={218} />
    <Action id={`btn${place}`} paint="green" label="查看" width={130} height={64} horizontalCenter={0} bottom={0} />
  </group>
);

export const OneRMBSkin = () => (
  <skin {...ALL}>
    <Window shade="blackBg" title="title">
      <label id="xinagou" {...TEXT} />
      <group layout={horizontal({ gap: 10 })}>
        <Choice place={1} />
        <Choice place={2} />
        <Choice place={3} />
        <Choice place={4} />
      </group>
      <Heading text="一并得到" />
      <Rewards id="rewardList" />
      <label id="yuanjia" {...NOTE} />
      <Action id="buyBtn" />
    </Window>
  </skin>
);
