import {
  Action,
  ALL,
  BAD,
  Badge,
  Dialog,
  EmptyState,
  GainedItems,
  GOLD,
  Heading,
  INK,
  LIGHT,
  ListRow,
  MIDDLE,
  NAME,
  NO_TOUCH,
  NOTE,
  ON_DARK,
  Plate,
} from '../../../../resource/skins/shared';

export const TheSilkRoadMainSkin = () => (
  <skin {...ALL}>
    <Dialog id="view" width={690} height={1050} tabs="btnGrp" help="tipBtn">
      <group width={640} height={200} horizontalCenter={0} y={92}>
        <image id="banner" {...ALL} />
        <image id="titleTxt" x={18} y={34} />
        <Plate words="time" x={20} bottom={18} />
      </group>
      <group id="itemGrp" width={640} top={302} bottom={102} horizontalCenter={0} />
    </Dialog>
  </skin>
);

export const TheSlikRoadSubSkin = () => (
  <skin {...ALL}>
    <group id="list" width="100%" top={0} bottom={36} />
    <EmptyState id="nothing" words="nothingLb" />
    <label id="tipsLb" {...NOTE} horizontalCenter={0} bottom={4} />
  </skin>
);

export const TheSilkRoad1RendererSkin = () => (
  <skin width={208} height={296}>
    <group id="touchGrp" {...ALL} touchEnabled>
      <image id="bottomImg" source="com_img_row_png" {...ALL} />
      <label id="itemname" {...NAME} size={22} horizontalCenter={0} y={16} maxWidth={188} maxLines={1} />
      <itemIconView id="icon" horizontalCenter={0} y={50} {...NO_TOUCH} />
      <label id="xiangou" {...NOTE} horizontalCenter={0} y={168} />
      <commonLabelImage id="oldPrice" size={18} textColor={INK} horizontalCenter={0} y={196} {...NO_TOUCH} />
      <group width={184} height={52} horizontalCenter={0} bottom={12} {...NO_TOUCH}>
        <image id="priceBg" source="com_btn_yellow_png" {...ALL} />
        <commonLabelImage id="costlable" size={24} textColor={LIGHT} stroke={2} {...MIDDLE} />
        <label id="noBuyLb" {...NAME} textColor={BAD} {...MIDDLE} />
      </group>
      <Badge words="kou" size={18} x={6} y={48} width={74} height={32} />
      <image id="xinpin" source="sczl_font_xinp_png" right={4} y={46} {...NO_TOUCH} />
    </group>
  </skin>
);

export const TheSilkRoad2RendererSkin = () => (
  <ListRow width={632} height={112} name="title" text="desc" button="btn">
    <label id="jieduan" {...NOTE} x={206} y={18} />
    <label id="jindu" {...NOTE} right={190} y={18} />
    <label id="conditionLb" {...NOTE} textColor={BAD} x={350} y={66} />
  </ListRow>
);

export const TheSilkRoad3RendererSkin = () => (
  <ListRow width={632} name="title" rewards="list" note="xiangou" button="btn" />
);

export const TheSilkRoadTipSkin = () => (
  <skin {...ALL}>
    <GainedItems>
      <Heading id="txt1" dark y={150} />
      <label id="txt2" {...ON_DARK} horizontalCenter={0} y={206} />
      <theSlikRoad1Renderer id="item" horizontalCenter={0} y={260} />
      <Action id="jumpBtn" horizontalCenter={0} y={586} />
      <group id="selectImg" width={320} height={64} horizontalCenter={0} y={676} touchEnabled>
        <image source="com_img_gouxuank_png" width={40} height={40} x={10} verticalCenter={0} {...NO_TOUCH} />
        <image
          id="targetImg"
          source="com_img_gouxuan_png"
          width={40}
          height={40}
          x={10}
          verticalCenter={0}
          {...NO_TOUCH}
        />
        <label id="closeTipsLb" {...ON_DARK} textColor={GOLD} x={62} verticalCenter={0} {...NO_TOUCH} />
      </group>
    </GainedItems>
  </skin>
);
