import { report } from './report';

type Constructor<T = any> = new (...args: any[]) => T;

/** Classes by the names that skins use. Names are written out, because minifying changes those of constructors. */
class Classes {
  #table = new Map<string, Constructor>();

  add(classes: Record<string, Constructor>): void {
    for (const [name, type] of Object.entries(classes)) this.#table.set(name, type);
  }

  get(name: string): Constructor | undefined {
    return this.#table.get(name);
  }

  /** Creates an object of the named class. An unknown name is reported once and returns `undefined`. */
  create(name: string, ...args: unknown[]): any {
    const type = this.#table.get(name);
    if (type) return new type(...args);
    report(`class not found: ${name}`);
    return undefined;
  }

  get names(): string[] {
    return [...this.#table.keys()];
  }
}

export const classes = new Classes();
