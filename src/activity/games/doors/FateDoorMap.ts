import { AvatarConfig } from '../../../common/players/AvatarConfig';
import { App } from '../../../core/App';
import { GameData } from '../../../core/GameData';
import { ObjectPool } from '../../../core/ObjectPool';
import type { Scope } from '../../../core/scope';
import { Group, Image, ItemRenderer, resources, UIEvent } from '../../../engine';
import type { IdleBattleUnit } from '../../../idle/field/IdleBattleUnit';
import { IdleUtils } from '../../../idle/IdleUtils';
import { centreMap } from '../../../modes/shared/map/camera';
import { distance, MapFigures, type Spot } from '../../../modes/shared/map/MapFigures';
import { type TileMapFile, WalkMap } from '../../../modes/shared/map/WalkMap';
import { Row, withSkin } from '../../../ui';
import { fatedoor } from './activity';
import { FateDoorConfig } from './FateDoorConfig';

const MAP_NAME = '20400';
/** The map's picture consists of blocks in these rows and columns. */
const [ROWS, COLUMNS] = [
  [0, 1],
  [0, 1, 2, 3],
];
const BLOCK = { width: 366, height: 500 };
const START: Spot = { x: 722, y: 516 };
/** Distance from which the player can pass a door. */
const REACH = 150;

interface Door extends Spot {
  /** Where a tap on the door leads the player, and where the arrows point. */
  walk: Spot;
  aim: Spot;
}

const door = (at: [number, number], walk: [number, number], aim = at): Door => ({
  x: at[0],
  y: at[1],
  walk: { x: walk[0], y: walk[1] },
  aim: { x: aim[0], y: aim[1] },
});

/** Doors of all floors. The first one leads outside. */
export const DOORS = [
  door([722, 920], [733, 880]),
  door([380, 850], [465, 806]),
  door([30, 420], [101, 519], [30, 520]),
  door([354, 140], [396, 261], [354, 190]),
  door([730, 80], [738, 197]),
  door([1108, 150], [1100, 259], [1108, 250]),
  door([1400, 400], [1360, 517], [1400, 500]),
  door([1200, 835], [1099, 835]),
];

/** Returns the doors of a floor, always with the one that leads outside. */
export function doorsOf(delivery: string | number = ''): number[] {
  const others = String(delivery).split(',').map(Number);
  return [...others.filter(id => id && DOORS[id]), 0];
}

const ME = 'me';
const DOOR = 'door';

/** Map of a floor. The player walks to the tapped door, and is then asked whether to pass it. */
export class FateDoorMap {
  readonly #walkMap = new WalkMap();
  readonly #arrows = new Group();
  readonly #figureLayer = new Group();
  readonly #figures: MapFigures;

  constructor(
    scope: Scope,
    container: Group,
    private readonly arrived: (door: number) => void,
  ) {
    const picture = new Group();
    for (const row of ROWS)
      for (const column of COLUMNS) {
        const place = { x: column * BLOCK.width, y: row * BLOCK.height };
        picture.addChild(Object.assign(new Image(`${MAP_NAME}_${row}_${column}_jpg`), place));
      }
    const layers = [picture, this.#arrows, this.#figureLayer];
    picture.touchEnabled = picture.touchChildren = this.#arrows.touchEnabled = this.#arrows.touchChildren = false;
    for (const layer of layers) container.addChild(layer);
    scope.onEnd(() => container.removeChildren());
    const kinds = { [DOOR]: FateDoorEff, [ME]: FateDootUnit };
    const approach = (_: string, id: number) => this.#approach(id);
    this.#figures = new MapFigures(scope, this.#figureLayer, kinds, approach, {
      own: () => this.#me,
      groundTapped: ({ x, y }) => this.#walkMap.isOpen(x, y) && this.#figures.walk(ME, 0, { x, y }),
    });
    scope.wait(resources.load(`${MAP_NAME}_json`), (file: TileMapFile) => {
      this.#walkMap.setData(file);
      const size = { width: this.#walkMap.getMapWidth(), height: this.#walkMap.getMapHeight() };
      for (const layer of layers) Object.assign(layer, size);
      scope.every(0, () => this.#me && centreMap(layers, this.#me, { within: container }));
      this.initData();
    });
  }

  get #me() {
    return this.#figures.find(ME, 0);
  }

  /** Shows the current floor, with the player in the middle. */
  initData(): void {
    if (!this.#walkMap.getMapWidth()) return;
    // `t` is the current floor.
    const { parVer, t } = fatedoor.data;
    const doors = doorsOf(FateDoorConfig.getFloor(parVer, t)?.delivery);
    this.#arrows.removeChildren();
    this.#figures.clear();
    for (const id of doors) {
      this.#arrows.addChild(new FateDoorArraw(id));
      this.#figures.put(DOOR, id, { ...DOORS[id]!, id });
    }
    this.#figures.put(ME, 0, START);
  }

  #approach(id: number): void {
    const { walk } = DOORS[id]!;
    const me = this.#me!;
    const ask = () => {
      const near = DOORS.findIndex(({ x, y }) => Math.abs(me.x - x) < REACH && Math.abs(me.y - y) < REACH);
      if (near >= 0) this.arrived(near);
    };
    // Without a distance to walk, the question appears at once.
    if (distance(me, walk)) this.#figures.walk(ME, 0, walk, ask);
    else ask();
  }
}

/** Distances between arrows, from the player to the first arrow, and from that arrow to the exit's label. */
const [GAP, FIRST_ARROW, LABEL] = [130, 100, 120];
const DEGREES = 180 / Math.PI;

/** Arrows on the floor from the middle to a door. */
export class FateDoorArraw extends Group {
  constructor(id: number) {
    super();
    const { aim } = DOORS[id]!;
    const length = distance(START, aim);
    const rotation = Math.atan2(aim.y - START.y, aim.x - START.x) * DEGREES - 90;
    Object.assign(this, { ...START, width: 30, anchorOffsetX: 15, rotation });
    const arrows = id ? Math.floor(length / GAP) : 1;
    for (let step = 0; step < arrows; step++)
      this.addChild(Object.assign(new Image('myzm_img_fxjt_png'), { y: FIRST_ARROW + step * GAP }));
    if (!id) this.addChild(Object.assign(new Image('myzm_fonts_ck_png'), { x: -18, y: FIRST_ARROW + LABEL }));
  }
}

/** A light of a door: an animation in a group of the skin. */
interface Light {
  group: 'EffGp1' | 'EffGp2';
  clip: string;
  scale: [x: number, y: number];
}

const PORTAL = 'myzm_mc_csm';
const portal = (outer: [number, number], inner: [number, number]): Light[] => [
  { group: 'EffGp1', clip: PORTAL, scale: outer },
  { group: 'EffGp2', clip: PORTAL, scale: inner },
];
const [CORNER, SIDE, BACK] = [
  portal([1.05, 1.47], [0.75, 1.05]),
  portal([0.84, 1.75], [0.6, 1.25]),
  portal([1.4, 1.4], [1, 1]),
];
/** Lights of the doors, in the order of `DOORS`. */
const LIGHTS: Light[][] = [
  [{ group: 'EffGp2', clip: 'myzm_mc_ck', scale: [1, 1] }],
  ...[CORNER, SIDE, CORNER, BACK, CORNER, SIDE, CORNER],
];

/** A door with its light. */
export class FateDoorEff extends withSkin(Row<Spot & { id: number }>, 'FateDoorEffSkin') {
  constructor() {
    super();
    Object.assign(this, { anchorOffsetX: 108, anchorOffsetY: 104 });
  }

  protected override draw({ id }: Spot & { id: number }): void {
    for (const { group, clip, scale } of LIGHTS[id]!) {
      [this[group].scaleX, this[group].scaleY] = scale;
      this.scope.clip(this[group], clip);
    }
  }
}

const DOWN = 2;
const FEET_AT = { x: 50, y: 140 };

/** Figure of the player, as in the city. */
export class FateDootUnit extends withSkin(ItemRenderer<Spot>, 'FateDootUnitSkin') {
  #unit?: IdleBattleUnit;

  constructor() {
    super();
    Object.assign(this, {
      anchorOffsetX: FEET_AT.x,
      anchorOffsetY: FEET_AT.y,
      touchEnabled: false,
      touchChildren: false,
    });
    this.onPermanent(UIEvent.ADDED, this.#showFigure, this);
    this.onPermanent(UIEvent.REMOVED, this.#removeFigure, this);
  }

  #showFigure(): void {
    // Type 3 of the appearances is the figure.
    const skin = AvatarConfig.show[App.UserData.avatar.wearable[3] ?? 0]?.model;
    const { picture } = GameData.config['skin_base']?.[skin ?? ''] ?? {};
    if (this.#unit || !picture) return;
    this.#unit = ObjectPool.pop<IdleBattleUnit>('IdleBattleUnit');
    Object.assign(this.#unit, FEET_AT);
    this.mgp.addChild(this.#unit);
    this.#unit.initModel(`${skin}_${picture}`, 3);
    this.doAction('stand', DOWN);
  }

  doAction(action: 'stand' | 'move', side = this.#unit?.side ?? DOWN): void {
    if (!this.#unit) return;
    this.#unit.side = side;
    this.#unit.doAction(action, undefined, true);
  }

  stand(): void {
    this.doAction('stand');
  }

  /** Lets the figure run towards a spot. */
  head({ x, y }: Spot): void {
    this.doAction('move', IdleUtils.getRotateSide(this.x, this.y, x, y));
  }

  #removeFigure(): void {
    this.#unit?.close();
    this.#unit = undefined;
  }
}
