import { classes } from '../classes';
import { report } from '../report';
import type { SkinData, Theme } from './types';

/** The skins by name, and the skin that each class wears unless told otherwise. */
class Skins {
  #theme: Theme = { skins: {}, classes: {} };
  #defaults = new Map<Function, string>();

  use(theme: Theme): void {
    this.#theme = theme;
    this.#defaults.clear();
  }

  /** Adds to what is there; later skins of a name replace earlier ones. */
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

  /** The nearest class up the line that has a skin decides. */
  defaultOf(type: Function): string {
    const known = this.#defaults.get(type);
    if (known !== undefined) return known;
    const own = Object.keys(this.#theme.classes).find(name => classes.get(name) === type);
    const base = Object.getPrototypeOf(type);
    const skin = own
      ? this.#theme.classes[own]!
      : typeof base === 'function' && base.prototype
        ? this.defaultOf(base)
        : '';
    this.#defaults.set(type, skin);
    return skin;
  }
}

export const skins = new Skins();
