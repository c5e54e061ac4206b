import { ALL, Dialog, MIDDLE, NO_TOUCH, TEXT } from '../../../resource/skins/shared';

/** Effects of a slot: a glow while the light is on it, and a ring and a glow that flash when the light arrives. */
export const Lit = ({ size }: { size: number }) => {
  const centred = { anchorOffsetX: size / 2, anchorOffsetY: size / 2, x: size / 2, y: size / 2 };
  const hidden = { visible: false, ...NO_TOUCH };
  return [
    <image id="effectImg" source="hd_img_guangyun_png" width={size + 24} height={size + 24} {...MIDDLE} {...hidden} />,
    <image id="effectImg1" source="hd_img_guanghuan_png" width={size} height={size} {...centred} {...hidden} />,
    <image id="effectImg2" source="hd_img_guangyun_png" {...ALL} {...hidden} />,
  ];
};

export const TreasurePreviewSkin = () => (
  <skin {...ALL}>
    <Dialog height={880}>
      <label id="previewLb" {...TEXT} horizontalCenter={0} y={94} />
      <group id="itemGrp" width={570} horizontalCenter={0} top={140} bottom={40} />
    </Dialog>
  </skin>
);
