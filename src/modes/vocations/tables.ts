import { byId, rounded, texts } from '../../../resource/config/_rows';

export const implementedSystems = [72];

const VOCATIONS = [1, 2, 3, 4];
const LEVELS = 40;
const STAGES = 8;

/** Growth of attack, life and both defences by vocation: infantry defends, cavalry attacks. */
const SHARES = [
  [8, 160, 8, 6],
  [12, 100, 5, 5],
  [11, 90, 4, 6],
  [9, 120, 4, 8],
] as const;

const steps = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

export const marquis_upgrade = byId(
  VOCATIONS.flatMap(vocation =>
    steps(LEVELS).map(level => ({
      id: vocation * 1000 + level,
      vocation,
      level,
      taskid: 0,
      addattr: SHARES[vocation - 1]!.map((share, index) => `${103 + index * 100}:${share * level}`).join(';'),
      levelcost: `30326:${5 + 2 * level}${level % 10 ? '' : `;1:${rounded(20 * level)}`}`,
    })),
  ),
);

export const marquis_promote = byId(
  VOCATIONS.flatMap(vocation =>
    steps(STAGES).map(stage => ({
      id: vocation * 100 + stage,
      vocation,
      stage,
      limit: stage * 5,
      addvalue: String(stage * 0.05),
      stagecost: `30327:${stage * 4}`,
    })),
  ),
);

export const i18n_local = texts(`
21500 等级
21501 阶段
21502 兵种进修
21503 提升兵种等级，可增加该兵种全体武将的属性，医师享有谋士的加成。\\n等级达到要求后可提升阶段，阶段按比例提高等级属性。
21504 步兵
21505 骑兵
21506 弓兵
21507 谋士
21508 {0}等级
21509 已满级
21510 升级
21511 {0}级
21512 <font color=#3F8000>{0}</font>/{1}
21513 <font color=#AD1800>{0}</font>/{1}
21514 已满阶
21515 进阶
21516 属性加成：{0}%
21517 {0}阶
21518 兵种达到{0}级后可进阶
21519 {0}阶段
21520 属性总览
21521 阶段加成：{0}%
21522 兵种进修
21523 升级成功
21524 进阶成功
`);
