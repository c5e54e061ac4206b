import type { Rolldown } from 'vite';
import { DEFERRED_FOLDERS, ROOT } from './bundle';

type ModuleGraph = Pick<Rolldown.ChunkingContext, 'getModuleInfo'>;

const START_SCRIPTS = [`${ROOT}/src/start/main.ts`, `${ROOT}/src/start/main.mini.ts`];

/** Returns files with everything that they import, or with `withDynamic` also their dynamic imports. */
function closure(files: string[], graph: ModuleGraph, { withDynamic = false } = {}): Set<string> {
  const found = new Set<string>();
  const addFile = (file: string) => {
    if (found.has(file)) return;
    found.add(file);
    const { importedIds = [], dynamicallyImportedIds = [] } = graph.getModuleInfo(file) ?? {};
    importedIds.forEach(addFile);
    if (withDynamic) dynamicallyImportedIds.forEach(addFile);
  };
  files.forEach(addFile);
  return found;
}

/**
 * Sorts the game's files into scripts: the first one, the first screens, and the shared code of the later screens. By
 * default the bundler would create hundreds of scripts, one for each combination of manifests. `shared` names the
 * script for files that both the start page and the game use. The bundler places all files without a name (null).
 */
export function chunkGroups(shared: string | null = null) {
  let sorted: Map<string, string | null> | undefined;
  const sort = (graph: ModuleGraph) => {
    const all = new Map<string, string | null>();
    const assign = (files: Iterable<string>, name: (file: string) => string | null) => {
      for (const file of files) if (!all.has(file)) all.set(file, name(file));
    };
    const main = `${ROOT}/src/main.ts`;
    const hour = `${ROOT}/src/firstHour.ts`;
    const more = `${ROOT}/src/lazyModules.ts`;
    const later = graph.getModuleInfo(`${ROOT}/src/views.ts`)?.dynamicallyImportedIds ?? [];
    const manifests = later.filter(file => DEFERRED_FOLDERS.test(file));
    const needed = closure([main, hour, more, ...manifests], graph);
    assign(closure(START_SCRIPTS, graph), file => (needed.has(file) ? shared : null));
    assign(closure(START_SCRIPTS, graph, { withDynamic: true }), () => null);
    assign(closure([main], graph), () => 'game');
    const rules = closure([more], graph);
    const screens = closure([hour], graph);
    // Returning players wait for the rules, and new players for the screens. So code that both need has its own script.
    assign(screens, file => (rules.has(file) ? 'both' : 'hour'));
    assign(rules, () => 'more');
    const importCounts = new Map<string, number>();
    for (const manifest of manifests)
      for (const file of closure([manifest], graph)) importCounts.set(file, (importCounts.get(file) ?? 0) + 1);
    assign(importCounts.keys(), file => (importCounts.get(file)! > 1 ? 'later' : null));
    return all;
  };
  return {
    debugName: 'game',
    name(file: string, graph: ModuleGraph): string | null {
      sorted ??= sort(graph);
      return sorted.get(file) ?? null;
    },
  };
}
