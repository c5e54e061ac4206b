import { ungzip } from 'pako';
import { host, resources } from '../../engine';
import { GameData } from '../GameData';

type Tables = Record<string, Record<string, object>>;

/** Takes in tables as the build packs them. What is there already holds: a host may have put in tables of its own. */
export async function takeTables(packed: ArrayBuffer): Promise<void> {
  const tables: Tables = JSON.parse(
    (await host.unzip(packed)) ?? new TextDecoder().decode(ungzip(new Uint8Array(packed))),
  );
  const known = GameData.config as Tables;
  for (const [name, rows] of Object.entries(tables)) known[name] = { ...rows, ...known[name] };
}

/** Those that come with a stage, if it has some. */
export async function bringTables(stage: string, priority: number): Promise<void> {
  const name = `${stage}_bz`;
  if (!resources.knows(name)) return;
  await takeTables(await resources.load(name, priority));
  resources.release(name);
}
