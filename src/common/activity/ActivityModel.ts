import { App } from '../../core/App';
import { BaseModel } from '../../core/base';
import { contributions, safely } from '../../core/contributions';
import { platform } from '../../start/platform';
import type { ActivityBaseModel } from './ActivityBaseModel';
import { ActivityConfig, type EntranceRow } from './ActivityConfig';
import { EntranceType, Registry } from './ActivityConst';
import { type ActivityEntry, ActivityUtil, GROUP_WINDOW } from './ActivityUtil';
import type { ActivityRecord } from './ActivityVo';

/** An activity that can be opened now. */
export interface LiveActivity {
  id: number;
  icon: string;
  name: string;
  /** Not before its screens have come. */
  viewInfo?: Pick<ActivityEntry, 'viewId' | 'view' | 'tab'>;
}

/** An icon in the city. */
export interface EntranceIcon {
  eId: number;
  sortId: number;
  viewId: number;
  /** The only activity behind it. */
  activity?: number;
  params?: unknown[];
  isRed: boolean;
  icon: string;
  /** Seconds that it counts down; -1 for none. */
  time: number;
  name: string;
  /** It is to catch the eye. */
  special: boolean;
}

/** The platform's feature on which paid activities depend. */
const PAYMENT = 10003;

const { GROUP, SINGLE } = EntranceType;
const isOwnWindow = (type: number) => type >= 100 && type < 200;
const isSystem = (type: number) => type >= 200 && type < 300;

const modelOf = (id: number): ActivityBaseModel | undefined => ActivityUtil.getActivityModelById(id);
const systemOf = (id: number) => contributions.all('activitySystems').find(({ ids }) => ids.includes(id));

/** Keeps every activity as the server has it, and tells the city what to show of them. */
export class ActivityModel extends BaseModel {
  actList: ActivityRecord[] = [];
  /** Lists that are being put together. */
  #asked = 0;
  #leaving = new Set<number>();

  // ---- the server's messages ---------------------------------------------------------------------------------------

  initActivityData({ list }: { list?: ActivityRecord[] }, type: number): void {
    this.actList = list?.filter(record => record?.id) ?? this.actList;
    for (const record of this.actList) this.updateActivityById(record, type, true);
    this.#leaveMissing();
  }

  /** The connection was lost and found again, and meanwhile an activity went whose window is still open. */
  #leaveMissing(): void {
    for (const { id, viewId } of contributions.all('activities')) {
      if (modelOf(id)?.isExist) continue;
      ActivityUtil.closePopups(id);
      if (App.ViewMgr.isOpen(viewId)) this.closeOrJumpToFirst(id);
    }
  }

  addAct(record: ActivityRecord, type: number): void {
    if (!record.id) return;
    const known = this.actList.findIndex(({ id }) => id === record.id);
    this.actList.splice(known < 0 ? this.actList.length : known, 1, record);
    this.updateActivityById(record, type, true);
  }

  removeAct(id: number, type: number): void {
    systemOf(id)?.actStateChange(id, type);
    if (!modelOf(id)?.isExist) return;
    this.updateActivityById({ id }, type, false);
    ActivityUtil.closePopups(id);
    this.closeOrJumpToFirst(id);
  }

  resetActivityData({ list = [] }: { list?: ActivityRecord[] }, type: number): void {
    for (const record of list) if (record && this.#concerns(record)) this.updateActivityById(record, type, true);
  }

  refreshActivityData(record: ActivityRecord, type: number, open = true): void {
    if (this.#concerns(record)) this.updateActivityById(record, type, open);
  }

  /** News of an activity that does not run counts only if it brings the version, and so starts it. */
  #concerns({ id = 0, parVer }: ActivityRecord): boolean {
    return modelOf(id)?.isExist !== false || (parVer ?? null) !== null;
  }

  updateActivityById(record: ActivityRecord | undefined, type: number, open?: boolean): void {
    if (!record?.id) return;
    const { id } = record;
    const model = modelOf(id);
    if (!model) {
      systemOf(id)?.actStateChange(id, type);
      return;
    }
    model.openState = open ?? model.openState;
    model.isExist ||= open === true;
    ActivityUtil.ask(id, () => model.updateActivityByServer(record, type), undefined);
    if (!model.actData?.atmp) console.log(`活动${id}-未找到对应版本数据`);
    this.#followPayment(model);
    if (type === Registry.START) ActivityUtil.ask(id, () => model.onActivityOpen(), undefined);
    if (type === Registry.REMOVE) {
      model.isExist = false;
      ActivityUtil.ask(id, () => model.onActivityClose(), undefined);
    }
  }

  #followPayment(model: ActivityBaseModel): void {
    if (Number(model.actData?.atmp?.switch) === 1) model.openState = platform.checkFuncON(PAYMENT);
  }

  /** Payment was switched on or off. */
  updatePayment(): void {
    for (const { id = 0 } of this.actList) {
      const model = modelOf(id);
      if (model) this.#followPayment(model);
    }
  }

  // ---- windows of activities that went -----------------------------------------------------------------------------

  /**
   * Takes the window that shows an activity to the next one, or closes it. An activity may find that it is over when
   * somebody merely asks what is open, that window included: then it waits until the answer is given.
   */
  closeOrJumpToFirst(id: number): void {
    if (this.#asked) {
      this.#leaving.add(id);
      App.TimerManager.doFrame(1, 1, this.#leave, this);
      return;
    }
    const entrance = ActivityConfig.getEntranceMsg(id);
    const { viewId = 0, tab } = ActivityUtil.getActivityView(id) ?? {};
    if (!entrance) return;
    if (!tab && !isOwnWindow(entrance.type)) App.ViewMgr.close(viewId);
    else if (entrance.type === GROUP && App.ViewMgr.isOpen(viewId)) {
      const left = ActivityUtil.getActivityOpenNumber(entrance.id) > 0;
      reopen(GROUP_WINDOW, left ? entrance.id : undefined);
    } else if (isOwnWindow(entrance.type)) {
      const first = ActivityUtil.getActivityOpenNumber(entrance.id, true);
      reopen(ActivityUtil.getDiyActivityView(entrance.id)?.viewId, first < 0 ? undefined : first);
    }
  }

  #leave(): void {
    const leaving = [...this.#leaving];
    this.#leaving.clear();
    for (const id of leaving) this.closeOrJumpToFirst(id);
  }

  // ---- what the city shows -----------------------------------------------------------------------------------------

  /** The open activities of an entrance, in the order of their tabs. */
  getLiveActivity(entrance: number): LiveActivity[] {
    const ids = ActivityConfig.activitiesOf(ActivityConfig.getenreanceDataMsg(entrance));
    return ids
      .filter(id => this.#isLive(id))
      .map(id => {
        const { icon, name } = modelOf(id)!.actData!.atmp!;
        return { id, icon, name, viewInfo: ActivityUtil.getActivityView(id) };
      });
  }

  #isLive(id: number): boolean {
    this.#asked++;
    try {
      const model = modelOf(id);
      if (model?.isExist) ActivityUtil.ask(id, () => model.updateHide(), undefined);
      return ActivityUtil.activityCanOpen(id, false);
    } finally {
      this.#asked--;
    }
  }

  /** The icons of one part of the city, in their order. */
  getShowHeadActivityIds(position: number): EntranceIcon[] {
    return Object.values(ActivityConfig.entrance)
      .filter(row => row.position === position && ActivityUtil.reaches(row))
      .flatMap(row => safely(`entrance ${row.id}`, () => this.#iconOf(row), undefined) ?? [])
      .sort((a, b) => b.sortId - a.sortId);
  }

  #iconOf(row: EntranceRow): EntranceIcon | undefined {
    if (isSystem(row.type)) {
      const icon = ActivityUtil.getActSystemView(row.type)?.entranceInfo(row);
      return icon && { ...icon, time: icon.time > 0 ? icon.time : -1 };
    }
    const live = this.getLiveActivity(row.id);
    const target = live.length ? windowOf(row, live[0]!) : undefined;
    if (!target) return undefined;
    return {
      eId: row.id,
      sortId: row.sortid,
      ...target,
      isRed: isRed(live),
      icon: this.getIconByActInfo(row),
      time: timeOf(live),
      name: this.getNameByActInfo(row),
      special: isSpecial(live),
    };
  }

  getActivityHomeRed(entrance: number): boolean {
    return isRed(this.getLiveActivity(entrance));
  }

  getActivityLeftTime(entrance: number): number {
    return timeOf(this.getLiveActivity(entrance));
  }

  getEffectByActInfo(entrance: number): boolean {
    return isSpecial(this.getLiveActivity(entrance));
  }

  getIconByActInfo({ icon, influence }: EntranceRow): string {
    return byVersion(icon, influence);
  }

  getNameByActInfo({ name, influence }: EntranceRow): string {
    return byVersion(name, influence);
  }
}

/** Opens an open window anew with an argument; without one it closes. */
function reopen(window = 0, argument?: number): void {
  if (argument === undefined) App.ViewMgr.close(window);
  else App.ViewMgr.getOpenView(window)?.open(argument);
}

/** What an icon opens, with its arguments where it has some. */
function windowOf(
  { id, type }: EntranceRow,
  first: LiveActivity,
): Pick<EntranceIcon, 'viewId' | 'activity' | 'params'> | undefined {
  if (type === GROUP) return { viewId: GROUP_WINDOW };
  if (type === SINGLE) return { viewId: first.viewInfo?.viewId ?? 0, activity: first.id };
  return isOwnWindow(type) ? ActivityUtil.getDiyActivityView(id) : undefined;
}

const isRed = (live: LiveActivity[]): boolean => live.some(({ id }) => ActivityUtil.isRed(id));

/** The countdown that ends first. */
function timeOf(live: LiveActivity[]): number {
  const times = live
    .map(({ id }) => ActivityUtil.ask(id, model => model.getLeftTime(), -1))
    .filter(time => time !== -1);
  const next = Math.min(...times);
  return times.length && next > 0 ? next : -1;
}

const isSpecial = (live: LiveActivity[]): boolean =>
  live.some(({ id }) => {
    const special = modelOf(id)!.actData!.atmp!.special;
    return Boolean(special) && special !== '0';
  });

/** Of several pictures or captions, the one for the version of the activity that has influence on them. */
function byVersion(column: string, influence: string | number): string {
  const pieces = String(column).split(';');
  const id = Number(influence);
  if (!id || !ActivityUtil.activityCanOpen(id, false, false)) return pieces[0]!;
  return pieces[modelOf(id)!.actData!.parVer] || pieces.at(-1)!;
}
