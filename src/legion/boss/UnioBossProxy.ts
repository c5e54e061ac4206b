import { playFight } from '../../battle/flow';
import type { FightReport } from '../../battle/report';
import { App } from '../../core/App';
import { BaseProxy, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { LINE_UP } from '../../core/views/screens';
import type { UnioBossInfo } from './types';
import { UnioBossEvent } from './UnioBossEvent';
import type { UnioBossModel } from './UnioBossModel';

const BOSS = 43500;
/** Views that close when the boss leaves: his window and the leaderboards. */
const BOSS_VIEWS = [BOSS, 43501, 43505];

const boss = (): UnioBossModel => App.UserData.unioBoss;
const updateRed = (): void => App.EventMgr.event(UnioBossEvent.LEGION_RED);

export class UnioBossProxy extends BaseProxy {
  override pushes = { 5415: unlessRefused((news: UnioBossInfo) => this.legionBossPushRes(news)) };

  loadReq = this.loginRequest(5410, (body: UnioBossInfo) => {
    boss().initUnioBoss(body);
    // The boss may have left while the player was disconnected.
    if (body.rest) this.#leaveBoss();
  });

  legionBossPushRes(news: UnioBossInfo): void {
    boss().changeUnioBoss(news);
    if ((news.lb || news.rest) && App.ViewMgr.isOpen(LINE_UP)) boss().isPush = true;
    if (news.rest) this.#leaveBoss();
    App.EventMgr.event(UnioBossEvent.LEGION_BOSS_PUSH);
    updateRed();
  }

  #leaveBoss(): void {
    boss().unioBossInfo.lb = null;
    if (!App.ViewMgr.isOpen(BOSS)) return;
    for (const view of BOSS_VIEWS) App.ViewMgr.close(view);
  }

  legionBossChalledgeReq = this.request(5411, (hids: string) => ({ hids }), {
    store({ fr, ob, ...record }: UnioBossInfo & { fr: FightReport; ob: KV[]; bfp: number }) {
      boss().changeUnioBoss(record);
      const after = () => App.CtrlMgr.getCtrl(10062)?.openBossView();
      // `bfp` and `afp` are the player's scores before and after the fight.
      playFight({ fr, ob, extras: { afp: record.p, bfp: record.bfp }, closes: [BOSS], after });
      App.EventMgr.event(UnioBossEvent.LEGION_BOSS_CHALLENGE);
      updateRed();
    },
  });

  legionBossBuyNumReq = this.request(5412, () => ({}), {
    store({ b }: { b: number }) {
      boss().changeUnioBoss({ b });
      ui.toast(App.tr(7843));
    },
    event: UnioBossEvent.LEGION_BOSS_BUYNUM,
  });

  legionBossSetSkillReq = this.request(5413, (skId: number, lv: number) => ({ skId, lv }), {
    lock: 'eachTap',
    store: ({ sds }: Pick<UnioBossInfo, 'sds'>) => boss().changeUnioBoss({ sds }),
    event: UnioBossEvent.LEGION_BOSS_SET_SKILL_DEGREE,
  });

  legionBossMemberRankReq = this.request(5414, () => ({}), {
    lock: 'reads',
    event: UnioBossEvent.LEGION_BOSS_LOAD_LEGMEB_RANK,
  });
}
