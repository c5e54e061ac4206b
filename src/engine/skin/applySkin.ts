import { classes } from '../classes';
import type { Component } from '../display/component';
import type { Display } from '../display/display';
import { Group } from '../display/group';
import { Timeline } from './timeline';
import type { SkinData, SkinNode } from './types';

type Values = Record<string, unknown>;

/** The properties that the states of a skin change on one object, and their values before the current state. */
interface Change {
  target: any;
  when: Record<string, Values>;
  before: Values | null;
}

export interface AppliedSkin {
  enter(state: string): void;
  remove(): void;
}

/** Creates the parts of a skin on a component, for all states at once. States only show, hide and change them. */
export function applySkin(component: Component, skin: SkinData): AppliedSkin {
  const children: Display[] = [];
  const fieldNames: string[] = [];
  const stateParts: { display: Display; states: string[] }[] = [];
  const changes: Change[] = [];
  const unbinds: (() => void)[] = [];
  let current: string | undefined;

  const addRules = (target: any, node: Pick<SkinNode, 'when' | 'binds'>) => {
    if (node.when) changes.push({ target, when: node.when, before: null });
    if (node.binds) {
      for (const [key, path] of Object.entries(node.binds)) unbinds.push(bindProperty(component, path, target, key));
    }
  };

  const createPart = (node: SkinNode): Display | undefined => {
    const display = classes.create(node.type) as Display | undefined;
    if (!display) return undefined;
    if (node.id) {
      (component as any)[node.id] = display;
      display.name = node.id;
      fieldNames.push(node.id);
    }
    if (node.props) assign(display, node.props);
    if (node.in) stateParts.push({ display, states: node.in });
    addRules(display, node);
    if (node.children && display instanceof Group) {
      if ('applyDefaultSkin' in display) (display as Component).applyDefaultSkin();
      for (const child of node.children) {
        const part = createPart(child);
        if (part) display.addChild(part);
      }
    }
    return display;
  };

  if (skin.props) assign(component, skin.props, true);
  for (const node of skin.children ?? []) {
    const display = createPart(node);
    if (display) children.push(component.addChildAt(display, children.length));
  }
  addRules(component, skin);
  for (const [name, steps] of Object.entries(skin.timelines ?? {})) {
    (component as any)[name] = new Timeline(component as any, steps);
    fieldNames.push(name);
  }

  return {
    enter(requested) {
      // A state that the skin doesn't have changes nothing, such as "disabled" for a row without that look.
      const exists = !requested || !skin.states.length || skin.states.includes(requested);
      const state = exists ? requested : (current ?? skin.states[0]!);
      if (state === current) return;
      current = state;
      for (const { display, states } of stateParts) display.excluded = !states.includes(state);
      for (const change of changes) {
        if (change.before) assign(change.target, change.before);
        const values = change.when[state];
        change.before = values ? currentValues(change.target, values) : null;
        if (values) assign(change.target, values);
      }
    },
    remove() {
      for (const unbind of unbinds) unbind();
      for (const { target, before } of changes) if (before) assign(target, before);
      for (const display of children) display.removeFromParent();
      for (const name of fieldNames) delete (component as any)[name];
    },
  };
}

const PERCENT: Record<string, string> = { width: 'percentWidth', height: 'percentHeight' };

const isPercent = (key: string, value: unknown): value is string =>
  typeof value === 'string' && key in PERCENT && value.endsWith('%');

/** Sets properties. "50%" as a width or height sets the relative size. With `keepSizes`, sizes set by code stay. */
function assign(target: any, values: Values, keepSizes = false): void {
  for (const key in values) {
    const value = values[key];
    if (isPercent(key, value)) {
      if (!keepSizes || Number.isNaN(target[PERCENT[key]!])) target[PERCENT[key]!] = Number.parseFloat(value);
    } else if (!keepSizes || !isSetByCode(target, key)) target[key] = value;
  }
}

const isSetByCode = (target: Display, key: string): boolean =>
  (key === 'width' && !Number.isNaN(target.explicitWidth)) ||
  (key === 'height' && !Number.isNaN(target.explicitHeight));

function currentValues(target: any, values: Values): Values {
  const before: Values = {};
  for (const key in values) {
    if (isPercent(key, values[key])) before[PERCENT[key]!] = target[PERCENT[key]!];
    else if (key === 'width') before[key] = target.explicitWidth;
    else if (key === 'height') before[key] = target.explicitHeight;
    else before[key] = target[key];
  }
  return before;
}

/**
 * Binds `target[key]` to a property of the component, given by a path such as "label" or "data.name". If the property
 * becomes `undefined`, the target gets its initial value from the skin back. Returns a function that ends the binding.
 */
function bindProperty(component: any, path: string, target: any, key: string): () => void {
  const [first = '', ...rest] = path.split('.');
  const initial = currentValues(target, { [key]: undefined })[key];
  let wasSet = false;
  const update = () => {
    let value = component[first];
    for (const step of rest) value = value?.[step];
    if (value === undefined && !wasSet) return;
    wasSet = true;
    target[key] = value === undefined ? initial : value;
  };
  update();
  return watch(component, first, update);
}

const WATCHERS = Symbol('watchers');

/** Calls back after each change of one property of an object. Returns a function that stops the calls. */
function watch(object: any, key: string, changed: () => void): () => void {
  object[WATCHERS] ??= new Map<string, (() => void)[]>();
  const watchers: Map<string, (() => void)[]> = object[WATCHERS];
  const existing = watchers.get(key);
  const calls = existing ?? [];
  calls.push(changed);
  const end = () => void calls.splice(calls.indexOf(changed), 1);
  if (existing) return end;
  watchers.set(key, calls);
  let accessor: PropertyDescriptor | undefined;
  for (let o = Object.getPrototypeOf(object); o && !accessor; o = Object.getPrototypeOf(o)) {
    accessor = Object.getOwnPropertyDescriptor(o, key);
  }
  let value = accessor?.set ? undefined : object[key];
  Object.defineProperty(object, key, {
    configurable: true,
    enumerable: true,
    get: () => (accessor?.get ? accessor.get.call(object) : value),
    set(next) {
      if (accessor?.set) accessor.set.call(object, next);
      else value = next;
      for (const call of calls) call();
    },
  });
  return end;
}
