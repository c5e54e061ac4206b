import { vertical } from 'skin/jsx-runtime';
import { ALL, Banner, HEADING, ListRow, NAME } from '../../../../resource/skins/shared';

export const LvGiftViewSkinSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="tips" time="leftTime" />
    <bitmapLabel id="bitmap" font="com_font_guizu_fnt" x={272} y={62} />
    <rectRollerView id="rectRoller" width="100%" top={240} bottom={30}>
      <scroller name="content" {...ALL} scrollPolicyH="off">
        <list id="list" layout={vertical({ gap: 8 })} selectable={false} />
      </scroller>
    </rectRollerView>
  </skin>
);

export const LvGiftItemRendererSkin = () => (
  <ListRow width={652} height={170} button="btnGet">
    <label id="lv" {...NAME} x={22} y={16} />
    <group id="list" x={22} y={66} width={420} height={88} />
    <commonLabelImage id="oldPrice" size={20} textColor={HEADING} x={170} y={16} />
    <commonLabelImage id="newPrice" size={20} textColor={HEADING} x={330} y={16} />
  </ListRow>
);
