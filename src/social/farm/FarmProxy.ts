import { playFight, whenFree } from '../../battle/flow';
import type { FightReport } from '../../battle/report';
import { ask } from '../../common';
import { App } from '../../core/App';
import { BaseProxy, typesOf, unlessRefused } from '../../core/BaseProxy';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { escapeText, ItemConfig } from '../../ui';
import { CONVOYS_TAB, FARM_WINDOW, FRIENDS_TAB, OWN_FIELD_TAB } from './FarmCtrl';
import { FarmEvent } from './FarmEvent';
import type { FarmModel } from './FarmModel';
import { type ConvoySummary, type FarmBody, Field, type HarvestSummary } from './types';

const SUMMARY = 48510;
/** Windows that close when their request succeeds: for a load, an escort, a fertilizer, a steward. */
const [LOADING, ESCORT, FERTILIZERS, STEWARDS] = [48509, 48506, 48512, 48513];
const NO_HELP_NEEDED_TEXT = 17947;
const ROBBED_TEXT = 17992;
const STRUCK_BACK_TEXT = 2258;

const farm = (): FarmModel => App.UserData.farm;
const merge = (body: FarmBody): void => farm().initData(body);
const emptyBody = () => ({});

export class FarmProxy extends BaseProxy {
  override pushes = {
    6034: unlessRefused((body: FarmBody) => {
      merge(body);
      App.EventMgr.event(FarmEvent.FARM_PUSH);
      if (!App.ViewMgr.getOpenView(OWN_FIELD_TAB)) return;
      ui.gains(body.ob);
      this.#loadHarvest();
    }),
    6038: unlessRefused((body: FarmBody) => {
      merge(body);
      App.EventMgr.event(FarmEvent.FARM_TRANSPORT_PUSH);
    }),
  };

  loadReq = this.loginRequest(6021, merge);

  farmLookReportReq = this.request(6022, emptyBody, {
    lock: 'reads',
    store: merge,
    event: FarmEvent.FARM_LOOK_FARM_REPORT,
  });
  farmPlantReq = this.request(6023, (cid: number) => ({ cid }), { store: merge, event: FarmEvent.FARM_PLANT });
  farmRefreshSeedReq = this.request(6024, emptyBody, { store: merge, event: FarmEvent.FARM_REFRESH_SEED });
  farmInviteReq = this.request(6025, (target: number) => ({ target }), {
    lock: 'row',
    store: merge,
    event: FarmEvent.FARM_INVITE_FRIEND,
  });
  farmLookListReq = this.request(6026, (cp: number) => ({ cp }), {
    lock: 'reads',
    store: merge,
    event: FarmEvent.FARM_LOOK_FARM_LIST,
  });

  /** Loads the convoys. If the player's own has arrived, its result appears. */
  farmGrainReq = this.request(6027, emptyBody, {
    lock: 'reads',
    store: (body: FarmBody & { sm?: ConvoySummary }) => {
      merge(body);
      showOnce(body, summary => App.ViewMgr.open(SUMMARY, summary));
    },
    event: FarmEvent.FARM_ENTER_TRANSPORT_GRAIN,
  });

  farmChangeReq = this.request(6028, emptyBody, { store: merge, event: FarmEvent.FARM_TRANSPORT_CHANGE });
  farmEmployReq = this.request(6030, emptyBody, {
    closes: [ESCORT],
    store: merge,
    event: FarmEvent.FARM_TRANSPORT_EMPLOY,
  });
  farmLookTransportReportReq = this.request(6031, emptyBody, {
    lock: 'reads',
    store: merge,
    event: FarmEvent.FARM_LOOK_TRANSPORT_REPORT,
  });
  farmLoodRobReportReq = this.request(6032, emptyBody, {
    lock: 'reads',
    store: merge,
    event: FarmEvent.FARM_LOOK_ROB_REPORT,
  });
  farmHelpReq = this.request(6035, (fid: number) => ({ fid }), {
    lock: 'row',
    store: merge,
    gains: 'ob',
    event: FarmEvent.FARM_HELP,
  });

  /** Opens the page (`cp`) with a friend's field that needs help. */
  farmGoHelpReq = this.request(6036, emptyBody, {
    store: merge,
    event: FarmEvent.FARM_GO_TO_HELP,
    opens({ cp }) {
      if (!cp) ui.toast(App.tr(NO_HELP_NEEDED_TEXT));
      else App.ViewMgr.open(FARM_WINDOW)?.openTab(FRIENDS_TAB, cp);
    },
  });

  farmStartReq = this.request(6037, (cid: number, num: number) => ({ cid, num }), {
    closes: [LOADING],
    store: (body: FarmBody) => {
      merge(body);
      void this.farmGrainReq();
    },
    event: FarmEvent.FARM_START_TRANSPORT,
  });

  farmFertilizeReq = this.request(6040, (tid: string) => ({ tid }), {
    closes: [FERTILIZERS],
    store: (body: FarmBody) => {
      merge(body);
      this.#loadHarvest();
    },
    gains: 'ob',
    event: FarmEvent.FARM_FERTILIZE,
  });
  /** Hires a steward by his number. */
  farmManageReq = this.request(6041, (ty: string) => ({ ty }), {
    closes: [STEWARDS],
    store: merge,
    event: FarmEvent.FARM_MANAGE,
  });

  /** Shows the result of the last harvest, if the player has not seen it yet. */
  farmSummaryReq = this.request(6042, emptyBody, {
    lock: 'reads',
    store: (body: { sm?: HarvestSummary }) => showOnce(body, showHarvest),
  });

  // ---- fights ------------------------------------------------------------------------------------------------------

  #rob = this.request(6029, (hids: string, coachId: number) => ({ coachId, hids }));
  #strikeBack = this.request(6039, (hids: string, target: number) => ({ target, hids }));
  requestTypes = typesOf(this.#rob, this.#strikeBack);

  async farmRobReq(hids: string, convoy: number): Promise<void> {
    if (this.#showFight(await this.#rob(hids, convoy), ROBBED_TEXT))
      App.EventMgr.event(FarmEvent.FARM_TRANSPORT_ROB, {});
  }

  async farmBackReq(hids: string, robber: number): Promise<void> {
    if (this.#showFight(await this.#strikeBack(hids, robber), STRUCK_BACK_TEXT)) {
      App.EventMgr.event(FarmEvent.FARM_BEAT_BACK, {});
    }
  }

  /** Plays a fight and returns whether there was one. After a refusal, loads the changed convoys. */
  #showFight(body: { fr?: FightReport; ob?: KV[] } | undefined, text: number): boolean {
    if (!body) void this.farmGrainReq();
    const { fr, ob } = body ?? {};
    if (!fr) return false;
    const [loot] = ob ?? [];
    const goods = loot && `${ItemConfig.getItemName(loot.k)}*${loot.v}`;
    const extras = goods && App.tr2(text, escapeText(fr.pas?.[0]?.n), goods);
    const fromView = { main: FARM_WINDOW, param: [CONVOYS_TAB] };
    playFight({ fr, ob, extras, closes: [FARM_WINDOW], fromView });
    return true;
  }

  /** Requests the result of a crop that was harvested while its tab was open. */
  #loadHarvest(): void {
    if (farm().st === Field.EMPTY && App.ViewMgr.getOpenView(OWN_FIELD_TAB)) void this.farmSummaryReq();
  }
}

/** Shows a result that the server sends only once (`sm`). It waits until no question or other window is open. */
function showOnce<T>({ sm }: { sm?: T }, show: (result: T) => void): void {
  if (sm) whenFree(() => show(sm), [FARM_WINDOW]);
}

const PESTS = 1;
const DROUGHT = 2;

function helpText(counts: Record<number, number> = {}): string {
  const parts = [
    counts[PESTS] ? App.tr(18252, counts[PESTS]) : '',
    counts[DROUGHT] ? App.tr(18253, counts[DROUGHT]) : '',
  ];
  return parts.filter(Boolean).join(' ') || App.tr(18254);
}

function showHarvest({ id, ob, lo, hp, hd }: HarvestSummary): void {
  const name = ItemConfig.getItemName(id);
  const text = App.tr(18251, `${name}*${ob}`, `${name}*${lo}`, helpText(hp), helpText(hd));
  ask(text, undefined, { title: App.tr(18255), single: true });
}
