import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, ListRow, NAME, NOTE } from '../../../../resource/skins/shared';

export const RecruitGiftMainViewSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="tipsLb" time="cdLb" help="helpBtn" />
    <group horizontalCenter={0} y={238} height={64} layout={horizontal({ gap: 16 })}>
      <Action id="recruitBtn" height={64} />
      <Action id="fettersBtn" height={64} />
    </group>
    <group id="recruitGrp" width="100%" top={312} bottom={30} />
    <group id="fetterGrp" width="100%" top={312} bottom={30} />
  </skin>
);

export const RecruitGiftRecruitItemRendererSkin = () => (
  <ListRow width={652} height={160} name="missionLb" rewards="itemGrp" note="processLb" button="getBtn">
    <Action id="jumpBtn" paint="green" width={160} height={64} right={18} verticalCenter={14} />
    {/* The caption "recruit": hidden, because the name of the task already says so. */}
    <label id="titleLb" visible={false} />
  </ListRow>
);

export const RecruitGiftFettersItemRendererSkin = () => (
  <skin width={652} height={190}>
    <Card {...ALL} />
    <label id="titleLb" {...NAME} x={22} y={14} width={420} maxLines={1} />
    <group id="itemGrp" x={22} y={56} width={340} height={124} />
    <image source="com_img_inset_png" x={370} y={60} width={96} height={96} />
    <itemIconView id="itemIV" x={374} y={64} />
    <label id="processLb" {...NOTE} textAlign="center" width={160} right={14} y={28} />
    <Action id="getBtn" width={150} height={64} right={16} verticalCenter={14} />
    <Action id="jumpBtn" paint="green" width={150} height={64} right={16} verticalCenter={14} />
  </skin>
);

export const RecruitGiftFettersItemItemRendererSkin = () => (
  <skin width={92} height={122}>
    <itemIconView id="itemIV" x={2} y={2} />
    <image id="targetImg" source="com_img_gouxuan_png" width={36} height={36} right={0} y={0} touchEnabled={false} />
  </skin>
);
