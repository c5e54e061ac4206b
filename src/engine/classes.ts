import { report } from './report';

type Constructor<T = any> = new (...args: any[]) => T;

/** The one table from text names to classes. Names are written out, since minifying changes those of constructors. */
class Classes {
  #table = new Map<string, Constructor>();

  add(classes: Record<string, Constructor>): void {
    for (const [name, type] of Object.entries(classes)) this.#table.set(name, type);
  }

  get(name: string): Constructor | undefined {
    return this.#table.get(name);
  }

  /** A new object of the named class; an unknown name says so once and gives nothing. */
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
