import { ALL, Dialog, TEXT } from '../../../resource/skins/shared';

export const TreasurePreviewSkin = () => (
  <skin {...ALL}>
    <Dialog height={880}>
      <label id="previewLb" {...TEXT} horizontalCenter={0} y={94} />
      <group id="itemGrp" width={570} horizontalCenter={0} top={140} bottom={40} />
    </Dialog>
  </skin>
);
