import { AvatarEvent } from '../common/players/AvatarEvent';
import { App } from '../core/App';
import { contributions } from '../core/contributions';
import { GameUtils } from '../core/GameUtils';
import { LoginEvent } from '../core/LoginEvent';
import type { Scope } from '../core/scope';
import { FRIENDS_WINDOW, LINE_UP_ADVICE, RANKINGS_WINDOW, TASKS_WINDOW } from '../core/views/screens';
import { type ItemTap, type List, Rows, UIEvent } from '../engine';
import { FeaturesItemRenderer } from './renderers';

export interface Feature {
  view: number;
  icon: string;
  red: boolean;
  sysid: number;
}

/** System, view and picture. */
const FEATURES: [sysid: number, view: number, icon: string][] = [
  [44, LINE_UP_ADVICE, 'v1_img_zhenrong1_png'],
  [10, FRIENDS_WINDOW, 'v1_img_haoyou_png'],
  [17, RANKINGS_WINDOW, 'v1_img_paihangbang_png'],
  [20, TASKS_WINDOW, 'v1_img_renwu_png'],
  [48, 46100, 'v1_img_tuteng_png'],
  [58, 48000, 'v1_img_zhanbaoting_png'],
  [53, 30017, 'v1_img_gonggao_png'],
  [57, 48400, 'v1_img_fenguo_png'],
  [69, 51100, 'v1_img_jianghunlu_png'],
  [72, 51600, 'v1_img_wujiangjinxiu_png'],
  [75, 52100, 'v1_img_junxian_png'],
];
/** The system of line-ups. */
const NEVER_RED_SYSTEM = 44;

/** Lists the buttons beside the map, one for each open system. Calls `onCountChange` when their number has changed. */
export function listFeatures(scope: Scope, list: List, onCountChange: () => void): void {
  const isOpen = ([sysid]: (typeof FEATURES)[number]): boolean => GameUtils.systemCanOpen(sysid, false);
  let features = new Rows<Feature>([]);
  const draw = () => {
    const open = FEATURES.filter(isOpen);
    if (open.length !== features.length) {
      features = new Rows(open.map(([sysid, view, icon]) => ({ sysid, view, icon, red: false })));
      list.rows = features;
      onCountChange();
    }
    for (const feature of features.source)
      feature.red = feature.sysid !== NEVER_RED_SYSTEM && contributions.isRed(feature.sysid);
    features.refresh();
  };
  list.renderer = FeaturesItemRenderer;
  draw();
  scope.on(
    [...contributions.redEvents(FEATURES.map(([sysid]) => sysid)), AvatarEvent.LVCHANGE, LoginEvent.LOGIN_END],
    draw,
  );
  scope.listen(list, UIEvent.ITEM_TAP, selefItem);
}

function selefItem({ data }: { data?: ItemTap<Feature> }): void {
  if (data && GameUtils.systemCanOpen(data.item.sysid)) App.ViewMgr.open(data.item.view);
}
