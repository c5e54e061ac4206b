import { type Display, Group, stage, TouchEvent, UIEvent } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';
import { platform } from '../../start/platform';
import { App } from '../App';
import { BaseClass } from '../base';
import { GameEvent } from '../EventMgr';
import { GameUtils } from '../GameUtils';
import { Log } from '../Log';
import { IosSoundManager } from '../services/SoundManager';
import { LAYERS, LayerManager } from './LayerManager';
import { BOTTOM_BAR, CITY, TOP_BAR } from './screens';

/** Access to the stage, and to the root of the game's screens on it. */
export class StageUtils extends BaseClass {
  /** Height that stays free above the views on tall screens, in stage pixels. */
  FIX_TOP = 0;
  readonly #root = Object.assign(new Group(), {
    name: 'ui',
    percentWidth: 100,
    percentHeight: 100,
    touchThrough: true,
  });

  getStage(): typeof stage {
    return stage;
  }

  getUIStage(): Group {
    if (!this.#root.parent) stage.addChild(this.#root);
    return this.#root;
  }

  getWidth(): number {
    return stage.width;
  }

  getHeight(): number {
    return stage.height;
  }

  /** Only listens for changes of size, because the start script already fits the stage to the window. */
  startFullscreenAdaptation(_width: number, _height: number, resized: () => void): void {
    stage.on(UIEvent.RESIZE, resized);
  }
}

export class DisplayUtils extends BaseClass {
  removeFromParent(object: Display | undefined): void {
    object?.removeFromParent();
  }
}

/** Adds layers to the stage and removes them. */
export class BaseScene {
  protected layers: Group[] = [];

  onEnter(..._args: unknown[]): void {}

  onExit(): void {
    App.ViewMgr.closeAll();
    this.removeAllLayer();
  }

  addLayer(layer: Group): void {
    this.addLayerAt(layer, App.StageUtils.getUIStage().numChildren);
  }

  addLayerAt(layer: Group, index: number): void {
    App.StageUtils.getUIStage().addChildAt(layer, index);
    if (!this.layers.includes(layer)) this.layers.push(layer);
  }

  removeLayer(layer: Group): void {
    layer.removeFromParent();
    this.layers = this.layers.filter(other => other !== layer);
  }

  layerRemoveAllChild(layer: Group): void {
    layer.removeChildren();
  }

  /** Removes all layers. The top one keeps its content, because toasts and the loading overlay outlive a scene. */
  removeAllLayer(): void {
    for (const layer of [...this.layers].reverse()) {
      if (layer.name !== LayerManager.UI_Tips) this.layerRemoveAllChild(layer);
      this.removeLayer(layer);
    }
  }
}

export class SceneMgr extends BaseClass {
  #scenes = new Map<number, BaseScene>();
  #current = 0;

  register(id: number, scene: BaseScene): void {
    this.#scenes.set(id, scene);
  }

  runScene(id: number, ...args: unknown[]): void {
    const next = this.#scenes.get(id);
    if (!next) {
      Log.trace(`场景${id}不存在`);
      return;
    }
    this.leave();
    this.#current = id;
    next.onEnter(...args);
  }

  /** Ends the current scene. There is none until the next `runScene()`. */
  leave(): void {
    const scene = this.#scenes.get(this.#current);
    this.#current = 0;
    scene?.onExit();
  }

  getCurrScene(): number {
    return this.#current;
  }

  getScene(id: number): BaseScene | undefined {
    return this.#scenes.get(id);
  }
}

/** The game's only scene: nine layers, the two bars and the city. */
export class FightScene extends BaseScene {
  override onEnter(): void {
    for (const name of LAYERS) this.addLayer(LayerManager.getLayer(name)!);
    platform.adapterDeal();
    App.EventMgr.event(GameEvent.SCENE_RISES);
    for (const view of [TOP_BAR, BOTTOM_BAR, CITY]) App.ViewMgr.open(view);
    LoginUtil.LoginMain?.destroyLoginRes();
    stage.on(TouchEvent.BEGIN, GameUtils.addClickEffect);
    if (App.SoundManager instanceof IosSoundManager) stage.on(TouchEvent.TAP, this.#unlockSound, this);
    else App.SoundManager.playBgMusic();
    platform.clearIdleModel();
    App.EventMgr.event(GameEvent.SCENE_READY);
  }

  async #unlockSound(): Promise<void> {
    if (await (App.SoundManager as IosSoundManager).unlock()) stage.off(TouchEvent.TAP, this.#unlockSound, this);
  }
}
