import { Action, ALL, Badge, Banner, Dialog, HEADING, ListRow, NAME, NOTE } from '../../../resource/skins/shared';

// ---- exchange -------------------------------------------------------------------------------------------------------

export const act10090MainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="time" />
    <button id="btn1" width={200} height={64} horizontalCenter={-110} y={238} />
    <button id="btn2" width={200} height={64} horizontalCenter={110} y={238} />
    <group id="listGrp" width="100%" top={312} bottom={30} />
  </skin>
);

export const act10090ItemSkin = () => (
  <skin width={652} height={136}>
    <image source="com_img_row_png" {...ALL} />
    <itemIconView id="item1" x={22} verticalCenter={0} />
    <label text="+" {...NAME} size={34} x={126} verticalCenter={0} />
    <itemIconView id="item2" x={152} verticalCenter={0} />
    <image source="com_img_jiantou_png" width={40} height={40} x={262} verticalCenter={0} />
    <itemIconView id="item3" x={314} verticalCenter={0} />
    <label id="countLb" {...NOTE} textAlign="center" width={180} right={8} y={18} />
    <Action id="btn" width={160} height={64} right={18} bottom={16} />
  </skin>
);

// ---- discounts ------------------------------------------------------------------------------------------------------

export const act10114MainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="time" help="helpBtn" />
    <label id="freeLb" {...NAME} x={20} y={258} />
    <commonLabelImage id="costLb" size={22} textColor={HEADING} x={20} y={254} />
    <Action id="showBtn" label="预览" paint="green" width={130} height={64} right={190} y={238} />
    <Action id="refreshBtn" width={170} height={64} right={10} y={238} />
    <group id="listGrp" width="100%" top={312} bottom={30} />
  </skin>
);

export const act10114itemSkin = () => (
  <ListRow width={652} height={130} icon="itemIV" note="limitLb" button="buyBtn">
    <label id="nameLb" {...NAME} x={116} y={26} />
    <commonLabelImage id="price" size={22} textColor={HEADING} x={116} y={66} />
    <Badge words="discount" x={350} y={18} width={84} height={34} />
  </ListRow>
);

export const act10114ShowSkin = () => (
  <skin {...ALL}>
    <Dialog height={640}>
      <group id="listGrp" width={600} top={100} bottom={36} horizontalCenter={0} />
    </Dialog>
  </skin>
);
