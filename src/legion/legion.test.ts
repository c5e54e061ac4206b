import { beforeEach, describe, expect, test } from 'vitest';
import { startGame } from '../../testing/game';
import { App } from '../core/App';
import { GameData } from '../core/GameData';
import { plainText } from '../engine';
import { ItemConfig } from '../ui';
import { BiHuType, LimitsType, type UnioInfo, type UnioListEntry } from './types';
import { UnioConfig } from './UnioConfig';

const game = await startGame();
const unio = () => App.UserData.unio;

/** Currencies in the legion's record. */
const [CONTRIBUTION, EXPERIENCE] = [8, 19];

/** Record of a member, who has no right and no available action. `UnioInfo` explains the fields. */
const sample = (): UnioInfo => ({
  leg: {
    id: 7,
    n: '虎贲',
    lv: 2,
    e: 900,
    ms: 3,
    sc: 0,
    r: 1,
    nt: '',
    nw: '',
    nl: 0,
    na: 0,
    ald: 0,
    lava: { n: '甲' },
    drl: [],
  },
  mj: 4,
  mmc: 0,
  mc: 120,
  act: { dayAct: 0, weekAct: 0, actLv: 0, nowAct: 0, taskFinish: { 1: 0 } },
  dtv: { hadDon: 3, hadContri: [], hadRew: [] },
  sar: { mds: [{ aid: 1, sd: 1, num: 1, grt: 1 }], ads: [], msr: [], asr: [], box: 0, fpt: 0 },
  blr: {},
  aln: 0,
  // Prevents a red dot of the dungeon.
  ap: 1,
});

beforeEach(() => {
  App.UserData.reset();
  App.UserData.avatar.initAvatarData({ ...game.player.record, rl: [] });
  unio().initUnio(sample());
});

describe('tables', () => {
  test('finds the reward for a rank', () => {
    const shown = (rank: number) => UnioConfig.getAward(rank).map(({ itemData, count }) => [itemData.id, count]);
    UnioConfig.unioAwards = [
      { start: 1, end: 3, obs: [{ k: 1, v: 50 }] },
      { start: 5, end: 9, obs: [{ k: 2, v: 8 }] },
    ];
    expect([shown(3), shown(4), shown(5)]).toEqual([[[1, 50]], [], [[2, 8]]]);
  });

  test('formats an attribute by its table', () => {
    const table = { 900: { name: '减伤+{0}', numtype: 2 } };
    const textOf = (...args: Parameters<typeof UnioConfig.attrToStr>) => plainText(UnioConfig.attrToStr(...args));
    expect([
      textOf({ k: 900, v: 0.015 }, undefined, 2, table),
      textOf({ k: 900, v: 0.00333 }, undefined, 1, table),
      textOf({ k: 101, v: 10.7 }, undefined, 2),
      textOf({ k: 999, v: 3 }),
    ]).toEqual(['减伤+3%', '减伤+0.33%', '攻击:21', '999:3']);
  });
});

describe('the model', () => {
  test('applies known fields of a push, with new entries in front', () => {
    const donation = (name: string) => ({ time: 1, grade: 1, name });
    unio().unioInfo!.leg!.drl = [donation('c')];
    unio().refreshLegionData({
      leg: { drl: [donation('a'), donation('b')], lv: 3, unknown: 1 },
      act: { nowAct: 50, taskFinish: { 1: 2, 9: 9 } },
      sar: { msr: [{ st: 1 }] },
      nonsense: 1,
    } as any);
    const { leg, act, sar } = unio().unioInfo!;
    // Each new entry is put in front of the one before.
    expect(leg!.drl!.map(({ name }) => name)).toEqual(['b', 'a', 'c']);
    expect([leg!.lv, act.nowAct, act.taskFinish, sar.msr.length]).toEqual([3, 50, { 1: 2 }, 1]);
    expect([leg, unio().unioInfo].flatMap(record => Object.keys(record!))).not.toContain('nonsense');
    expect(leg).not.toHaveProperty('unknown');
    unio().refreshLegionData({ sar: { msr: [] } } as any);
    expect(sar.msr).toEqual([]);
  });

  test('applies changes of values that the record lacks, because they were 0 or empty', () => {
    const isEmpty = (value: unknown) => !value || (Array.isArray(value) && !value.length);
    const record = JSON.stringify(sample(), (_, value) => (isEmpty(value) ? undefined : value));
    unio().initUnio(JSON.parse(record));
    unio().refreshLegionData({ leg: { ald: 100, drl: [{ time: 1, grade: 1, name: '甲' }] }, mmc: 5, aln: 1 } as any);
    expect([unio().getAld(), unio().getDrl()?.length, unio().getMmc(), unio().unioInfo!.aln]).toEqual([100, 1, 5, 1]);
  });

  test("applies only the player's own change of post, with its rights", () => {
    const rights = () => Object.values(LimitsType).filter(right => unio().getLimits(right));
    unio().refreshLegionData({ cjs: { 99: 1 } });
    expect([unio().getMj(), rights()]).toEqual([4, []]);
    GameData.config['legion_authority']![2]!['authority'] = '2,6';
    unio().refreshLegionData({ cjs: { [App.UserData.avatar.id]: 2 } });
    expect([unio().getMj(), rights()]).toEqual([2, [LimitsType.APPLY, LimitsType.SETNOTICE]]);
  });

  test('a pending application does not change the record or the currencies', () => {
    unio().initUnio({} as UnioInfo);
    expect([ItemConfig.getItemCount(CONTRIBUTION), ItemConfig.getItemCount(EXPERIENCE)]).toEqual([120, 900]);
  });

  test('updates the requests of other members, and removes completed ones', () => {
    const requestBy = (aid: number, num = 0) => ({ aid, sd: 1, num, grt: 0 });
    unio().setAds([requestBy(5), requestBy(6)]);
    unio().setUnioHelpList({ spr: requestBy(6, 2) });
    unio().setUnioHelpList({ spr: requestBy(5, -1), srr: { st: 1, gs: '', gsi: '', in: 1, im: 1 } });
    expect([unio().getSar()!.ads, unio().getSar()!.asr.length]).toEqual([[requestBy(6, 2)], 1]);
  });

  test('appends the pages of the list', () => {
    const lengths = [1, 2, 1].map(cp => {
      unio().initUnioList({ cp, ap: 2, ll: [{ id: cp } as UnioListEntry] });
      return unio().unioListInfo!.ll.length;
    });
    expect(lengths).toEqual([1, 2, 1]);
  });
});

test('shows a red dot for each available action', () => {
  const othersRequests = [{ aid: 2, sd: 1, num: 0, grt: 0 }];
  const ownRequest = (num: number, grt: number) => ({ mds: [{ aid: 1, sd: 1, num, grt }] });
  // `sar` is the help between members, `aln` the number of applications, `mj` the player's post, `act` the activity,
  // and `dtv` the player's donations.
  const cases: [red: boolean, changes: Record<string, unknown>][] = [
    [false, {}],
    [true, { sar: { mds: [] } }],
    [true, { sar: ownRequest(2, 1) }],
    [true, { sar: ownRequest(5, 5) }],
    [true, { sar: { ads: othersRequests } }],
    [false, { sar: { ads: othersRequests, fpt: 5 } }],
    [false, { aln: 1 }],
    [true, { aln: 1, mj: 1 }],
    [false, { aln: 1, leg: null }],
    [true, { act: { nowAct: 200 } }],
    [false, { act: { actLv: 20, nowAct: 1e9 } }],
    [true, { dtv: { hadDon: 2 } }],
    [true, { leg: { ald: 100 } }],
    [false, { leg: { ald: 100 }, dtv: { hadRew: [100] } }],
  ];
  const seen = cases.map(([, changes]) => {
    App.UserData.reset();
    const info = sample();
    for (const [part, change] of Object.entries(changes))
      info[part] = change instanceof Object ? { ...(info[part] as object), ...change } : change;
    unio().initUnio(info);
    return [unio().judgeUnioRed(), changes];
  });
  expect(seen).toEqual(cases);
});

test('a blessing can be raised while the player can afford it', () => {
  const judge = () => unio().judgeLevelUp(BiHuType.HELP);
  expect(judge()).toEqual({ bool: false, id1: undefined, id2: 2 });
  App.UserData.avatar.itemUpdatePush([{ i: 2, c: 1e9 }]);
  expect(judge().bool).toBe(true);
  unio().setBlr({ [BiHuType.HELP]: Object.keys(UnioConfig.legion_blessLv).length });
  expect(judge()).toEqual({ bool: false });
});
