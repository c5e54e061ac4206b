import { QUESTION } from '../../common/ask';
import { App } from '../../core/App';
import { GameEvent } from '../../core/EventMgr';
import { ui } from '../../core/ui';
import { BaseUiView, type WideLayout } from '../../core/views/BaseUiView';
import { CENTRAL_PLAINS } from '../../core/views/screens';
import { Group, Image, resources, Scroller } from '../../engine';
import { mirroredEdge } from '../shared/map/camera';
import { distance, type MapFigure, MapFigures, type Spot } from '../shared/map/MapFigures';
import { CentralPlainsCity } from './CentralPlainsCity';
import { CentralPlainsRider, type Marcher } from './CentralPlainsUnit';
import { arriveCity, CentralPlainsEvent, centralPlains, knownPlayers, me, myCity } from './mode';
import { cityRow, rule, spotOf } from './plains';
import type { CentralPlainsCityVo, CentralPlainsMoveVo } from './types';

/** The pictures of the map, from left to right. */
const MAP_PICTURES = ['zlzy_bg_ddt1_jpg', 'zlzy_bg_ddt2_jpg', 'zlzy_bg_ddt3_jpg'];
const PICTURE_SIZE = { width: 720 };
/** Least size of the map, which applies until its pictures have loaded. */
const MIN_SIZE = { minWidth: 2160, minHeight: 1558 };
/** Windows about a city: a question, a foreign city, a city with its defenders, a home city, bonuses for defenders. */
const CITY_WINDOWS = [QUESTION, 47015, 47009, 47010, 47017];
const GUIDE_CLIP = 'zyhd_mc_ydlz';
const GUIDE_SIZE = { width: 640, height: 200 };
const GUIDE_MS = 3000;

const endOf = ({ ex: x, ey: y }: CentralPlainsMoveVo): Spot => ({ x, y });

/** Returns the current position of a marching player. */
function positionOf(march: CentralPlainsMoveVo): Spot {
  const { sx: x, sy: y, mv, age } = march;
  const end = endOf(march);
  const total = distance({ x, y }, end);
  const marched = (Number(rule('moveRate')) * (age?.passed ?? 0)) / 1000;
  const progress = total ? Math.min(1, mv + marched / total) : 1;
  return { x: x + (end.x - x) * progress, y: y + (end.y - y) * progress };
}

/** Whether a march is unchanged. One without distance counts as new: it follows a tap on the current city. */
const isSame = (march: CentralPlainsMoveVo, last?: CentralPlainsMoveVo): boolean => {
  if (march === last) return true;
  const hasDistance = march.sx !== march.ex || march.sy !== march.ey;
  return hasDistance && (['sx', 'sy', 'ex', 'ey', 'mv'] as const).every(key => march[key] === last?.[key]);
};

/** Map of the country. A tap on a city starts a march there. */
export class CentralPlainsBigMapView extends BaseUiView {
  override readonly wide: WideLayout = { width: 2160, within: CENTRAL_PLAINS };
  readonly scroller = new Scroller();
  readonly scviewport = new Group();
  readonly groundGp = new Group();
  readonly cityGp = new Group();
  readonly unitGp = new Group();
  readonly cityRecord = new Map<number, CentralPlainsCity>();
  #figures!: MapFigures;
  /** Current march of each figure. */
  readonly #marches = new Map<number, CentralPlainsMoveVo>();
  /** Whether the player has locked the map on his figure, and whether he is marching. */
  #isLocked = false;
  #isMarching = false;
  /** Whether a redraw is due. Hundreds of movements may arrive per second, so the map is drawn once per frame. */
  #needsDraw = false;

  constructor() {
    super();
    this.setResGp('release_centralplains');
    Object.assign(this.scroller, { horizontalCenter: 0, percentHeight: 100, bounces: false });
    this.scroller.viewport = this.scviewport;
    this.addChild(this.scroller);
    Object.assign(this.groundGp, { touchEnabled: true, ...MIN_SIZE });
    this.cityGp.touchThrough = true;
    this.unitGp.touchEnabled = this.unitGp.touchChildren = false;
    for (const layer of this.#layers) this.scviewport.addChild(layer);
    for (const [index, source] of MAP_PICTURES.entries())
      this.groundGp.addChild(Object.assign(new Image(source), { x: index * PICTURE_SIZE.width }));
    this.groundGp.addChild(mirroredEdge(MAP_PICTURES[0]!, 0, PICTURE_SIZE));
    this.groundGp.addChild(mirroredEdge(MAP_PICTURES.at(-1)!, MIN_SIZE.minWidth, PICTURE_SIZE));
  }

  get #layers(): Group[] {
    return [this.groundGp, this.cityGp, this.unitGp];
  }

  override open(): void {
    super.open();
    this.parent?.setChildIndex(this, 0);
    this.#figures = new MapFigures(this.scope, this.unitGp, { player: CentralPlainsRider }, undefined, {
      own: () => this.#me,
    });
    this.#isLocked = false;
    this.#allowScrolling(true);
    const { scope } = this;
    this.#fit();
    scope.on(GameEvent.GAME_RESIZE, this.#fit, this);
    scope.onEnd(() => this.#clear());
    scope.tap(this.groundGp, () => ui.toast(App.tr(14475)));
    scope.on(CentralPlainsEvent.CHANGE_FOLLOW, ({ data }) => this.#lockOnPlayer(data));
    scope.on(CentralPlainsEvent.CAMP_CITY_PUSH, ({ data = [] }) => this.#showFights(data));
    centralPlains.follow(scope, () => {
      this.#needsDraw = true;
    });
    this.#centreOnPlayer();
    // The size of the map is known only when its pictures have loaded.
    scope.wait(Promise.all(MAP_PICTURES.map(part => resources.load(part))), () => this.#centreOnPlayer());
    scope.every(0, this.#onFrame, this);
    this.#onFrame();
    // `fi` is set when the player sees the country for the first time.
    if (centralPlains.data.fi) this.#showGuide();
  }

  /** Closes the windows about cities, which would stay open without the map. */
  override close(): void {
    for (const view of CITY_WINDOWS) App.ViewMgr.close(view);
  }

  #clear(): void {
    this.#isMarching = false;
    this.cityGp.removeChildren();
    this.cityRecord.clear();
    this.#marches.clear();
  }

  get #me(): MapFigure<Marcher> | undefined {
    return this.#figures.find('player', me());
  }

  /** Fills the whole page with the map. If the page is wider than the map, the map is centred. */
  #fit(): void {
    const stage = App.StageUtils.getStage();
    const width = stage.width + stage.sideSpace * 2;
    this.scroller.width = width;
    for (const layer of this.#layers) layer.x = Math.max(0, (width - MIN_SIZE.minWidth) / 2);
  }

  // ---- scrolling --------------------------------------------------------------------------------------------------

  #centreOn({ x, y }: Spot): void {
    const { scviewport: view, scroller } = this;
    const shift = (at: number, room: number, size: number) =>
      Math.min(Math.max(at - room / 2, 0), Math.max(size - room, 0));
    view.scrollH = shift(x, scroller.width, view.contentWidth);
    view.scrollV = shift(y, scroller.height, view.contentHeight);
  }

  #allowScrolling(on: boolean): void {
    this.scroller.stopAnimation();
    this.scroller.scrollPolicyH = this.scroller.scrollPolicyV = on ? 'auto' : 'off';
  }

  /** Moves the map to the player's figure and prevents dragging, or allows dragging again. */
  #lockOnPlayer(on: boolean): void {
    this.#isLocked = on;
    this.#allowScrolling(!on);
    if (on) this.#centreOnPlayer();
  }

  #centreOnPlayer(): void {
    const own = centralPlains.data.mvm[me()];
    if (own) this.#centreOn(positionOf(own));
  }

  #onFrame(): void {
    if (this.#needsDraw) this.#draw();
    this.#needsDraw = false;
    if (this.#me && this.#isMarching) this.#centreOn(this.#me);
  }

  // ---- marches ----------------------------------------------------------------------------------------------------

  #draw(): void {
    this.#drawCities();
    const players = knownPlayers(centralPlains.data.mvm);
    // Players inside a city are invisible.
    for (const { pnl = [] } of Object.values(centralPlains.data.ctm)) for (const id of pnl) players.delete(id);
    this.#figures.keep('player', [...players.keys()]);
    for (const id of this.#marches.keys()) if (!players.has(id)) this.#marches.delete(id);
    if (this.#isMarching && !players.has(me())) this.#endMarch();
    for (const [id, march] of players) if (!isSame(march, this.#marches.get(id))) this.#march(id, march);
  }

  #march(id: number, march: CentralPlainsMoveVo): void {
    const own = id === me();
    const isNew = !this.#marches.has(id);
    this.#marches.set(id, march);
    const [from, end] = [positionOf(march), endOf(march)];
    if (isNew) this.#figures.put<Marcher>('player', id, { ...march, ...from });
    const remaining = distance(from, end);
    const arrived = () => own && this.#arrive(march.cid, isNew && !remaining);
    if (!remaining || !distance(this.#figures.find('player', id)!, end)) {
      this.#figures.put<Marcher>('player', id, { ...march, ...end });
      arrived();
      return;
    }
    if (own) this.#startMarch();
    this.#figures.walk('player', id, { ...march, ...end }, arrived, (remaining / Number(rule('moveRate'))) * 1000);
  }

  #startMarch(): void {
    this.#isMarching = true;
    this.#allowScrolling(false);
  }

  /** Shows what the player can do in the city, unless the player was already there when the map opened. */
  #arrive(city: number, wasThere: boolean): void {
    this.#endMarch();
    if (!wasThere) arriveCity(city);
  }

  #endMarch(): void {
    this.#isMarching = false;
    this.#allowScrolling(!this.#isLocked);
  }

  // ---- cities ------------------------------------------------------------------------------------------------------

  #drawCities(): void {
    const { ctm } = centralPlains.data;
    const currentCityId = myCity()?.id;
    for (const city of Object.values(ctm)) {
      const row = cityRow(city.id);
      if (row) this.#markerOf(city.id, spotOf(row.coordinate)).show(city, city.id === currentCityId);
    }
  }

  #markerOf(id: number, at: Spot): CentralPlainsCity {
    const existing = this.cityRecord.get(id);
    if (existing) return existing;
    const marker = Object.assign(new CentralPlainsCity(), at);
    this.cityRecord.set(id, marker);
    return this.cityGp.addChild(marker);
  }

  #showFights(cities: CentralPlainsCityVo[]): void {
    for (const { id, ft } of cities) if (ft) this.cityRecord.get(id)?.addFightAni();
  }

  // ---- guide ------------------------------------------------------------------------------------------------------

  #showGuide(): void {
    centralPlains.data.fi = undefined;
    const guide = this.scope.child();
    const { width, height } = this;
    const tip = Object.assign(new Image('com_fonts_zlzyts_png'), { horizontalCenter: 0, verticalCenter: -130 });
    tip.touchEnabled = false;
    this.addChild(tip);
    guide.onEnd(() => tip.removeFromParent());
    guide.clip(this, GUIDE_CLIP, { x: (width - GUIDE_SIZE.width) / 2, y: (height - GUIDE_SIZE.height) / 2 });
    guide.tween(tip, { loop: true }).set({ alpha: 0.35 }).to({ alpha: 1 }, 370).to({ alpha: 0.35 }, 380);
    this.scope.after(GUIDE_MS, () => guide.clear());
  }
}
