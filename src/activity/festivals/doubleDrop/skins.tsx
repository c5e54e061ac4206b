import { ALL, Banner, ListRow, NAME, NOTE, TEXT } from '../../../../resource/skins/shared';

export const DoubleDropMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="bannerImg" slogan="slogan" time="cdLb" help="helpBtn" />
    <label id="tipsLb" {...TEXT} x={20} y={244} />
    <group id="itemGrp" width="100%" top={284} bottom={30} />
  </skin>
);

export const DoubleDropItemSkin = () => (
  <ListRow width={652} height={130} button="jumpBtn">
    <image id="iconImg" x={16} width={92} height={92} verticalCenter={0} />
    <label id="titleLb" {...NAME} x={126} y={28} width={330} maxLines={1} />
    <label id="descLb" {...NOTE} x={126} y={70} width={330} maxLines={2} />
    <label id="limitLb" {...NOTE} textAlign="center" width={180} right={8} y={8} />
  </ListRow>
);

/** The effect is at 113.5, 67 in `effectGrp`, whose position moves it to the middle of the skin. */
export const DoubleDropEffectComponentSkin = () => (
  <skin width={120} height={50} rotation={-3} touchEnabled={false}>
    <group id="effectGrp" x={60 - 113.5} y={25 - 67} />
  </skin>
);
