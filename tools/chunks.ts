import type { Rolldown } from 'vite';
import { LATER, ROOT } from './bundle';

type Known = Pick<Rolldown.ChunkingContext, 'getModuleInfo'>;

const START = [`${ROOT}/src/start/main.ts`, `${ROOT}/src/start/main.mini.ts`];

/** Returns files with everything that they import, or with `whole` also their dynamic imports. */
function closure(files: string[], known: Known, whole = false): Set<string> {
  const found = new Set<string>();
  const take = (file: string) => {
    if (found.has(file)) return;
    found.add(file);
    const { importedIds = [], dynamicallyImportedIds = [] } = known.getModuleInfo(file) ?? {};
    importedIds.forEach(take);
    if (whole) dynamicallyImportedIds.forEach(take);
  };
  files.forEach(take);
  return found;
}

/**
 * Sorts the game's files into scripts: the first one, the first screens, and the shared code of the later screens. By
 * default the bundler would create hundreds of scripts, one for each combination of manifests. The bundler also
 * arranges the start page's files, unless `shared` names a script for those that the game uses too.
 */
export function chunkGroups(shared: string | null = null) {
  let sorted: Map<string, string | null> | undefined;
  const sort = (known: Known) => {
    const all = new Map<string, string | null>();
    const put = (files: Iterable<string>, name: (file: string) => string | null) => {
      for (const file of files) if (!all.has(file)) all.set(file, name(file));
    };
    const main = `${ROOT}/src/main.ts`;
    const hour = `${ROOT}/src/firstHour.ts`;
    const more = `${ROOT}/src/lazyModules.ts`;
    const later = known.getModuleInfo(`${ROOT}/src/views.ts`)?.dynamicallyImportedIds ?? [];
    const manifests = later.filter(file => LATER.test(file));
    const needed = closure([main, hour, more, ...manifests], known);
    put(closure(START, known), file => (needed.has(file) ? shared : null));
    put(closure(START, known, true), () => null);
    put(closure([main], known), () => 'game');
    const rules = closure([more], known);
    const screens = closure([hour], known);
    // A returning player waits for the rules, a new one needs the screens sooner.
    put(screens, file => (rules.has(file) ? 'both' : 'hour'));
    put(rules, () => 'more');
    const users = new Map<string, number>();
    for (const manifest of manifests)
      for (const file of closure([manifest], known)) users.set(file, (users.get(file) ?? 0) + 1);
    put(users.keys(), file => (users.get(file)! > 1 ? 'later' : null));
    return all;
  };
  return {
    debugName: 'game',
    name(file: string, known: Known): string | null {
      sorted ??= sort(known);
      return sorted.get(file) ?? null;
    },
  };
}
