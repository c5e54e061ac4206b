import type { Answers, Player } from '../../../sandbox/answers';
import { grant, pairs } from '../../../sandbox/player';
import { CONDITION_NOT_MET } from '../../../sandbox/refusals';

function remindersOf(player: Player): { subIds: number[]; cuts: number[]; fores: number[]; fst: number } {
  player.state['reminders'] ??= { subIds: [], cuts: [], fores: [], fst: 0 };
  return player.state['reminders'];
}

export const answers: Answers = {
  3150: (_, player) => remindersOf(player),
  3151: ({ subId, opt, cut, fore }, player) => {
    const state = remindersOf(player);
    const choices: [list: 'subIds' | 'cuts' | 'fores', on: number | undefined][] = [
      ['subIds', opt],
      ['cuts', cut],
      ['fores', fore],
    ];
    for (const [list, on] of choices) {
      if (on === undefined) continue;
      state[list] = state[list].filter(id => id !== subId);
      if (on) state[list].push(subId);
    }
    return { ...state };
  },
  3152: (_, player) => {
    const state = remindersOf(player);
    if (state.fst) return CONDITION_NOT_MET;
    state.fst = 1;
    return { ...state, ob: grant(player, pairs('1:100')) };
  },
};
