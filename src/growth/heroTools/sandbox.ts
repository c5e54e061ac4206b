import type { Answers, Player } from '../../../sandbox/answers';
import { updateWearer, wornPieces } from '../../../sandbox/hero/roster';
import { discard, grant, multiply, owned, type Pairs, pairs, take } from '../../../sandbox/player';
import { NOT_ENOUGH } from '../../../sandbox/refusals';
import type { Tool } from './HeroToolConfig';
import { equip_practicelv, equip_strengthenlv, equip_tool } from './tables';

export const startingItems =
  '45012:7;45013:2;45022:4;45032:6;45034:1;45042:5;45044:1;45052:3;45062:4;45072:3;45082:5;45085:1';

export const viewArgs = {
  43300: 'App.UserData.heroTool.get(Number(Object.keys(App.UserData.hero.wearTools)[0])), 1',
  43301: 'App.UserData.heroTool.htvs[0]?.uid, 0',
  43302: 'App.UserData.hero.hs[0].id, App.UserData.hero.hs[0].country ?? 2, 1, true',
  43303: 'App.UserData.heroTool.htvs[0], 0',
};

const COIN = 2;

const all = (player: Player): Tool[] => owned<Tool>(player, 'htl');
const worn = (player: Player): Set<number> => wornPieces(player, 'pt');

/** Returns spare tools: nobody wears them, and nobody has raised them. */
function spare(player: Player, accepts: (tool: Tool) => boolean): number[] {
  const inUse = worn(player);
  return all(player)
    .filter(tool => !tool.slv && !tool.plv && !inUse.has(tool.uid) && accepts(tool))
    .map(({ uid }) => uid);
}

/** Returns the quality and number of the tools that a practice level consumes. */
const fodderFor = (level: number): [quality: number, count: number] => {
  const [quality = 0, count = 0] = (equip_practicelv[level]?.part ?? '').split(',').map(Number);
  return [quality, count];
};

/** Returns everything that a tool's levels have cost. */
function spent({ tid, slv, plv }: Tool): Pairs {
  const levels = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
  const { country, position } = equip_tool[tid]!;
  const fodder = levels(plv).flatMap(level => {
    const [quality, v] = fodderFor(level);
    const row = Object.values(equip_tool).find(
      other => other.country === country && other.position === position && other.quality === quality,
    );
    return row ? [{ k: row.id, v }] : [];
  });
  return [
    ...levels(slv).flatMap(level => pairs(equip_strengthenlv[level]!.consume)),
    ...levels(plv).flatMap(level => pairs(equip_practicelv[level]!.consume)),
    ...fodder,
  ];
}

export const answers: Answers = {
  5601: (_, player) => ({ htvs: all(player) }),
  5602: ({ uid }, player) => {
    const tool = all(player).find(own => own.uid === uid);
    const next = equip_strengthenlv[(tool?.slv ?? 0) + 1];
    if (!tool || !next || !take(player, pairs(next.consume))) return NOT_ENOUGH;
    tool.slv++;
    updateWearer(player, 'pt', uid);
    return { htv: { ...tool } };
  },
  5603: ({ uid }, player) => {
    const tool = all(player).find(own => own.uid === uid);
    const next = equip_practicelv[(tool?.plv ?? 0) + 1];
    if (!tool || !next) return NOT_ENOUGH;
    const { country, position } = equip_tool[tool.tid]!;
    const [quality, count] = fodderFor(tool.plv + 1);
    const rm = spare(player, ({ uid: other, tid }) => {
      const row = equip_tool[tid]!;
      return other !== uid && row.country === country && row.position === position && row.quality === quality;
    }).slice(0, count);
    if (rm.length < count || !take(player, pairs(next.consume))) return NOT_ENOUGH;
    discard(player, 'htl', rm);
    tool.plv++;
    updateWearer(player, 'pt', uid);
    return { htv: { ...tool }, rm };
  },
  5604: ({ uids }, player) => {
    const picked = String(uids).split(',').map(Number);
    const inUse = worn(player);
    const tools = all(player).filter(({ uid }) => picked.includes(uid) && !inUse.has(uid));
    const raised = tools.filter(({ slv, plv }) => slv || plv);
    const plain = tools.filter(tool => !raised.includes(tool));
    const gains = [
      ...plain.flatMap(({ tid }) => pairs(equip_tool[tid]!.decompose)),
      ...raised.flatMap(tool => spent(tool)),
    ];
    for (const tool of raised) Object.assign(tool, { slv: 0, plv: 0 });
    const rm = plain.map(({ uid }) => uid);
    discard(player, 'htl', rm);
    // `rm`: tools that are gone. `rs`: tools that stay, but have lost their levels.
    return { rm, rs: raised.map(tool => ({ ...tool })), ob: grant(player, gains) };
  },
  5605: ({ tid, num }, player) => {
    const row = equip_tool[tid];
    const [source] = pairs(row?.synthetise ?? '');
    // The simplest tools are not made of others.
    if (!row || !source?.v || !(num > 0)) return NOT_ENOUGH;
    const rm = spare(player, tool => tool.tid === source.k).slice(0, source.v * num);
    if (rm.length < source.v * num || !take(player, multiply([{ k: COIN, v: row.coin }], num))) return NOT_ENOUGH;
    discard(player, 'htl', rm);
    return { rm, ob: grant(player, [{ k: tid, v: num }]) };
  },
};
