import { Clip, DAY_MS, escapeMarkup, Group, HorizontalLayout, Image, loadClip, TouchEvent, UIEvent } from '../engine';
import { readService } from './account';
import { box, picture, tappable, textButton, textLabel } from './build';
import { AgreementDialog, type LegalType, NoticeDialog, ServerDialog, ServiceDialog } from './dialogs';
import { FireEventType } from './FireEventType';
import { FirstLoginPanel, LoadingDisplay } from './LoadingDisplay';
import { LoginUtil } from './LoginUtil';
import { page } from './page';
import { Feature, platform } from './platform';
import { PlatformAdapter, specialPicture } from './platforms/PlatformAdapter';
import { number, text } from './read';
import { buildOf } from './settings';
import type { AccountReply, Server } from './types';
import { reloadIfOutdated, reloadPage } from './update';

/** How long an account must wait after it has created a role, until it can create another one. */
const ROLE_WAIT_MS = 3 * DAY_MS;
/** Accounts with fewer roles than this do not have to wait. */
const MIN_ROLES_TO_WAIT = 3;

/** Storage key that is set when the player has accepted the agreement. */
const ACCEPTED = 'checkBool';
/** The label of a server under maintenance contains this digit. */
const MAINTENANCE = '3';

/** Distance of each group from the bottom of the stage, which doesn't depend on the stage's height. */
const BOTTOM = { image: 10, protocol: 92, login: 170, current: 300, newest: 400, loading: 130, first: 330 };

/** The server choice, and the loading display once the player has chosen. */
export class LoginUI extends Group {
  /** Whether the player has accepted the agreement. */
  checkBool = true;

  /** A picture at the bottom of the screen, not a label. */
  private readonly labTips1 = picture('con_img_login_png', { horizontalCenter: 0, bottom: BOTTOM.image });
  private readonly myServerText = textLabel('', {
    size: 24,
    horizontalCenter: 0,
    verticalCenter: 0,
    stroke: 2,
    strokeColor: 0x2b1d14,
    // Leaves room between the server's status and the link that changes the server.
    maxWidth: 250,
    maxLines: 1,
  });
  private readonly myServerTag = new Image();
  private readonly myServerTagText = textLabel('', { size: 20, x: 42, verticalCenter: 0 });

  private noticeBtn!: Group;
  /** Opens the customer service. */
  private kefuBtn!: Image;
  /** Opens the fan page. */
  private fbjumpBtn!: Image;
  private accountManageBtn!: Image;
  /** The check box and the links of the agreement. */
  private protocolGp!: Group;
  private loginGrp!: Group;
  private curSerGrp!: Group;
  private newSerGrp!: Group;

  private serverView: ServerDialog | undefined;
  private noticeView: NoticeDialog | undefined;
  private protocolView: AgreementDialog | undefined;
  private kefuView: ServiceDialog | undefined;
  private loadGp: LoadingDisplay | undefined;
  private firstGp: FirstLoginPanel | undefined;
  #built = false;

  constructor() {
    super();
    this.name = 'LoginUI';
    this.percentWidth = 100;
    this.percentHeight = 100;
    this.touchThrough = true;
    this.on(UIEvent.REMOVED, this.onRemoveFromStage, this);
  }

  open(): void {
    LoginUtil.recordData(90);
    LoginUtil.dataPlacement(75000);
    const isFresh = !this.#built;
    if (isFresh) this.#build();
    this.#showServer(LoginUtil.getChosenServer() ?? LoginUtil.getLastServer());
    this.#showServerChoice(true);
    const oneTap = platform.checkFuncON(Feature.oneTapStart);
    const accepted = platform.getLocalDataByKey(ACCEPTED) !== null;
    if (!oneTap && !accepted && !buildOf(LoginUtil.gameCfg.gameId).quietAgreement) this.doOpenDeal();
    if (LoginUtil.accountData.rl.length) this.autoPopupReq();
    // Only once: if the newest server refuses the player or is under maintenance, the player may want another one.
    else if (oneTap && isFresh && !LoginUtil.game) this.doLogin();
  }

  #build(): void {
    this.#built = true;
    this.initNoticeBtn();
    this.initAgeImg();
    this.addChild(this.labTips1);
    this.initProtocolGrp();
    this.initLoginGrp();
    this.initCurSerGrp();
    this.initNewSerGrp();
    this.initSideButtons();
    this.initKefuView();
  }

  /** Shows the controls for choosing a server, or the loading display in their place. */
  #showServerChoice(on: boolean): void {
    for (const part of [
      this.newSerGrp,
      this.curSerGrp,
      this.loginGrp,
      this.kefuBtn,
      this.fbjumpBtn,
      this.accountManageBtn,
    ]) {
      part.visible = on;
    }
    this.protocolGp.visible = on && platform.checkFuncON(Feature.agreement);
    if (this.loadGp) this.loadGp.visible = !on;
    if (this.firstGp) this.firstGp.visible = !on;
    if (on) platform.loginShown();
  }

  // ---- main groups -----------------------------------------------------------------------------------------------

  initLoginGrp(): void {
    this.loginGrp = textButton('start_com_tab_dlu_png', LoginUtil.tr(13), () => this.doLogin(), {
      size: 36,
      width: 260,
      height: 88,
      horizontalCenter: 0,
      bottom: BOTTOM.login,
    });
    this.addChild(this.loginGrp);
    // Keeps the effect within the button's round ends.
    const shine = box({ x: 12, y: 10, width: 236, height: 62, alpha: 0.6, clip: true });
    this.loginGrp.addChildAt(shine, 1);
    void this.#playEffect('com_mc_dlu', shine);
  }

  /** Plays an effect in the middle of a group. */
  async #playEffect(name: string, parent: Group): Promise<void> {
    const data = await loadClip(name);
    if (data)
      parent
        .addChild(Object.assign(new Clip(data), { x: parent.width / 2, y: parent.height / 2, blend: 'add' }))
        .play();
  }

  initCurSerGrp(): void {
    Object.assign(this.myServerTag, { x: 14, verticalCenter: 0 });
    this.curSerGrp = tappable(
      418,
      68,
      () => this.doOpenServerView(),
      { horizontalCenter: 0, bottom: BOTTOM.current },
      picture('com_img_dludi_png', { percentWidth: 100, percentHeight: 100 }),
      this.myServerText,
      this.myServerTag,
      this.myServerTagText,
      textLabel(LoginUtil.tr(12), { size: 22, textColor: 0x4ddd3e, right: 22, verticalCenter: 0 }),
    );
    this.addChild(this.curSerGrp);
  }

  #showServer(server: Server | undefined): void {
    LoginUtil.accountData.lastServer = server;
    this.myServerText.text = LoginUtil.tr(11, server?.ne ?? '');
    this.myServerTag.source = server ? LoginUtil.getLabelTag(server.label) : '';
    this.myServerTagText.textFlow = server ? LoginUtil.getLabelTagText(server.label) : [];
  }

  initNewSerGrp(): void {
    const name = escapeMarkup(LoginUtil.accountData.newServer?.ne ?? '');
    this.newSerGrp = box(
      { width: 418, height: 68, horizontalCenter: 0, bottom: BOTTOM.newest, touchEnabled: false, touchChildren: false },
      picture('com_img_dludi2_png', { percentWidth: 100, percentHeight: 100 }),
      textLabel(LoginUtil.tr2(10, name), {
        size: 24,
        horizontalCenter: 0,
        verticalCenter: 0,
        maxWidth: 390,
        maxLines: 1,
      }),
    );
    this.addChild(this.newSerGrp);
  }

  // ---- server list -----------------------------------------------------------------------------------------------

  doOpenServerView(): void {
    this.serverView ??= new ServerDialog(server => {
      LoginUtil.choose(server);
      this.#showServer(server);
    });
    this.serverView.open(this);
  }

  doCloseServerView(): void {
    this.serverView?.close();
  }

  // ---- the login button ------------------------------------------------------------------------------------------

  doLogin(): void {
    const { accountData, gameCfg } = LoginUtil;
    const { lastServer } = accountData;
    if (!platform.checkFuncON(Feature.login)) {
      LoginUtil.showError(LoginUtil.tr(49));
      return;
    }
    if (!lastServer) {
      LoginUtil.showError(accountData.serverNullTip || LoginUtil.tr(2));
      return;
    }
    if (buildOf(gameCfg.gameId).reportsEnterServer) {
      void platform.fireEvent(FireEventType.UPDATEROLE, FireEventType.ENTERSERVER);
    }
    if (this.#refusesNewRole()) return;
    LoginUtil.recordData(100);
    LoginUtil.dataPlacement(80000);
    accountData.reconnect = false;
    if (lastServer.label.includes(MAINTENANCE) && !accountData.isWhite) {
      const tips = lastServer.tips || accountData.serverNullTip || LoginUtil.tr(53);
      // The maintenance may be over when the player tries again.
      LoginUtil.showError(`<font>${tips}</font>`, () => LoginUtil.LoginMain?.accountReq(), false);
      return;
    }
    if (!this.checkBool) {
      LoginUtil.showError(LoginUtil.tr(47));
      return;
    }
    this.#enter();
  }

  #refusesNewRole(): boolean {
    const { gsl, lastServer } = LoginUtil.accountData;
    if (LoginUtil.gameCfg.platform === PlatformAdapter.wx) {
      // On this channel, players can enter only the servers in their list (`gsl`), if it has several.
      const isForeign = gsl.length >= 2 && !gsl.some(server => server.id === lastServer?.id);
      if (isForeign) LoginUtil.toast(LoginUtil.tr(48));
      return isForeign;
    }
    const sinceNewestRole = platform.checkFuncON(Feature.unlimitedRoles) ? 0 : this.checkCanCreate();
    if (sinceNewestRole > 0) LoginUtil.toast(LoginUtil.tr(38, Math.ceil((ROLE_WAIT_MS - sinceNewestRole) / DAY_MS)));
    return sinceNewestRole > 0;
  }

  /** Returns 0 if a role may be created, otherwise how many milliseconds ago the newest one was created. */
  checkCanCreate(): number {
    const { createTime, rl, lastServer } = LoginUtil.accountData;
    const now = Date.now();
    // New accounts do not have to wait either.
    if (createTime > 0 && now - createTime <= ROLE_WAIT_MS) return 0;
    if (rl.length < MIN_ROLES_TO_WAIT || rl.some(role => role.sid === lastServer?.id)) return 0;
    const sinceNewestRole = now - Math.max(...rl.map(role => role.createTime));
    return sinceNewestRole > ROLE_WAIT_MS ? 0 : sinceNewestRole;
  }

  /** Whether the player is entering the game. Preloading then stops, because the game needs the connection. */
  get isEntering(): boolean {
    return this.loadGp?.visible ?? false;
  }

  /** Starts the game: the first login of a run loads its script, later ones only log in again. */
  #enter(): void {
    if (!this.loadGp) {
      this.loadGp = this.addChild(Object.assign(new LoadingDisplay(), { bottom: BOTTOM.loading }));
      this.firstGp = this.addChild(Object.assign(new FirstLoginPanel(), { bottom: BOTTOM.first }));
      if (!platform.checkFuncON(Feature.loadingBar)) this.#showSpinner(this.loadGp);
    }
    this.#showServerChoice(false);
    // This screen may have been open for days, so check for an update.
    void reloadIfOutdated(() => Boolean(this.stage));
    if (LoginUtil.game) {
      LoginUtil.setGameProcess(280, 45, 1, 1);
      LoginUtil.game.relogin();
    } else {
      page.gameStar?.(
        (loaded, total) => LoginUtil.setGameProcess(280, 45, loaded, total),
        () => console.log('game script loaded'),
        // After an update, the page's scripts do not fit those on the server.
        () => LoginUtil.showError(LoginUtil.tr(2), reloadPage, false),
      );
    }
  }

  /** Shows an animation instead of the loading bar, above the news panel if there is one. */
  #showSpinner(loading: Group): void {
    const y = LoginUtil.accountData.rl.length ? -250 : -450;
    void this.#playEffect('com_loading', loading.addChild(box({ y, horizontalCenter: 0 })));
  }

  showProgress(width: number, percent: number): void {
    this.loadGp?.show(width, percent);
  }

  // ---- notice ----------------------------------------------------------------------------------------------------

  initNoticeBtn(): void {
    const y = LoginUtil.gameCfg.platform === PlatformAdapter.oppo ? 90 : 30;
    const icon = picture('com_tub_gonggao_png', { percentWidth: 100, percentHeight: 100 });
    this.noticeBtn = tappable(76, 76, () => this.doOpenNotice(), { left: 21, top: y }, icon);
    this.addChild(this.noticeBtn);
  }

  doOpenNotice(): void {
    const { accURL, noticeURI, noticeId, channel, uuid, version } = LoginUtil.gameCfg;
    LoginUtil.ask(
      onReply => {
        const body = `id=${noticeId}&channel=${channel}&idfa=${uuid}&version=${version}&ts=${Date.now()}`;
        LoginUtil.httpNormalRequest(accURL + noticeURI, body, onReply);
      },
      reply => !this.stage || this.noticeRes(reply),
    );
  }

  noticeRes(reply: AccountReply): boolean {
    if (reply.s !== 0) {
      console.log('account server get notice error!');
      return false;
    }
    this.noticeView ??= new NoticeDialog();
    this.noticeView.setNoticeContent(text(reply.r));
    this.noticeView.open(this);
    return true;
  }

  /** Asks whether to open the notice automatically, for returning players. */
  autoPopupReq(): void {
    const { accURL, noticeId } = LoginUtil.gameCfg;
    const record = { configId: noticeId, ...LoginUtil.deviceFields };
    LoginUtil.httpEncryptRequest(`${accURL}/action/user/getGameConfigStatus`, record, this.autoPopupRes, this);
  }

  autoPopupRes(reply: AccountReply): void {
    if (reply.s === 0 && number(reply.r) === 1 && LoginUtil.accountData.isFirst === 1 && this.stage)
      this.doOpenNotice();
  }

  // ---- agreement -------------------------------------------------------------------------------------------------

  initProtocolGrp(): void {
    this.checkBool = platform.checkFuncON(Feature.oneTapStart) || platform.getLocalDataByKey(ACCEPTED) !== null;
    const on = picture('com_img_gxdx2_png', { percentWidth: 100, percentHeight: 100 });
    const off = picture('com_img_gxddx2_png', { percentWidth: 100, percentHeight: 100 });
    const show = () => {
      on.visible = this.checkBool;
      off.visible = !this.checkBool;
    };
    const checkBox = tappable(
      44,
      44,
      () => {
        this.checkBool = !this.checkBool;
        if (this.checkBool) platform.saveLocalData(ACCEPTED, true);
        show();
      },
      {},
      off,
      on,
    );
    show();
    const text = (id: number, tapped?: () => void) => {
      const label = textLabel(LoginUtil.tr2(id), { size: 22, stroke: 2, strokeColor: 0x2b1d14 });
      if (tapped) label.on(TouchEvent.TAP, tapped, this);
      return label;
    };
    this.protocolGp = box(
      {
        height: 44,
        horizontalCenter: 0,
        bottom: BOTTOM.protocol,
        layout: Object.assign(new HorizontalLayout(), { gap: 5, verticalAlign: 'middle' }),
      },
      checkBox,
      text(40),
      text(41, this.doOpenDeal),
      text(42),
      text(43, this.doOpenPv),
    );
    this.addChild(this.protocolGp);
  }

  /** Opens the user agreement. */
  doOpenDeal(): void {
    this.#openLegalText(1);
  }

  /** Opens the privacy policy. */
  doOpenPv(): void {
    this.#openLegalText(2);
  }

  /** Opens the text about the age rating. */
  ageBtn(): void {
    this.#openLegalText(3);
  }

  #openLegalText(type: LegalType): void {
    this.protocolView ??= new AgreementDialog();
    this.protocolView.show(this, type);
  }

  // ---- buttons at the edges ---------------------------------------------------------------------------------------

  initAgeImg(): void {
    if (!platform.checkFuncON(Feature.ageRating)) return;
    const image = picture(specialPicture('ageImg.png'), {
      right: 21,
      top: 30,
      touchEnabled: true,
    });
    image.on(TouchEvent.TAP, this.ageBtn, this);
    this.addChild(image);
  }

  initSideButtons(): void {
    const height = 76;
    const addSideButton = (row: number, tapped: () => void) => {
      const button = Object.assign(new Image(), { left: 21, top: 30 + row * height, touchEnabled: true });
      button.on(TouchEvent.TAP, tapped, this);
      return this.addChild(button);
    };
    this.kefuBtn = addSideButton(1, this.doOpenKefu);
    platform.loginKefuBtn(this.kefuBtn);
    this.fbjumpBtn = addSideButton(2.3, () => void platform.fireEvent(FireEventType.FB_JUMP));
    this.accountManageBtn = addSideButton(3.5, () => void platform.fireEvent(FireEventType.ACCMANAGER));
    if (platform.checkFuncON(Feature.fanPageButton)) this.fbjumpBtn.source = specialPicture('btn_facebook.png');
    if (platform.checkFuncON(Feature.accountButton)) this.accountManageBtn.source = specialPicture('btn_accManage.png');
  }

  /** Requests the contact data of the customer service, without which its dialog cannot open. */
  initKefuView(onReply: (reply: AccountReply) => void = this.autoKefuRes.bind(this)): void {
    const url = `${LoginUtil.gameCfg.accURL}/action/user/getChannelExpand`;
    LoginUtil.httpEncryptRequest(url, LoginUtil.deviceFields, onReply);
  }

  autoKefuRes(reply: AccountReply): boolean {
    const info = reply.s === 0 ? readService(reply.r) : undefined;
    if (info) this.kefuView ??= new ServiceDialog(info);
    return Boolean(this.kefuView);
  }

  doOpenKefu(): void {
    if (!platform.checkFuncON(Feature.serviceDialog)) void platform.fireEvent(FireEventType.CONVERSATION);
    else if (this.kefuView) this.kefuView.open(this);
    else {
      // The contact data was requested when this screen opened, but the reply is late or has failed.
      LoginUtil.ask(
        onReply => this.initKefuView(onReply),
        reply => {
          const hasContact = this.autoKefuRes(reply);
          if (hasContact && this.stage) this.kefuView!.open(this);
          return hasContact || !this.stage;
        },
      );
    }
  }

  onRemoveFromStage(): void {
    this.removeChildren();
    if (LoginUtil.LoginUI === this) LoginUtil.LoginUI = null;
  }
}
