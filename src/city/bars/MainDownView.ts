import { App } from '../../core/App';
import { GameEvent } from '../../core/EventMgr';
import { GameUtils } from '../../core/GameUtils';
import { LoginEvent } from '../../core/LoginEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import { Group, Label, type TouchEvent } from '../../engine';
import { GuideUtil } from '../../guide/GuideUtil';
import type { MainDownSkin } from '../../skins.gen';
import { LoginUtil } from '../../start/LoginUtil';
import { ChatNewConfig, JumpUtils, RichText, UIUtils } from '../../ui';
import { CITY, callOrSay } from '../CityCtrl';
import { CityEvent } from '../CityEvent';
import { type Message, markupOf, senderOf } from './chatLine';
import { DOTS } from './dots';

const DESIGN_WIDTH = 720;
/** The widest stage on which the chat line of a desktop grows. */
const DESKTOP_WIDTH = 799;

/** How far from the middle each button stands on a stage of the design's width. */
const PLACES = {
  zhucBtn: -279.5,
  wujiangBtn: -129,
  bagBtn: -19,
  emailBtn: 88,
  lainmBtn: 189,
  vipBtn: 295,
} as const;

type Menu = Exclude<keyof typeof PLACES, 'zhucBtn'>;

/** What each button opens (nothing if it did not), and the system that has to be open for it. */
const MENU: Record<Menu, { system?: number; open: () => unknown }> = {
  wujiangBtn: { open: () => App.ViewMgr.open(30100) },
  bagBtn: { open: () => App.ViewMgr.open(20103, 0) },
  emailBtn: { system: 21, open: () => JumpUtils.jumpToView(1200) },
  lainmBtn: { system: 11, open: () => JumpUtils.jumpToView(inLegion() ? 1502 : 1501) },
  vipBtn: { system: 18, open: () => App.ViewMgr.open(41600) },
};

const inLegion = (): boolean => Boolean(App.UserData.look('unio')?.getLegion()?.id);

const onPlainsMap = (): boolean => Boolean(App.UserData.look('centralPlains')?.isInActivityMap());

const CITY_CTRL = 10002;
const PLAINS_MAP = 47001;
const TO_FIELD = 100;
const TO_CITY = 200;
const LINE_UPS = [10022, 10024, 10027, 10028, 10029];

const CHAT = 10007;
const WORLD = 2;
const PRIVATE = 5;
/** The quiz and the tournament talk to themselves. */
const ALOOF = [7, 8];
/** Left of the sender, and right of the words. */
const CHAT_MARGINS = 131 + 60;
const WHITE = 0xffffff;
const SIZE = 22;

const CHAT_NEWS = [
  CityEvent.CITY_SHOWCHAT,
  'ChatNewEvent_MESSAGE_PUSH',
  'CentralPlainsEvent_CAMP_ENTER_MAP',
  'CentralPlainsEvent_CAMP_EXIT_MAP',
  'CentralPlainsEvent_CAMP_CLOSE_PUSH',
  LoginEvent.DO_SOCKET_CLOSE,
];

/** Battlefields have a chat of their own: the player's state, the field's view, its chat, and its way out and back. */
const EVENT_MAPS = [
  { field: 'changbanpo', inside: 'isInCbp', map: 45000, chat: 45013, flip: 'changbanpoSceneChangeEvent' },
  { field: 'kingbattle', inside: 'isInKing', map: 45200, chat: 45209, flip: 'KINGBATTLE_SCENE_CHANGE' },
] as const;

type EventMap = (typeof EVENT_MAPS)[number];

const takesPart = ({ field, inside }: EventMap): boolean => Boolean(App.UserData.look(field)?.[inside]);

/** The menu along the bottom of every scene. */
export class MainDownView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'MainDownSkin';
    this.touchThrough = true;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    if (LoginUtil.isFullScreen()) this.bmbg.source = 'pc_zjm_img_dbl_png';
  }

  override open(): void {
    super.open();
    for (const button of this.getMenuBtns()) {
      UIUtils.setBtnEffect(button);
      this.scope.add(() => UIUtils.setBtnEffect(button, false));
    }
    for (const button of [...this.getMenuBtns(), this.zhucBtn, this.liaotianBtn])
      this.scope.tap(button, this.btnEvent, this);
    this.scope.add(() => this.zhucBtn.close());
    this.initCityFight();
    this.#openDots();
    this.showNowMessage();
    this.menuAdapter();
    this.scope.on(CityEvent.SWITCH, () => this.zhucBtn.doSwitch());
    this.scope.on(GameEvent.GAME_RESIZE, this.menuAdapter, this);
    this.scope.on(CHAT_NEWS, this.showNowMessage, this);
  }

  getMenuBtns(): Group[] {
    return [this.wujiangBtn, this.bagBtn, this.emailBtn, this.lainmBtn, this.vipBtn];
  }

  initCityFight(): void {
    this.zhucBtn.doSwitch(true);
  }

  menuAdapter(): void {
    const width = LoginUtil.isFullScreen() ? DESIGN_WIDTH : App.StageUtils.getWidth();
    for (const [part, place] of Object.entries(PLACES))
      this[part as keyof typeof PLACES].horizontalCenter = Math.trunc((place * width) / DESIGN_WIDTH);
  }

  // ---- dots --------------------------------------------------------------------------------------------------------

  #openDots(): void {
    for (const [on, refresh] of [
      [DOTS.chat.on, this.chatRed],
      [DOTS.vipBtn.on, this.vipRed],
      [DOTS.emailBtn.on, this.mailRed],
      [DOTS.wujiangBtn.on, this.updateHeroRed],
      [DOTS.bagBtn.on, this.updateBagRed],
      [DOTS.lainmBtn.on, this.unioRed],
    ] as const) {
      refresh.call(this);
      this.scope.on(on, refresh, this);
    }
  }

  #dot(button: Menu): void {
    this[button].getChildAt(1)!.visible = DOTS[button].test();
  }

  /** Between two logins there is nobody whose generals could grow. */
  updateHeroRed(): void {
    if (['avatar', 'hero', 'battle'].every(model => App.UserData.look(model))) this.#dot('wujiangBtn');
  }

  updateBagRed(): void {
    this.#dot('bagBtn');
  }

  mailRed(): void {
    if (GameUtils.systemCanOpen(MENU.emailBtn.system!, false)) this.#dot('emailBtn');
  }

  unioRed(): void {
    this.#dot('lainmBtn');
  }

  /** Missions are told one by one: the dot waits until all have come. */
  vipRed(): void {
    this.scope.frames(2, this.#showVipRed, this);
  }

  #showVipRed(): void {
    this.#dot('vipBtn');
  }

  chatRed(): void {
    this.chatRedImage.visible = DOTS.chat.test();
  }

  // ---- taps --------------------------------------------------------------------------------------------------------

  btnEvent({ currentTarget }: TouchEvent): void {
    if (!GuideUtil.canChangeViewInGuide() || GuideUtil.step72Judege()) return;
    if (currentTarget === this.zhucBtn) this.#changeScene();
    else if (currentTarget === this.liaotianBtn) this.#openChat();
    else this.#openMenu(currentTarget);
  }

  #openMenu(button: Group): void {
    const part = (Object.keys(MENU) as Menu[]).find(name => this[name] === button)!;
    const { system, open } = MENU[part];
    App.SoundManager.playClickEffect();
    if (system && !GameUtils.systemCanOpen(system)) return;
    if (open()) GameUtils.selectMainDownMenu(button);
  }

  #changeScene(): void {
    const event = EVENT_MAPS.find(takesPart);
    if (event) {
      App.EventMgr.event(event.flip);
      return;
    }
    if (!App.ViewMgr.isOpen(CITY)) void JumpUtils.jumpToView(TO_CITY);
    else if (onPlainsMap()) callOrSay(CITY_CTRL, 'switchTo', PLAINS_MAP);
    else void JumpUtils.jumpToView(TO_FIELD);
    for (const view of LINE_UPS) App.ViewMgr.close(view);
    App.SoundManager.playClickEffect();
  }

  // ---- chat --------------------------------------------------------------------------------------------------------

  get #latest(): Message | undefined {
    return App.UserData.look('chatnew')?.getLatestDownMsg();
  }

  #openChat(): void {
    const event = EVENT_MAPS.find(map => App.ViewMgr.isOpen(map.map) || takesPart(map));
    if (event) {
      App.ViewMgr.open(event.chat);
      return;
    }
    App.SoundManager.playClickEffect();
    if (DOTS.chat.test()) callOrSay(CHAT, 'openChannelChat', PRIVATE, App.UserData.look('chatnew').getPcLatest());
    else callOrSay(CHAT, 'openChannelChat', this.#latest?.c ?? WORLD);
  }

  /** Draws the latest message as one line, cut where the strip ends. */
  showNowMessage(): void {
    const message = this.#latest;
    if (!message || ALOOF.includes(message.c)) return;
    this.headLabel.text = senderOf(message);
    this.chanelIcon.source = ChatNewConfig.chat_base[message.c]?.icon ?? 'zjm_img_lb_png';
    const width = LoginUtil.isFullScreen() ? DESKTOP_WIDTH : App.StageUtils.getWidth();
    const text = new RichText(width - CHAT_MARGINS - this.headLabel.width, true);
    text.setParse(markupOf(message), message.c, WHITE);
    this.liaoTxt.removeChildren();
    this.liaoTxt.addChild(firstLine(text));
  }
}

function firstLine({ txtLabel, imgArray, defaultColor }: RichText): Group {
  const line = Object.assign(new Group(), {
    height: SIZE,
    verticalCenter: 0,
    touchEnabled: false,
    touchChildren: false,
  });
  for (const picture of imgArray) if (picture.y <= 0) line.addChild(picture);
  const [first, more] = txtLabel?.lines ?? [];
  const label = Object.assign(new Label(), { size: SIZE, textColor: defaultColor });
  label.textFlow = [...(first?.runs ?? []), ...(more ? [{ text: '...' }] : [])];
  line.addChild(label);
  return line;
}

export interface MainDownView extends MainDownSkin {}
