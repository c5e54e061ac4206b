/** Animated decorations of the city. */

import type { Path } from './Roaming';

type Part = 'bwcgp' | 'hdgp' | 'tjpgp' | 'jxggp' | 'xsgp' | 'xbgp';

export interface PlacedClip {
  name: string;
  x: number;
  y: number;
}

/** Clips on buildings, below their name plates. */
export const BUILDING_CLIPS: [part: Part, clip: PlacedClip][] = [
  ['bwcgp', { name: 'bi_wu_chang_shi_bing', x: 111, y: 165 }],
  ['hdgp', { name: 'zjm_img_hddt_tx', x: 0, y: -20 }],
  ['tjpgp', { name: 'zjm_img_tjp_tx', x: 0, y: -65 }],
  ['jxggp', { name: 'zjm_img_jxg_tx', x: 0, y: 0 }],
  ['xsgp', { name: 'zjm_img_xus_tx', x: 0, y: 0 }],
  ['xbgp', { name: 'zjm_mc_csz', x: 0, y: -85 }],
];

const HALL_GUARD = 'yuan_zheng_da_ting_shi_bing';
const GATE_GUARD = 'cheng_men_shi_bing';

export const MAP_CLIPS: PlacedClip[] = [
  { name: HALL_GUARD, x: 351, y: 786 },
  { name: GATE_GUARD, x: 480, y: 1210 },
  { name: 'zjm_mc_sm', x: 0, y: 1225 },
];

/** Two shoals of fish in the moat, which appear a little later than the rest. */
export const SHOALS: PlacedClip[] = [
  { name: 'yuqun1', x: 480, y: 1270 },
  { name: 'yuqun2', x: 480, y: 1280 },
];
export const SHOALS_AFTER_MS = 1000;

/** Returns the clips of a wide map. On a scaled map, the gate is at another height. */
export const wideClips = (scale: number): PlacedClip[] => [
  { name: HALL_GUARD, x: 1020, y: 650 },
  { name: GATE_GUARD, x: 1135, y: scale > 1 ? 1050 : 1000 },
];

// ---- moving figures and clouds ---------------------------------------------------------------------------------------

interface Flight extends Path {
  part: 'downBird' | 'downHe' | 'upBird';
  clip: string;
  /** Start and end on wide maps. */
  wideFrom: Path['from'];
  wideTo?: Path['to'];
}

export const BIRDS: Flight[] = [
  {
    part: 'downBird',
    clip: 'xiang_xia_bird',
    from: { x: 1100, y: 420 },
    wideFrom: { x: 2376, y: 420 },
    to: { x: -122, y: 870 },
    ms: 35_000,
  },
  {
    part: 'downHe',
    clip: 'xiang_xia_he',
    from: { x: 994, y: 190 },
    wideFrom: { x: 2100, y: 190 },
    to: { x: -50, y: 600 },
    wait: 8000,
    ms: 30_000,
  },
  {
    part: 'upBird',
    clip: 'xiang_shang_bird',
    from: { x: -20, y: 1200 },
    wideFrom: { x: -180, y: 1200 },
    to: { x: 980, y: 700 },
    wideTo: { x: 2400, y: 700 },
    wait: 10_000,
    ms: 35_000,
  },
];

/** People on the bridge and in front of the market. */
export const WALKS: (Path & { clip: string })[] = [
  { clip: 'zjm_mc_xingren1', from: { x: 458, y: 1226 }, to: { x: 458, y: 1560 }, ms: 26_000 },
  { clip: 'zjm_mc_xingren2', from: { x: 504, y: 1580 }, to: { x: 504, y: 1226 }, ms: 24_000 },
  { clip: 'zjm_mc_xingren3', from: { x: 618, y: 1112 }, to: { x: 812, y: 1112 }, ms: 15_000 },
];

interface Drift extends Path {
  picture: string;
  /** Distance to a second copy of the cloud on its right. */
  ahead?: number;
}

const horizontal = (y: number, from: number, to: number) => ({ from: { x: from, y }, to: { x: to, y } });

/** Pictures and vertical positions of clouds. On wide maps, `wideX` is the start relative to the map's left edge. */
const CLOUDS = [
  { picture: 'zjmtx_mc_yun_001_png', y: 116, ms: 20_000, wideX: -541, wideY: 50 },
  { picture: 'zjmtx_mc_yun_002_png', y: 243, ms: 30_000, wideX: -191, wideY: 177 },
  { picture: 'zjmtx_mc_yun_003_png', y: 355, ms: 30_000, wideX: -471, wideY: 289 },
];

/** Returns pairs of equal clouds. When a pair jumps back, one cloud replaces the other, so players see no jump. */
export const drifts = (): Drift[] =>
  CLOUDS.map(({ picture, y, ms }) => ({ picture, ms, ...horizontal(y, -470, 476), ahead: 946 }));

const WIDE_MIDDLE = 1200;

export function wideDrifts(stageWidth: number, groundWidth: number): Drift[] {
  const left = (stageWidth - groundWidth) / 2;
  return CLOUDS.flatMap(({ picture, ms, wideX, wideY }) => [
    { picture, ms, ...horizontal(wideY, left + wideX, WIDE_MIDDLE) },
    { picture, ms, ...horizontal(wideY, WIDE_MIDDLE, left + groundWidth) },
  ]);
}
