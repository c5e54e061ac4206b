import type { EngineEvent } from '../dispatcher';
import { TouchEvent } from '../events';
import { explainTap } from '../report';
import { type AppliedSkin, applySkin } from '../skin/applySkin';
import { passValuesToParts } from '../skin/forward';
import { skins } from '../skin/theme';
import type { Timeline } from '../skin/timeline';
import { Group } from './group';

/** A group that gets its parts, states and timelines from a skin. */
export class Component extends Group {
  /** Parts of the skin, and its timelines `step1`, `step2` and so on, become fields of the component. */
  [part: `step${number}`]: Timeline;

  #skinName = '';
  #appliedSkin: AppliedSkin | null = null;
  #state = '';
  #enabled = true;
  #created = false;

  /** Name of the skin. Its parts exist as soon as the name is set. */
  get skinName(): string {
    return this.#skinName;
  }
  set skinName(name: string) {
    if (!name || name === this.#skinName) return;
    this.#skinName = name;
    const skin = skins.find(name);
    if (!skin) return;
    this.#appliedSkin?.remove();
    this.#appliedSkin = applySkin(this, skin);
    passValuesToParts(this);
    this.partsReady();
    this.invalidateState();
  }

  /** Applies the default skin of the class, unless a skin has been set. */
  applyDefaultSkin(): void {
    if (this.#skinName) return;
    const name = skins.defaultOf(this.constructor);
    if (name) this.skinName = name;
  }

  /** Called when the parts of a new skin exist. Data may have been set before. */
  protected partsReady(): void {}

  override initialize(): void {
    if (this.#created) return;
    this.#created = true;
    this.applyDefaultSkin();
    this.createChildren();
    this.childrenCreated();
  }

  /** Creates children in addition to those of the skin. */
  protected createChildren(): void {}

  /** Called once when all children exist, before the component gets data or is added to the stage. */
  protected childrenCreated(): void {}

  get enabled(): boolean {
    return this.#enabled;
  }
  set enabled(value: boolean) {
    if (this.#enabled === value) return;
    this.#enabled = value;
    this.invalidateState();
  }

  /** A disabled component stops taps. Children inside it still receive theirs. */
  protected override swallows(event: EngineEvent): boolean {
    const isIgnored = !this.#enabled && event.type === TouchEvent.TAP;
    if (isIgnored) explainTap('ignored: the control is disabled');
    return isIgnored;
  }

  /** State set by code. If it is empty, `getCurrentState` decides. */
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

  /** Applies the current state to the skin. */
  invalidateState(): void {
    this.#appliedSkin?.enter(this.currentState);
  }
}
