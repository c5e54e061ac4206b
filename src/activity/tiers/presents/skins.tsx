import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, BAD, Card, NAME, TEXT, Window } from '../../../../resource/skins/shared';

export const GifyTodayMainViewSkin = () => (
  <skin {...ALL}>
    <Window shade="bg" name="今日馈赠" back="backBtn" height={760}>
      <image id="banner" width={612} height={220} horizontalCenter={0} y={92} />
      <group horizontalCenter={0} y={334} layout={horizontal({ gap: 6, verticalAlign: 'bottom' })}>
        <label text="今日累计充值" {...TEXT} size={24} />
        <label id="req" {...NAME} size={34} textColor={BAD} />
        <label text="元宝，即得" {...TEXT} size={24} />
      </group>
      <Card width={612} height={150} horizontalCenter={0} y={396}>
        <group horizontalCenter={0} verticalCenter={0} layout={horizontal({ gap: 40 })}>
          {[0, 1, 2, 3].map(index => (
            <itemIconView id={`item${index}`} />
          ))}
        </group>
      </Card>
      <label id="goldLb" {...TEXT} horizontalCenter={0} y={576} />
      <Action id="goBtn" horizontalCenter={0} bottom={44} />
    </Window>
  </skin>
);
