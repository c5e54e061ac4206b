import { type JSX, tile, vertical } from 'skin/jsx-runtime';
import {
  Action,
  ALL,
  Card,
  Dialog,
  EmptyState,
  Heading,
  LevelPlate,
  ListRow,
  MIDDLE,
  NAME,
  NO_TOUCH,
  NOTE,
  PriceButton,
  TEXT,
} from '../../../../resource/skins/shared';

export const JigsawMainSkin = () => (
  <skin {...ALL}>
    <Dialog width={700} height={1056} tabs="grpBtn">
      <group id="grpView" left={44} right={44} top={92} bottom={102} />
    </Dialog>
  </skin>
);

// ---- the picture ----------------------------------------------------------------------------------------------------

const CELL = 138;
const FOUR = [0, 1, 2, 3];

export const JigsawShowSkin = () => (
  <skin {...ALL}>
    <label id="lbStr" {...TEXT} left={10} y={4} />
    <label id="lbTime" {...NOTE} right={10} y={6} />
    <Card width={4 * CELL + 28} height={4 * CELL + 30} horizontalCenter={0} y={38}>
      {FOUR.flatMap(row =>
        FOUR.map(column => (
          <image
            id={`img${row * 4 + column + 1}`}
            x={14 + column * CELL}
            y={13 + row * CELL}
            width={CELL}
            height={CELL}
            touchEnabled
          />
        )),
      )}
    </Card>
    <group id="listReward" left={16} right={16} height={100} y={4 * CELL + 82} />
    <Action id="btnReward" paint="green" width={184} left={10} bottom={14} />
    <Action id="btnOver" width={184} horizontalCenter={0} bottom={14} />
    <Action id="btnGive" paint="green" width={184} right={10} bottom={14} />
  </skin>
);

export const JigsawRewardSkin = () => (
  <skin {...ALL}>
    <Dialog height={360}>
      <label id="lbStr" {...TEXT} horizontalCenter={0} y={104} maxWidth={580} />
      <group x={30} width={600} height={150} bottom={44}>
        <image source="com_img_inset_png" {...ALL} />
        <group id="listReward" left={16} right={16} height={110} verticalCenter={0} horizontalCenter={0} />
      </group>
    </Dialog>
  </skin>
);

export const JigsawGetSkin = () => (
  <skin {...ALL}>
    <Dialog height={580}>
      <Card x={24} y={92} width={612} height={150}>
        <group x={20} width={108} height="100%">
          <itemIconView id="itemIcon" {...MIDDLE} />
        </group>
        <group x={146} verticalCenter={0} layout={vertical({ gap: 8 })}>
          <label id="lbName" {...NAME} size={26} />
          <label id="lbNum" {...NOTE} />
          <label id="lbDesc" {...TEXT} width={440} />
        </group>
      </Card>
      <Heading id="lbStr" y={262} />
      <list
        id="listWay"
        horizontalCenter={0}
        y={312}
        useVirtualLayout={false}
        layout={tile({ horizontalGap: 12, verticalGap: 12 })}
      />
      <label id="lbUse" {...TEXT} horizontalCenter={0} bottom={124} />
      <Action id="btnOk" horizontalCenter={0} bottom={36} />
    </Dialog>
  </skin>
);

// ---- tasks and offers -----------------------------------------------------------------------------------------------

export const JigsawTaskSkin = () => (
  <skin {...ALL}>
    <group height={64} horizontalCenter={0}>
      <heroTabItemRenderer id="btn1" />
      <heroTabItemRenderer id="btn2" x={160} />
    </group>
    <group id="list" width="100%" top={72} bottom={8} />
  </skin>
);

const WIDTH = 612;

export const JigsawTaskItemSkin = () => (
  <ListRow width={WIDTH} height={164} name="lbTitle" rewards="list" note="lbHave" button="btnGet" stamp="imgGet">
    <label id="lbTime" {...NOTE} textAlign="center" width={190} right={4} bottom={12} />
  </ListRow>
);

export const JigsawMarketSkin = () => (
  <skin {...ALL}>
    <group id="list" width="100%" top={0} bottom={8} />
  </skin>
);

export const JigsawMarketItemSkin = () => (
  <ListRow width={WIDTH} height={164} name="lbTitle" rewards="list" note="lbXTime" button="btnGet">
    <PriceButton id="btnPrice" image="imgCost" count="lbCost" right={18} verticalCenter={14} />
    <label id="lbTime" {...NOTE} textAlign="center" width={190} right={4} bottom={12} />
  </ListRow>
);

// ---- friends --------------------------------------------------------------------------------------------------------

export const JigsawSelfSkin = () => (
  <skin {...ALL}>
    <Dialog height={900}>
      <EmptyState id="grpNone" words="lbNone" {...NO_TOUCH} />
      <group id="list" left={24} right={24} top={96} bottom={36} />
    </Dialog>
  </skin>
);

/** Row of a player with an action for a piece. */
const FriendRow = ({ nameAt = 22, children }: { nameAt?: number; children?: JSX.Element }) => (
  <skin width={WIDTH} height={124}>
    <image source="com_img_row_png" {...ALL} />
    <group x={16} y={12} width={88} height={88} {...NO_TOUCH}>
      <commHeadItemRenderer id="itemHead" x={8} y={8} />
      <image id="iconBg" {...ALL} />
      <LevelPlate id="lbLv" />
    </group>
    <label id="lbName" {...NAME} x={124} y={nameAt} maxWidth={220} maxLines={1} />
    <Action id="btnGet" width={140} height={64} right={16} verticalCenter={-2} />
    {children}
  </skin>
);

export const JigsawSelfItemSkin = () => <FriendRow nameAt={46} />;

export const JigsawGetItemSkin = () => (
  <FriendRow>
    <label id="lbGet" {...TEXT} x={124} y={66} />
  </FriendRow>
);

export const JigsawGiveItemSkin = () => (
  <FriendRow>
    <label id="lbTime" {...NOTE} x={124} y={92} />
    <label id="lbWish" {...TEXT} x={124} y={58} />
    <button id="btnDelete" bgStr="com_btn_close_png" width={64} height={64} right={164} verticalCenter={-2} />
  </FriendRow>
);

export const JigsawFriendSkin = () => (
  <skin {...ALL}>
    <Dialog height={960}>
      <group height={64} horizontalCenter={0} y={92}>
        <heroTabItemRenderer id="btn1" />
        <heroTabItemRenderer id="btn2" x={160} />
      </group>
      <EmptyState id="grpNone" words="lbNone" {...NO_TOUCH} />
      <group id="listGet" left={24} right={24} top={166} bottom={170} />
      <group id="listGive" left={24} right={24} top={166} bottom={170} />
      <label id="lbNum" {...NAME} size={22} left={34} bottom={126} />
      <label id="lbStr" {...NOTE} right={34} bottom={126} />
      <Action id="btnOk" horizontalCenter={0} bottom={36} />
    </Dialog>
  </skin>
);
