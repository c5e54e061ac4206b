import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { Group, Image, resources } from '../engine';
import { LoginUtil } from '../start/LoginUtil';
import {
  BIRDS,
  BUILDING_CLIPS,
  drifts,
  MAP_CLIPS,
  type PlacedClip,
  SHOALS,
  SHOALS_AFTER_MS,
  WALKS,
  wideClips,
  wideDrifts,
} from './ambience';
import type { CityView } from './CityView';
import { OUTSKIRTS } from './outskirts';
import { type Path, Roaming } from './Roaming';

const WIDE_SIZE = { width: 2276, height: 1281 };

/** Size and position of the map on wide stages. */
const WIDE_MAP = {
  ...WIDE_SIZE,
  anchorOffsetX: WIDE_SIZE.width / 2,
  anchorOffsetY: WIDE_SIZE.height / 2,
  horizontalCenter: 0,
  verticalCenter: 0,
};

/** The largest stage on which the outskirts are not visible at first. */
const [NARROW, LOW] = [720, 1600];

/** Loads the pictures of the outskirts, which are visible at once on large stages such as tablets. */
export async function loadOutskirts(): Promise<void> {
  const { width, height } = App.StageUtils.getStage();
  // `isFullScreen()` means the wide layout, whose map is a single picture without outskirts.
  if (LoginUtil.isFullScreen() || (width <= NARROW && height <= LOW)) return;
  await Promise.all(Object.keys(OUTSKIRTS).map(picture => resources.picture(picture)));
}

/** The map below the buildings, and everything that moves on it. */
export class Ground {
  readonly #city: CityView;
  readonly #roaming = new Roaming();
  #wide: Group | undefined;
  #isMapComplete = false;

  constructor(city: CityView) {
    this.#city = city;
  }

  open(): void {
    if (!this.#isMapComplete) this.#complete();
    this.resetUI();
    this.#roaming.start();
    this.#city.scope.onEnd(() => this.#roaming.stop());
    if (this.#wide) this.addPcAnimation(this.#wide);
    else this.addAnimation();
  }

  /** Centres the map on the city. */
  resetUI(): void {
    const { map, mapct } = this.#city;
    const { viewport } = map;
    const { width, height } = App.StageUtils.getStage();
    if (!viewport) return;
    // A mask costs more than everything else here. It is needed only if the map would extend beyond the stage.
    viewport.clip = App.StageUtils.getStage().fromScreen(0, 0).x < -1;
    if (this.#wide) {
      const cover = Math.max(1, width / WIDE_SIZE.width, height / WIDE_SIZE.height);
      // Rounding down would leave a strip at both edges.
      this.#wide.scale = Math.ceil(cover * 100) / 100;
      return;
    }
    const scale = Math.max(1, width / mapct.width, height / mapct.height);
    const top = width > 900 ? 190 : App.StageUtils.FIX_TOP > 0 ? 150 : 160;
    mapct.scale = scale;
    viewport.scrollH = Math.max(0, (mapct.width * scale - width) / 2);
    viewport.scrollV = Math.max(0, Math.min(top, mapct.height * scale - height));
  }

  /** Completes the map, once. The width of the stage is not known earlier. */
  #complete(): void {
    this.#isMapComplete = true;
    // In the wide layout.
    if (LoginUtil.isFullScreen()) {
      this.#widen();
      return;
    }
    const { bgimg, mapct } = this.#city;
    bgimg.source = 'zjm_bg_jpg';
    // The outskirts are drawn under `bgimg`. On some web hosts, its picture covers the whole map.
    for (const [picture, place] of Object.entries(OUTSKIRTS))
      mapct.addChildAt(Object.assign(new Image(picture), place), 0);
  }

  #widen(): void {
    const { map, mapct, bgimg } = this.#city;
    map.scrollPolicyH = map.scrollPolicyV = 'off';
    Object.assign(mapct, WIDE_MAP);
    bgimg.removeFromParent();
    this.#wide = GameUtils.getFullPcImg('90000', WIDE_SIZE.width, WIDE_SIZE.height, 'png');
    mapct.addChildAt(this.#wide, 0);
    this.#city.currentState = 'wide';
  }

  // ---- animation ---------------------------------------------------------------------------------------------------

  addAnimation(): void {
    const { mapct, bgimg, scope } = this.#city;
    this.#drift(drifts(), mapct.getChildIndex(bgimg) + 1);
    this.#play(MAP_CLIPS);
    scope.after(SHOALS_AFTER_MS, this.#addShoals, this);
    this.#animate();
    for (const { part, clip, ...path } of BIRDS) this.#roam(this.#city[part], clip, path);
    for (const { clip, ...path } of WALKS) this.#roam(this.#holder(), clip, { ...path, fades: true });
  }

  addPcAnimation(ground: Group): void {
    this.#drift(wideDrifts(App.StageUtils.getWidth(), WIDE_SIZE.width), 1);
    this.#play(wideClips(ground.scale));
    this.#animate();
    for (const { part, clip, wideFrom, wideTo, ...path } of BIRDS)
      this.#roam(this.#city[part], clip, { ...path, from: wideFrom, to: wideTo ?? path.to });
  }

  #play(clips: PlacedClip[]): void {
    for (const { name, x, y } of clips) this.#city.scope.clip(this.#city.mapct, name, { x, y });
  }

  readonly #addShoals = (): void => this.#play(SHOALS);

  #animate(): void {
    for (const [part, { name, x, y }] of BUILDING_CLIPS)
      this.#city.scope.clip(this.#city[part], name, { x, y, index: 1 });
  }

  #roam(holder: Group, clip: string, path: Path): void {
    this.#city.scope.clip(holder, clip);
    this.#roaming.add(holder, path);
  }

  #drift(clouds: ReturnType<typeof drifts>, index: number): void {
    for (const { picture, ahead, ...path } of clouds) {
      const cloud = this.#holder(index);
      for (const x of ahead ? [0, ahead] : [0]) cloud.addChild(Object.assign(new Image(picture), { x }));
      this.#roaming.add(cloud, path);
    }
  }

  /** Returns a new group on the map that is removed when the city closes. */
  #holder(index = this.#city.mapct.numChildren): Group {
    const holder = Object.assign(new Group(), { touchEnabled: false, touchChildren: false, includeInLayout: false });
    this.#city.scope.onEnd(() => holder.removeFromParent());
    return this.#city.mapct.addChildAt(holder, index);
  }
}
