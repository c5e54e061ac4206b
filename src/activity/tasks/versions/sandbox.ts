import { GOAL } from '../../../../sandbox/progress';
import {
  GENERALS_JUMP,
  RECHARGE_JUMP,
  RECRUITING_JUMP,
  SIGN_IN_JUMP,
  SWEEP_JUMP,
  WORKSHOP_JUMP,
} from '../../../ui/jumps';
import { type TaskRow, taskList } from '../sandbox';

const TASKS: TaskRow[] = [
  ['快速征战10次（{0}/10）', GOAL.QUICK_CAMPAIGN, 10, 10, '30201:20;2:50000', SWEEP_JUMP],
  ['招募武将5次（{0}/5）', GOAL.DRAW, 5, 2, '30101:3;1:200', RECRUITING_JUMP],
  ['武将升级20次（{0}/20）', GOAL.LEVEL, 20, 20, '30202:5;3:40000', GENERALS_JUMP],
  ['累计登录3天（{0}/3）', GOAL.DAYS, 3, 3, '1:300', SIGN_IN_JUMP],
  ['合成装备30次（{0}/30）', GOAL.MERGE, 30, 12, '30204:5;1:300', WORKSHOP_JUMP],
  ['累计充值30元（{0}/30）', GOAL.RECHARGE, 30, 0, '30203:1;1:600', RECHARGE_JUMP],
];

export const answers = {
  ...taskList(10_064, 2219, 'tid', 'allTasks', TASKS),
  ...taskList(10_084, 2252, 'tid', 'allTasks', TASKS),
};
