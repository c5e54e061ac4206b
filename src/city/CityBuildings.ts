import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import { GameUtils } from '../core/GameUtils';
import { LoginEvent } from '../core/LoginEvent';
import { type Display, stage, TouchEvent } from '../engine';
import { GuideEvent } from '../guide/GuideEvent';
import { GuideUtil } from '../guide/GuideUtil';
import { UIUtils } from '../ui';
import { BUILDINGS, type BuildingName, buildings, marketEvents, plateEvents, tavernEvents } from './buildings';
import type { CityView } from './CityView';
import type { CityItemRenderer } from './renderers';

const SHOP_SYSTEM = 12;

/** The buildings of the city: their taps, and their name plates with locks and red dots. */
export class CityBuildings {
  readonly #city: CityView;
  #touched = new WeakMap<Display, { x: number; y: number }>();

  constructor(city: CityView) {
    this.#city = city;
  }

  open(): void {
    const { scope } = this.#city;
    for (const [name] of buildings) {
      const building = this.#city[`${name}gp`];
      UIUtils.setBtnEffect(building);
      scope.listen(building, TouchEvent.BEGIN, this.recordPos, this);
      scope.tap(building, this.buttonEvent, this);
      scope.onEnd(() => {
        UIUtils.setBtnEffect(building, false);
        building.scale = 1;
      });
    }
    this.init();
    scope.on(
      [...plateEvents(), GuideEvent.GUIDE_GET_AWARD_RES, AvatarEvent.AVATAR_UPDATE_PUSH, LoginEvent.LOGIN_END],
      this.init,
      this,
    );
    scope.on(marketEvents(), this.shopRed, this);
    scope.on(tavernEvents(), this.juXianGe, this);
  }

  recordPos({ currentTarget, stageX, stageY }: TouchEvent): void {
    this.#touched.set(currentTarget, { x: stageX, y: stageY });
  }

  buttonEvent({ currentTarget: building, stageX, stageY }: TouchEvent): void {
    const start = this.#touched.get(building);
    if (start && Math.hypot(stageX - start.x, stageY - start.y) > stage.touches.touchSlop) {
      building.scale = 1;
      return;
    }
    App.SoundManager.playClickEffect();
    const { system, enter } = buildings.find(([name]) => this.#city[`${name}gp`] === building)![1];
    if (GameUtils.systemCanOpen(system)) enter();
  }

  /** Redraws all name plates with their locks and red dots. */
  init(): void {
    const inTutorial = !GuideUtil.finishRedPointMission();
    for (const [name, { system, icon, red }] of buildings) {
      const open = GameUtils.systemCanOpen(system, false);
      const isRed = open && !inTutorial && red();
      // The market has a sign instead of a red dot.
      if (name === 'xs') this.#city.xushiCan.visible = isRed;
      // On plates, `lock` is 1 for open buildings.
      this.#plate(name).data = open ? { icon, lock: 1, red: name !== 'xs' && isRed } : { icon, lock: 0 };
    }
  }

  #plate(name: BuildingName): CityItemRenderer {
    return this.#city[`${name}Btn`];
  }

  /** Shows or hides the sign on the market, even during the tutorial. */
  shopRed(): void {
    const { system, red } = BUILDINGS.xs;
    if ([SHOP_SYSTEM, system].every(id => GameUtils.systemCanOpen(id, false))) this.#city.xushiCan.visible = red();
  }

  /** Redraws the red dot of the tavern (`jxg`), even during the tutorial. */
  juXianGe(): void {
    const plate = this.#plate('jxg');
    plate.data = { ...plate.data, red: BUILDINGS.jxg.red() };
  }
}
