import { classes } from '../classes';
import { report } from '../report';
import type { SkinData, Theme } from './types';

/** Skins by name, and the default skin of each class. */
class Skins {
  #theme: Theme = { skins: {}, classes: {} };
  #defaults = new Map<Function, string>();

  use(theme: Theme): void {
    this.#theme = theme;
    this.#defaults.clear();
  }

  /** Adds skins. A skin with an existing name replaces the old one. */
  add(theme: Partial<Theme>): void {
    this.use({
      skins: { ...this.#theme.skins, ...theme.skins },
      classes: { ...this.#theme.classes, ...theme.classes },
    });
  }

  get names(): string[] {
    return Object.keys(this.#theme.skins);
  }

  find(name: string): SkinData | undefined {
    const skin = this.#theme.skins[name];
    if (!skin) report(`skin not found: ${name}`);
    return skin;
  }

  /** Returns the default skin of a class, or of its nearest parent class that has one. */
  defaultOf(type: Function): string {
    const known = this.#defaults.get(type);
    if (known !== undefined) return known;
    const className = Object.keys(this.#theme.classes).find(name => classes.get(name) === type);
    const base = Object.getPrototypeOf(type);
    const skin = className
      ? this.#theme.classes[className]!
      : typeof base === 'function' && base.prototype
        ? this.defaultOf(base)
        : '';
    this.#defaults.set(type, skin);
    return skin;
  }
}

export const skins = new Skins();
