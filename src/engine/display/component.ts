import type { EngineEvent } from '../dispatcher';
import { TouchEvent } from '../events';
import { type AppliedSkin, applySkin } from '../skin/applySkin';
import { showForwarded } from '../skin/forward';
import { skins } from '../skin/theme';
import type { Timeline } from '../skin/timeline';
import { Group } from './group';

declare module '../skin/components' {
  interface Components {
    Group: Group;
    Component: Component;
  }
}

/** A group that takes its parts, states and timelines from a skin. */
export class Component extends Group {
  /** Parts, and timelines named `step1` and on, become fields of the component. */
  [part: `step${number}`]: Timeline;

  #skinName = '';
  #dressed: AppliedSkin | null = null;
  #state = '';
  #enabled = true;
  #created = false;

  /** The skin by name. Its parts are there as soon as the name is set. */
  get skinName(): string {
    return this.#skinName;
  }
  set skinName(name: string) {
    if (!name || name === this.#skinName) return;
    this.#skinName = name;
    const skin = skins.find(name);
    if (!skin) return;
    this.#dressed?.remove();
    this.#dressed = applySkin(this, skin);
    showForwarded(this);
    this.partsReady();
    this.invalidateState();
  }

  /** Puts on the class's own skin, unless one was chosen already. */
  wearDefault(): void {
    if (this.#skinName) return;
    const name = skins.defaultOf(this.constructor);
    if (name) this.skinName = name;
  }

  /** The parts of a new skin exist; data may have come before them. */
  protected partsReady(): void {}

  override initialize(): void {
    if (this.#created) return;
    this.#created = true;
    this.wearDefault();
    this.createChildren();
    this.childrenCreated();
  }

  /** Makes children beside those of the skin. */
  protected createChildren(): void {}

  /** Everything stands; runs once, before data or the stage reach the component. */
  protected childrenCreated(): void {}

  get enabled(): boolean {
    return this.#enabled;
  }
  set enabled(value: boolean) {
    if (this.#enabled === value) return;
    this.#enabled = value;
    this.invalidateState();
  }

  /** Disabled, a component takes the taps on it; what stands in it may still answer its own. */
  protected override swallows(event: EngineEvent): boolean {
    return !this.#enabled && event.type === TouchEvent.TAP;
  }

  /** The state by code; empty, the component's own rules decide. */
  get currentState(): string {
    return this.#state || this.getCurrentState();
  }
  set currentState(value: string) {
    this.#state = value ?? '';
    this.invalidateState();
  }

  getCurrentState(): string {
    return '';
  }

  /** Shows the state that now holds. */
  invalidateState(): void {
    this.#dressed?.enter(this.currentState);
  }
}
