import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import { CommEvent } from '../core/CommEvent';
import { safely } from '../core/contributions';
import type { EventName, GameEvent } from '../core/EventMgr';
import { GameUtils } from '../core/GameUtils';
import type { KV } from '../core/kv';
import { LoginEvent } from '../core/LoginEvent';
import { GENERALS_TAB, GENERALS_WINDOW } from '../core/views/screens';
import { lineUps } from './contributions';
import { ATTRIBUTES_PAGE, GENERAL_DETAILS, openGeneral } from './details';
import type { Hero } from './Hero';
import { HeroConfig } from './HeroConfig';
import { HeroConst } from './HeroConst';
import { HeroEvent } from './HeroEvent';

const WORKSHOP_VIEW = 30137;
/** Pages of the workshop. */
const MERGE_PAGE = 30123;
const FORGE_PAGE = 30176;
const ETERNAL_PAGE = 30138;
const TOOLS_PAGE = 30140;

/** Debounce of the message about gained attributes. */
const GAINS_MS = 1000;
/** Events after which worn or owned gear may have changed. */
const GEAR_EVENTS: EventName[] = [
  HeroEvent.EQUIP_UPDATE,
  HeroEvent.COMPOSE_FIN,
  HeroEvent.UPSTAR_FIN,
  HeroEvent.DECOMPOSE_FIN,
  HeroEvent.HERO_REINCARNATION,
  HeroEvent.HERO_AWAKE,
  HeroEvent.HERO_REBRITH_GET,
];
/** Type of the line-up that other players see. */
const SHOWN_LINE_UP = 1;

/** Opens the screens of the generals, and updates derived data when their records change. */
export class HeroCtrl extends BaseCtrl {
  /**
   * Whether a login is running. `event` waits for its end, because incomplete data would give wrong red dots, and remove
   * generals from the line-up that the player is editing.
   */
  #loading = true;
  #delayedEvents = new Set<EventName<undefined>>();
  #gains: KV[] = [];

  constructor() {
    super();
    const { EventMgr } = App;
    EventMgr.on(LoginEvent.DO_SOCKET_CLOSE, this.onClose, this);
    EventMgr.on(LoginEvent.LOGIN_END, this.loginComplete, this);
    EventMgr.on(HeroEvent.EQUIP_COUNT_UPDATE, this.updateEquips, this);
    EventMgr.on(CommEvent.DAOJU_GX, this.updateEquips, this);
    EventMgr.on(HeroEvent.FIGHT_SAVE_ARRAY, this.updateShowArray, this);
    EventMgr.on(HeroEvent.UPDATE_ATTRIBUTE, this.updateAttri, this);
    for (const name of GEAR_EVENTS) EventMgr.on(name, () => EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE), this);
  }

  // ---- screens -----------------------------------------------------------------------------------------------------

  /** Opens a page of the generals' screen. */
  open(page: number): unknown {
    const list = App.ViewMgr.getOpenView(GENERALS_WINDOW);
    if (!list) return App.ViewMgr.open(GENERALS_WINDOW, page);
    if (!App.ViewMgr.isOpen(page)) App.ViewMgr.open(GENERALS_WINDOW, page);
    return list;
  }

  // These methods open a page of the workshop, if its system (the first number) is unlocked. `tab`: id of a tab.
  openTeJiangPu(tab?: number): unknown {
    return this.#workshop(27, MERGE_PAGE, tab);
  }
  openForge(tab?: number): unknown {
    return this.#workshop(27, FORGE_PAGE, tab);
  }
  openEternal(): unknown {
    return this.#workshop(42, ETERNAL_PAGE);
  }
  openTool(tab?: number): unknown {
    return this.#workshop(35, TOOLS_PAGE, tab);
  }

  #workshop(system: number, ...pages: [page: number, tab?: number]): unknown {
    return GameUtils.systemCanOpen(system) ? App.ViewMgr.open(WORKSHOP_VIEW, ...pages) : undefined;
  }

  // These methods open a page of a general's details. The numbers are its system and its view.
  openWuHun(): unknown {
    const canEverWear = ({ tid }: Hero) => (HeroConfig.hero_base[tid]?.starmax ?? 0) >= HeroConfig.soulStar;
    return this.#details(4, 30106, HeroConst.WuHun, canEverWear);
  }
  openSymbol(): unknown {
    return this.#details(55, 47700, HeroConst.Symbol);
  }
  openFate(): unknown {
    return this.#details(59, 30166, HeroConst.Fate);
  }
  openPotential(): unknown {
    return this.#details(60, 30168, HeroConst.Details);
  }
  openTrain(): unknown {
    return this.#details(61, 30171, HeroConst.Details);
  }
  openWeapon(): unknown {
    return this.#details(35, ATTRIBUTES_PAGE, HeroConst.Details);
  }

  /** Opens the details of the current general or of a suitable one in a line-up. If there is none, opens the roster. */
  #details(system: number, page: number, type: number, accepts: (hero: Hero) => boolean = () => true): unknown {
    if (!GameUtils.systemCanOpen(system)) return undefined;
    const { type: shownAs, id: shown } = App.ViewMgr.getOpenView(GENERAL_DETAILS) ?? {};
    const current = shown && shownAs !== HeroConst.Illustrated ? [shown] : [];
    const hero = [...current, ...lineUps().heroes()].flatMap(id => App.UserData.hero.get(id) ?? []).find(accepts);
    return hero ? openGeneral(hero.id, page, type) : App.ViewMgr.open(GENERALS_WINDOW, GENERALS_TAB);
  }

  // ---- login -------------------------------------------------------------------------------------------------------

  /** Fires an event, or delays it until the running login is complete. */
  event(name: EventName<undefined>): void {
    if (this.#loading) this.#delayedEvents.add(name);
    else App.EventMgr.event(name);
  }

  private onClose(): void {
    this.#loading = true;
    this.#delayedEvents.clear();
  }

  private loginComplete(): void {
    const { hero } = App.UserData;
    safely('equipment', () => hero.updateEquips_(), undefined);
    for (const { id } of hero.hs) safely(`power of ${id}`, () => hero.heroVo.get(id), undefined);
    this.#loading = false;
    for (const name of [...this.#delayedEvents].reverse()) App.EventMgr.event(name);
    this.#delayedEvents.clear();
  }

  // ---- updates -----------------------------------------------------------------------------------------------------

  private updateEquips(): void {
    App.UserData.find('hero')?.updateEquips_();
  }

  private updateShowArray({ data: { body } }: GameEvent<{ body: { ty: number; ay: Record<number, number> } }>): void {
    if (body.ty !== SHOWN_LINE_UP) return;
    const { hero } = App.UserData;
    hero.updateEquips_();
    for (const id of Object.values(body.ay)) hero.heroVo.markUpdate(id);
  }

  /** Applies pushed parts of some generals' records (`ul`), or a value that all generals share. */
  private updateAttri({ data: [key, value] }: GameEvent<[member: string, value: any]>): void {
    const hero = App.UserData.find('hero');
    if (!hero) return;
    if (key === 'ul') hero.updateRecords(value);
    else if (key === 'tav' || key === 'vav' || key === 's') {
      hero[key] = value;
      hero.heroVo.allMark(true);
    }
  }

  /** Stores the attributes that a general has gained. Of several quick changes, only the last is shown. */
  attributeChanged(gains: KV[]): void {
    this.#gains = gains;
    App.TimerManager.doTimer(GAINS_MS, 1, this.showGains, this);
  }

  private showGains(): void {
    if (this.#gains.length) App.EventMgr.event(HeroEvent.ATTRIBUTE_CHANGED, this.#gains);
    this.#gains = [];
    App.UserData.hero.heroVo.changing.clear();
  }
}
