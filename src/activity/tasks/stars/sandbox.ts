import { GOAL } from '../../../../sandbox/progress';
import { GENERALS_JUMP, RECRUITING_JUMP } from '../../../ui/jumps';
import { type TaskRow, taskList } from '../sandbox';

const [STARS, RECRUITS] = [1, 2];

const TASKS: TaskRow[] = [
  ['武将升星1次', GOAL.STAR, 1, 1, '30201:20;2:50000', GENERALS_JUMP, STARS],
  ['武将升星3次', GOAL.STAR, 3, 2, '30202:5;1:200', GENERALS_JUMP, STARS],
  ['拥有4星武将3名', GOAL.FOUR_STARS, 3, 3, '30203:1;1:300', GENERALS_JUMP, STARS],
  ['拥有3星武将5名', GOAL.THREE_STARS, 5, 5, '30101:5', GENERALS_JUMP, STARS],
  ['拥有5星武将2名', GOAL.FIVE_STARS, 2, 0, '30207:5;1:600', GENERALS_JUMP, STARS],
  ['招募武将10次', GOAL.DRAW, 10, 10, '30101:5;2:80000', RECRUITING_JUMP, RECRUITS],
  ['招募武将30次', GOAL.DRAW, 30, 12, '30102:3;1:400', RECRUITING_JUMP, RECRUITS],
  ['招募五星武将1名', GOAL.BEST_FOUND, 1, 0, '30208:5;1:800', RECRUITING_JUMP, RECRUITS],
];

export const answers = taskList(10_071, 2225, 'taskId', 'changedTasks', TASKS);
