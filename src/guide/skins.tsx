import { vertical } from 'skin/jsx-runtime';
import { ALL, Card, Choice, Dialog, NAME, NO_TOUCH, TEXT } from '../../resource/skins/shared';

export const GuideHandSkin = () => (
  <skin width={120} height={120}>
    <image
      id="bg"
      source="guide_img_ring_png"
      width={120}
      height={120}
      anchorOffsetX={60}
      anchorOffsetY={60}
      x={60}
      y={60}
    />
    <image id="hand" source="guide_img_hand_png" x={50} y={52} />
  </skin>
);

export const GuideTipSkin = () => (
  <skin
    width={360}
    minHeight={84}
    layout={vertical({ paddingLeft: 24, paddingTop: 16, paddingBottom: 16, verticalAlign: 'middle' })}
  >
    <image source="com_img_row_png" {...ALL} includeInLayout={false} />
    <label id="tipdes" {...TEXT} width={312} />
  </skin>
);

export const GuideSkin = () => (
  <skin {...ALL}>
    <rect id="bg" {...ALL} fillColor={0} fillAlpha={0} touchEnabled />
  </skin>
);

export const GuideTipViewSkin = () => (
  <skin {...ALL}>
    <Dialog width={560} height={340}>
      <label id="labShow" {...TEXT} width={480} textAlign="center" horizontalCenter={0} y={112} lineSpacing={12} />
      <Choice no="btnRe" yes="btnOk" />
    </Dialog>
  </skin>
);

/** The panel is wider than its text, because the hand points at its middle. It ends before the city's gate. */
const MISSION = { width: 310, height: 104 };

export const GuideMissionSkin = () => (
  <skin width={500} height={MISSION.height} touchThrough>
    <Card
      id="grpClick"
      {...MISSION}
      touchEnabled
      layout={vertical({ gap: 16, paddingLeft: 16, verticalAlign: 'middle' })}
    >
      <label id="desc1" {...NAME} size={22} width={290} />
      <label id="desc2" {...TEXT} size={20} width={290} />
    </Card>
    <group id="effectgp" {...MISSION} {...NO_TOUCH} />
  </skin>
);
