import { horizontal } from 'skin/jsx-runtime';
import { Action, ALL, Banner, Card, MIDDLE, NAME, NOTE } from '../../../../resource/skins/shared';

export const WeekendMainSkin = () => (
  <skin {...ALL}>
    <Banner picture="banner" slogan="slogan" time="cdLb" />
    {['第一天', '第二天', '第三天'].map((name, slot) => (
      <Card width="100%" height={154} y={246 + slot * 166}>
        <label text={name} {...NAME} x={24} verticalCenter={0} />
        {[0, 1].map(place => (
          <group x={116 + place * 104} width={90} height={90} verticalCenter={0}>
            <itemIconView id={`reward${2 * slot + place}`} {...MIDDLE} />
          </group>
        ))}
        <image id={`getImg${slot}`} source="com_font_ylq_png" x={338} verticalCenter={0} />
        <group
          id={`expendGrp${slot}`}
          width={200}
          height={36}
          right={14}
          y={20}
          layout={horizontal({ gap: 4, horizontalAlign: 'center', verticalAlign: 'middle' })}
        >
          <label id={`expendLb${slot}`} {...NOTE} />
          <image id={`expendIconImg${slot}`} width={34} height={34} />
          <label id={`expendCountLb${slot}`} {...NAME} size={22} />
        </group>
        <Action id={`goBuyBtn${slot}`} width={180} height={64} right={24} y={62} />
      </Card>
    ))}
  </skin>
);
