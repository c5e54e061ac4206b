import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, BAD, Banner, NAME, Showcase, TEXT, Window } from '../../../../resource/skins/shared';

export const GifyTodayMainViewSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" name="今日馈赠" back="backBtn" height={800}>
      <group width={612} horizontalCenter={0} y={92}>
        <Banner picture="banner" words="今日充值，今日回礼" />
      </group>
      <group horizontalCenter={0} y={334} layout={horizontal({ gap: 6, verticalAlign: 'bottom' })}>
        <label text="今日累计充值" {...TEXT} size={24} />
        <label id="req" {...NAME} size={34} textColor={BAD} />
        <label text="元宝，即得" {...TEXT} size={24} />
      </group>
      <Showcase y={374}>
        <group horizontalCenter={0} y={43} layout={horizontal({ gap: 24 })}>
          {[0, 1, 2, 3].map(index => (
            <itemIconView id={`item${index}`} />
          ))}
        </group>
      </Showcase>
      <label id="goldLb" {...TEXT} horizontalCenter={0} y={626} />
      <Action id="goBtn" horizontalCenter={0} bottom={44} />
    </Window>
  </skin>
);
