import { ungzip } from 'pako';
import { host, resources } from '../../engine';
import { GameData } from '../GameData';

type Tables = Record<string, Record<string, object>>;

/** Unpacks tables of the build into `GameData.config`. Existing rows stay, because a host may have provided its own. */
export async function unpackTables(packed: ArrayBuffer): Promise<void> {
  const tables: Tables = JSON.parse(
    (await host.unzip(packed)) ?? new TextDecoder().decode(ungzip(new Uint8Array(packed))),
  );
  const known = GameData.config as Tables;
  for (const [name, rows] of Object.entries(tables)) known[name] = { ...rows, ...known[name] };
}

/** Loads the tables of a stage, if it has any. */
export async function loadTables(stage: string, priority: number): Promise<void> {
  const name = `${stage}_bz`;
  if (!resources.knows(name)) return;
  const tables: ArrayBuffer = await resources.load(name, priority);
  // Before unpacking, so that a damaged file is requested again.
  resources.release(name);
  await unpackTables(tables);
}
