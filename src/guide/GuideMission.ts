import { TaskSystemConfig } from '../account/task/TaskSystemConfig';
import { ask } from '../common/ask';
import { App } from '../core/App';
import { Scope } from '../core/scope';
import { Component, TouchEvent } from '../engine';
import { AvatarEvent } from '../player/AvatarEvent';
import { platform } from '../start/platform';
import { ItemConfig, JumpUtils } from '../ui';
import { wearing } from '../ui/wearing';
import { GuideEvent } from './GuideEvent';
import { GuideProxy } from './GuideProxy';

const FIELD = 100;
/** A mission that is either done or not: it counts nothing. */
const DONE_OR_NOT = 27;
const PAYMENT = 10003;

/** The main task, in the corner of the city: what to do, how far it is, and what it brings. */
export class GuideMission extends wearing(Component, 'GuideMissionSkin') {
  #scope = new Scope();

  guideStart(): void {
    this.left = 7;
    this.bottom = 260;
    this.grpClick.on(TouchEvent.TAP, this.#act, this);
    const { GUIDE_MAIN_TASK_PUSH, GUIDE_PUSH, GUIDE_GET_AWARD_RES } = GuideEvent;
    const news = [GUIDE_MAIN_TASK_PUSH, GUIDE_PUSH, GUIDE_GET_AWARD_RES, AvatarEvent.AVATAR_UPDATE_PUSH];
    this.#scope.on(news, () => this.updateDesc(), this);
    this.updateDesc();
  }

  removeEvent(): void {
    this.#scope.clear();
  }

  get #row() {
    return TaskSystemConfig.base[App.UserData.guide.gm?.id ?? 0];
  }

  updateDesc(): void {
    const mission = App.UserData.guide.gm;
    const row = this.#row;
    this.visible = Boolean(mission && row);
    if (!mission || !row) return;
    const early = App.UserData.avatar.level < row['unlock'];
    this.desc2.visible = !early;
    if (early) {
      this.desc1.textFlow = App.tr2(8010, row['unlock']);
      return;
    }
    const [done, all] = row['type'] === DONE_OR_NOT ? [mission.f ?? 0, 1] : [mission.p ?? 0, row['value']];
    this.desc1.textFlow = mission.f
      ? App.tr2(8008, row['desc'], `(${all}/${all})`)
      : App.tr2(8012, row['desc'], done, all);
    const [item = '', count = ''] = String(row['reward']).split(';')[0]!.split(':');
    this.desc2.textFlow = App.tr2(8009, ItemConfig.getItemName(item), count);
  }

  #act(): void {
    const mission = App.UserData.guide.gm;
    const row = this.#row;
    if (!mission || !row) return;
    if (App.UserData.avatar.level < row['unlock']) ask(App.tr(8011), () => JumpUtils.jumpToView(FIELD));
    else if (!mission.f) void JumpUtils.jumpToView(row['linked']);
    else if (!mission.r) void GuideProxy.inst().getAwardReq(mission.id, Number(!platform.checkFuncON(PAYMENT)));
  }
}
