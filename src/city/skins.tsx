import { horizontal, tile, vertical } from 'skin/jsx-runtime';
import { CITY_MAP, CITY_PLACES, WIDE_PLACES } from '../../resource/art/places/city';
import { ALL, ON_DARK, RISING } from '../../resource/skins/shared';

/** Bottom margin above the bottom bar. */
const BOTTOM_MARGIN = 170;
/** Top margin below the top bar. */
const TOP_MARGIN = 112;

const PICTURES: Record<keyof typeof CITY_PLACES, string> = {
  xb: 'zjm_img_czmb_png',
  guoqi: 'zjm_img_gqg_png',
  yz: 'zjm_img_yzdt_png',
  hd: 'zjm_img_hddt_png',
  jxg: 'zjm_img_jxg_png',
  bwc: 'zjm_img_bwc_png',
  tjp: 'zjm_img_tjp_png',
  xs: 'zjm_img_xus_png',
};

/** How far up the expedition hall has its name plate on wide maps. At the usual place, the arena would hide it. */
const BEFORE_ARENA = 40;

/** Returns the layout of entrances in columns. */
const column = (count: number) =>
  tile({ columnWidth: 89, rowHeight: 97, horizontalGap: 0, verticalGap: 0, requestedColumnCount: count });

/** Returns the properties that move a part to the left edge on wide stages. */
const toLeft = (left: number, more: object = {}) => ({ wide: { right: Number.NaN, left, ...more } });

type Name = keyof typeof CITY_PLACES;
const NAMES = Object.keys(CITY_PLACES) as Name[];

const PLATE = { width: 150, height: 44 };
/** How far a name plate extends below its building. */
const PLATE_OVERHANG = 16;

interface Position {
  /** Middle of the building, and its lower edge. */
  x: number;
  foot: number;
  /** Distance from the building's lower edge up to that of its name plate. */
  plate: number;
}

const onMap = (name: Name): Position => ({ x: CITY_PLACES[name].x, foot: CITY_PLACES[name].y, plate: -PLATE_OVERHANG });
const onWideMap = (name: Name): Position => ({
  x: WIDE_PLACES[name].x,
  foot: WIDE_PLACES[name].y + CITY_PLACES[name].h / 2,
  plate: name === 'yz' ? BEFORE_ARENA : -PLATE_OVERHANG,
});

/** Share of a picture's width that the building fills, without the empty corners. */
const BODY = 0.8;

/** Returns the part of a building that takes taps. Roofs that reach over the names of other buildings take none. */
function body(name: Name, positionOf: (name: Name) => Position) {
  const { w, h } = CITY_PLACES[name];
  const position = positionOf(name);
  const plateEdges = NAMES.slice(0, NAMES.indexOf(name))
    .map(positionOf)
    .filter(({ x }) => Math.abs(x - position.x) < (w * BODY + PLATE.width) / 2)
    .map(({ foot, plate }) => foot - plate - (position.foot - h));
  const y = Math.max(0, ...plateEdges);
  return { y, height: h - y };
}

/** Building with its name plate, which leads to a hall. */
const Building = ({ name }: { name: Name }) => {
  const { x, y, w, h } = CITY_PLACES[name];
  const wide = WIDE_PLACES[name];
  return (
    <group
      id={`${name}gp`}
      width={w}
      height={h}
      anchorOffsetX={w / 2}
      anchorOffsetY={h / 2}
      horizontalCenter={x - CITY_MAP.width / 2}
      verticalCenter={y - h / 2 - CITY_MAP.height / 2}
      touchThrough
      when={{ wide: { horizontalCenter: wide.x, verticalCenter: wide.y } }}
    >
      <image source={PICTURES[name]} width={w} height={h} touchEnabled={false} />
      {name === 'xs' && <image id="xushiCan" source="zjm_img_xscan_png" x={w - 62} y={18} visible={false} />}
      <rect
        fillAlpha={0}
        width={w * BODY}
        horizontalCenter={0}
        {...body(name, onMap)}
        when={{ wide: body(name, onWideMap) }}
      />
      <cityItemRenderer
        id={`${name}Btn`}
        skinName="CityBtn"
        horizontalCenter={0}
        bottom={-PLATE_OVERHANG}
        touchChildren={false}
        when={{ wide: { bottom: onWideMap(name).plate } }}
      />
    </group>
  );
};

/** Button for online gifts, with its name and the time until the next one. Also used on the idle battlefield. */
export const GiftButton = ({ top }: { top: number }) => (
  <group id="onlineGiftGrp" left={12} top={top} width={90} height={98} visible={false}>
    <button id="onlineGiftBtn" bgStr="zjm_btn_zxlb_png" width={90} height={90} />
    <label id="txt" {...ON_DARK} size={18} horizontalCenter={0} y={62} touchEnabled={false} />
    <label id="onlineGiftCdLb" {...ON_DARK} size={18} textColor={RISING} horizontalCenter={0} y={84} />
  </group>
);

export const CitySkin = () => (
  <skin {...ALL} states="phone wide">
    <scroller id="map" {...ALL} bounces={false}>
      <group>
        <group id="mapct" width={CITY_MAP.width} height={CITY_MAP.height}>
          <image id="bgimg" width={CITY_MAP.width} height={CITY_MAP.height} />
          {NAMES.map(name => (
            <Building name={name} />
          ))}
          {['downBird', 'downHe', 'upBird'].map(id => (
            <group id={id} includeInLayout={false} touchEnabled={false} />
          ))}
        </group>
      </group>
    </scroller>
    <GiftButton top={TOP_MARGIN} />
    <group id="actlist" right={6} top={TOP_MARGIN} touchThrough when={toLeft(108)} />
    {/* This column is at the bottom, because below the top row it would cover a roof. */}
    <group
      id="rightActBox"
      right={8}
      bottom={BOTTOM_MARGIN + 102}
      touchThrough
      when={toLeft(6, { top: TOP_MARGIN + 112, bottom: Number.NaN })}
    >
      <group id="actRight" touchThrough layout={column(1)} when={{ wide: { layout: column(2) } }} />
    </group>
    <list
      id="featuresList"
      left={6}
      bottom={BOTTOM_MARGIN}
      layout={vertical({ gap: 0 })}
      useVirtualLayout={false}
      selectable={false}
      // On wide stages, `actRight` is above this list. Two columns keep the list low enough.
      when={toLeft(10, { layout: tile({ horizontalGap: 6, verticalGap: 10, requestedColumnCount: 2 }) })}
    />
    <group id="actdown" right={8} bottom={BOTTOM_MARGIN} layout={horizontal({ gap: 5 })} touchThrough />
    <playOpenComponent id="playOpen" left={0} top={TOP_MARGIN + 116} when={{ wide: { top: 400 } }} isShow />
    {/* The card covers the name of the icon that it advertises, but no part of the next icon. */}
    <image
      id="firstChargeImg"
      source="zjm_img_sckp_png"
      x={420}
      y={170}
      anchorOffsetX={72}
      anchorOffsetY={-67}
      visible={false}
      touchEnabled
    />
  </skin>
);

export const CityBtn = () => (
  <skin {...PLATE} states="lock unlock">
    <image id="bg" source="zjm_img_mingpai_png" {...ALL} />
    <image id="btnName" horizontalCenter={0} verticalCenter={-2} />
    <image source="com_img_suo_png" in="lock" scale={0.5} left={-4} top={-6} />
    <image id="imgRed" source="com_img_hongdian_png" right={-4} top={-6} visible={false} />
  </skin>
);

export const FeaturesItemRendererSkin = () => (
  <skin width={66} height={58}>
    <button id="icon" width={62} height={58} horizontalCenter={0} />
  </skin>
);

export const ActivityItemSkin = () => (
  <skin width={80} height={98} states="top right">
    <group id="box" width={80} height={94} x={40} y={47} anchorOffsetX={40} anchorOffsetY={47}>
      <image id="iconImg" width={72} height={72} horizontalCenter={0} y={0} />
      <group id="icon" width={90} height={90} horizontalCenter={0} y={-9} touchEnabled={false} touchChildren={false} />
      {/* The icons of `actdown` are scaled down, so the text of this state is larger. */}
      <label id="txt" {...ON_DARK} size={18} when={{ right: { size: 22, y: 54 } }} horizontalCenter={0} y={58} />
      <image id="red" source="com_img_hongdian_png" right={2} top={0} visible={false} />
      <group id="time" width={120} height={20} x={40} y={78} anchorOffsetX={60} when={{ right: { y: 80 } }}>
        <label
          id="timeTxt"
          {...ON_DARK}
          size={18}
          when={{ right: { size: 22 } }}
          textColor={RISING}
          horizontalCenter={0}
        />
      </group>
    </group>
  </skin>
);
