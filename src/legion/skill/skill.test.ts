import { beforeEach, expect, test } from 'vitest';
import { startGame } from '../../../testing/game';
import { QUESTION } from '../../common/ask';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { UnioConfig } from '../UnioConfig';
import type { HelpEntry } from './types';

/** Ids of views. */
const HALL = 30900;
const TREES = 52300;
const TREE = 52301;
const HELP = 52303;
const DETAILS = 52304;
const CARDS = 52306;
/** Message type. */
const SKILLS_UPDATE = 5420;
const CONTRIBUTION = 8;
/** The skill that the player is researching at the start of each test, and one that requires it. */
const [CURRENT_SKILL, NEXT_SKILL] = [104, 105];
/** Speed-up cards for a quarter of an hour, and for an hour. */
const [QUARTER, HOUR] = [30_121, 30_122];
/** Ids of texts. */
const TEXT = {
  COMPLETE: 22207,
  SPEED_UP: 22209,
  HAS_HELPED: 22227,
  NOT_CANCELLABLE_YET: 22230,
  NO_RESEARCH: 22231,
  USE: 22235,
  SELECT_CARDS: 22241,
  MORE_THAN_NECESSARY: 22242,
};

const { player, command, settle, view, rows, tap, confirm, toasts, advance, login } = await startGame();
const skills = () => App.UserData.legionSkill;
const contribution = () => player.holdings.get(CONTRIBUTION)!;

beforeEach(async () => {
  App.ViewMgr.closeAll();
  player.state['legionSkill'] = undefined;
  await login();
  await settle();
  toasts.length = 0;
});

test('speeds up a research, completes it, and starts the next one', async () => {
  App.CtrlMgr.getCtrl(10016)!.openUnioCorrelation(TREES);
  await settle();
  const tree = view(TREE);
  const node = (id: number) => tree.grpItem.children.find((each: any) => each.data === id);
  const left = skills().getStudyCd();
  await tap(tree.btnClick);
  expect([left - skills().getStudyCd() > 500_000, tree.btnClick.label]).toEqual([true, App.tr(TEXT.SPEED_UP)]);
  await command('study done');
  expect([tree.btnClick.label, tree.btnRemove.visible, contributions.isRed('legionSkill')]).toEqual([
    App.tr(TEXT.COMPLETE),
    false,
    true,
  ]);
  expect(node(NEXT_SKILL).grpLock.visible).toBe(true);
  const power = player.record.s;
  await tap(tree.btnClick);
  expect(player.record.s).toBeGreaterThan(power);
  expect([
    skills().getSkillLv(CURRENT_SKILL),
    node(CURRENT_SKILL).labLv.text,
    node(NEXT_SKILL).grpLock.visible,
  ]).toEqual([1, '1/10', false]);
  await tap(node(CURRENT_SKILL));
  const before = contribution();
  await tap(view(DETAILS).btnClick);
  App.ViewMgr.close(DETAILS);
  expect([skills().getStudyId(), before - contribution(), tree.labNull.visible]).toEqual([CURRENT_SKILL, 280, false]);
  await tap(tree.btnRemove);
  expect([toasts, skills().getStudyId()]).toEqual([[App.tr(TEXT.NOT_CANCELLABLE_YET, 20)], CURRENT_SKILL]);
});

test('cancels a research after a confirmation, unless it has ended meanwhile', async () => {
  App.ViewMgr.open(TREES);
  await settle();
  const { btnRemove } = view(TREE);
  await tap(btnRemove);
  await command('study done');
  await confirm();
  expect([toasts, skills().isDone]).toEqual([[App.tr(TEXT.NO_RESEARCH)], true]);
  player.push(SKILLS_UPDATE, { cd: 60_000 });
  await settle();
  const before = contribution();
  const totalContribution = App.UserData.unio.getMmc();
  await tap(btnRemove);
  await confirm();
  expect([skills().getStudyId(), contribution() - before]).toEqual([0, 70]);
  expect(App.UserData.unio.getMmc()).toBe(totalContribution);
});

test('buys and uses cards; asks before more are used than necessary', async () => {
  App.ViewMgr.open(CARDS);
  advance(100);
  const [quarter, hour] = rows(view(CARDS).list);
  for (let i = 0; i < 5; i++) await tap(quarter.btnAdd);
  expect(quarter.labNum.text).toBe('3');
  await tap(quarter.btnSpeed);
  expect(view(QUESTION).messageLabel.text).toBe(App.tr(TEXT.MORE_THAN_NECESSARY));
  App.ViewMgr.close(QUESTION);
  await tap(hour.btnReduce);
  await tap(hour.btnSpeed);
  expect([toasts, player.holdings.get(HOUR)]).toEqual([[App.tr(TEXT.SELECT_CARDS)], undefined]);
  for (let i = 0; i < 2; i++) await tap(hour.btnAdd);
  await tap(hour.btnSpeed);
  await confirm();
  expect([player.holdings.get(HOUR), hour.labNum.text, hour.btnSpeed.label]).toEqual([2, '2', App.tr(TEXT.USE)]);
  await tap(quarter.btnReduce);
  await tap(quarter.btnReduce);
  await tap(quarter.btnSpeed);
  expect([player.holdings.get(QUARTER), quarter.labNum.text]).toEqual([2, '1']);
});

test('does not spend cards on a research that ends before the confirmation', async () => {
  App.ViewMgr.open(CARDS);
  advance(100);
  const [quarter] = rows(view(CARDS).list);
  const held = player.holdings.get(QUARTER);
  await tap(quarter.btnAdd);
  await tap(quarter.btnSpeed);
  await command('study done');
  await confirm();
  expect([toasts, player.holdings.get(QUARTER)]).toEqual([[App.tr(TEXT.NO_RESEARCH)], held]);
});

test('helps members one by one or all at once, up to the daily limit', async () => {
  App.ViewMgr.open(HELP);
  await settle();
  advance(100);
  const entry = (index: number): HelpEntry => rows(view(HELP).list)[index].data;
  await tap(rows(view(HELP).list)[0].btnHelp);
  await tap(rows(view(HELP).list)[0].btnHelp);
  expect([skills().getStudyHn(), entry(0).h, toasts]).toEqual([4, 1, [App.tr(TEXT.HAS_HELPED)]]);
  await tap(view(HELP).btnHelp);
  const helped = skills().sr!.sh!.filter(({ h }) => h).length;
  expect([skills().getStudyHn(), helped, skills().helpable]).toEqual([3 + helped, helped, []]);
  // Seven of the eight members can be helped. The other one has already received all the help for his research.
  await command('reset');
  expect([skills().helpsLeft, skills().helpable.length]).toEqual([10, 7]);
  // Below the required level of the legion, there is no research to help with.
  const { leg } = player.state['legion'];
  const { lv } = leg;
  leg.lv = UnioConfig.number('techOpen') - 1;
  await command('reset');
  expect(contributions.isRed('legionSkillHelp')).toBe(false);
  leg.lv = lv;
});

test('reloads the research of other members at the time that the server has sent', async () => {
  // The list on the server is empty now, but the client still has the old one.
  player.state['legionSkill'].others = [];
  player.push(SKILLS_UPDATE, { hcd: 4500 });
  await settle();
  const entryCounts = [];
  for (const ms of [3000, 3000]) {
    advance(ms);
    await settle();
    entryCounts.push(skills().sr!.sh!.length);
  }
  expect(entryCounts).toEqual([8, 0]);
});

test("the legion's home shows a red dot when a research ends", async () => {
  App.CtrlMgr.getCtrl(10016)!.openUnioView();
  player.push(SKILLS_UPDATE, { u: 1, cd: 3000 });
  await settle();
  const { red } = view(HALL).btnBattles;
  const before = red.visible;
  advance(3100);
  expect([before, red.visible]).toEqual([false, true]);
});

test('checks the requirements of each skill level', () => {
  const base = { lvlimit: 6, costitemplus: '8:1', costtimeplus: 1 };
  Object.assign(UnioConfig.legion_legionSkill, {
    // Level 3 requires the skills 12 (level 2) and 14 (level 1), level 5 the skill 12 (level 4).
    7: { ...base, id: 7, pretech: '3,12:2;14:1|5,12:4' },
    8: { ...base, id: 8 },
  });
  /** Returns whether skill 7 is unlocked and can be researched, and how many requirements the player would see. */
  const stateAt = (level: number, level12 = 0, level14 = 0) => {
    skills().updateScience({ sl: { 7: level, 8: level, 12: level12, 14: level14 } });
    return [skills().getSkillIsOpen(7), skills().getSkillIsLock(7), skills().getLockDate(7).length];
  };
  expect([stateAt(0), stateAt(2), stateAt(2, 2), stateAt(2, 2, 1), stateAt(4, 3, 1), stateAt(6, 9, 9)]).toEqual([
    [false, true, 0],
    [false, false, 2],
    [false, false, 2],
    [true, true, 0],
    [true, false, 1],
    [true, false, 0],
  ]);
  expect([skills().getSkillIsLock(8), skills().canStudy(8)]).toEqual([true, false]);
  skills().updateScience({ slv: { k: 7, v: 3 } });
  expect([skills().getSkillLv(7), skills().getSkillLv(12)]).toEqual([3, 9]);
});

test('clears the skills when the player leaves, and loads them when he joins again', async () => {
  App.ViewMgr.open(CARDS);
  await command('legion out');
  player.push(SKILLS_UPDATE, { hcd: 0 });
  await settle();
  expect([skills().sr, view(CARDS), contributions.isRed('legionSkill')]).toEqual([undefined, undefined, false]);
  await command('legion in');
  expect(skills().sr!.sh!.length).toBeGreaterThan(0);
});
