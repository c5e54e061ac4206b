import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Card, Field, MIDDLE, NAME, ON_DARK } from '../../../resource/skins/shared';

/** Card of a role that the player can choose. */
const Role = ({ id, picture, name }: { id: string; picture: string; name: string }) => (
  <group id={id} width={260} height={340}>
    <Card {...ALL}>
      <image source={picture} width={224} height={250} horizontalCenter={0} y={18} />
      <label text={name} {...NAME} size={30} fontFamily="brush" horizontalCenter={0} bottom={22} />
    </Card>
  </group>
);

export const AvatarCreateSkin = () => (
  <skin {...ALL}>
    <image source="cj_bg_juese_jpg" {...ALL} touchEnabled />
    <label text="初入乱世" {...ON_DARK} size={64} fontFamily="brush" horizontalCenter={0} top={150} />
    <group {...MIDDLE} verticalCenter={-60} height={340} layout={horizontal({ gap: 36 })}>
      <Role id="lord" picture="card_曹操_png" name="主公" />
      <Role id="lady" picture="card_孙尚香_png" name="女主公" />
    </group>
    <group horizontalCenter={0} verticalCenter={190} height={64} layout={horizontal({ gap: 14 })}>
      <Field id="nameInput" width={400} />
      <button id="btnRandom" bgStr="com_btn_shuaxin_png" width={64} height={64} />
    </group>
    <Action id="login" label="进入游戏" width={300} height={84} horizontalCenter={0} verticalCenter={310} />
  </skin>
);
