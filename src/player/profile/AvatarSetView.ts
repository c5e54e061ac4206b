import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { BaseUiView } from '../../core/views/BaseUiView';
import { LayerManager } from '../../core/views/LayerManager';
import { classes, type Group, UIEvent } from '../../engine';
import type { AvatarGiftBoxSkin, AvatarLookSetViewSkin, AvatarSetSkin } from '../../skins.gen';
import { FireEventType } from '../../start/FireEventType';
import { LoginUtil } from '../../start/LoginUtil';
import { platform } from '../../start/platform';
import { ButtonList, type HorizontalSlider } from '../../ui';
import { AvatarEvent } from '../AvatarEvent';
import { AvatarProxy } from '../AvatarProxy';

const INFO = 20009;
const SERVICE = 10030;
const GIFT = 10048;

interface TabRow {
  text: number;
  view: number;
  name: string;
  shown?: () => boolean;
}

/** A channel without its own service always has the gift box. */
const TABS: TabRow[] = [
  { text: 1201, view: INFO, name: 'AvatarSetInfoView' },
  { text: 1202, view: 20008, name: 'AvatarLookSetView' },
  { text: 1279, view: 20015, name: 'AvatrServiceView', shown: () => platform.checkFuncON(SERVICE) },
  {
    text: 1280,
    view: 20003,
    name: 'AvatarGiftBoxView',
    shown: () => platform.checkFuncON(GIFT) || !platform.checkFuncON(SERVICE),
  },
];

/** The player's own page, with the settings. */
export class AvatarSetView extends BaseUiView {
  #tabs!: ButtonList;

  constructor() {
    super();
    this.skinName = 'AvatarSetSkin';
    this.setResGp('release_avatar');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const { view, name } of TABS) App.ViewMgr.registerSub(20000, view, name);
    const tabs = TABS.filter(({ name, shown }) => classes.get(name) && (shown?.() ?? true));
    const texts = tabs.map(({ text }) => App.tr(text));
    this.#tabs = new ButtonList(
      texts,
      tabs.map(({ view }) => view),
      view => this.#tabs.openSeclectView(view),
      this,
    );
    this.#tabs.init();
    this.listBtn.addChild(this.#tabs);
    this.bg.title = App.tr(1200);
  }

  override getContainer(): Group {
    return this.groupView;
  }

  override open(tab = INFO): void {
    super.open();
    this.bg.open();
    this.scope.add(() => this.bg.close());
    this.scope.listen(this.bg, UIEvent.CLOSE, this.closeSelf, this);
    this.#tabs.openSeclectView(tab);
  }
}

export interface AvatarSetView extends AvatarSetSkin {}

// ---- sound, tutorial, account ------------------------------------------------------------------------------------------

const SOUND = 1;
const MUSIC = 2;
const GUIDE = 3;
const LOUDEST = 10;
const CHANGE_ACCOUNT = 10034;
const CHANGE_SERVER = 10035;

export class AvatarLookSetView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'AvatarLookSetViewSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelSoundSet.text = App.tr(1211);
    this.labelSoundTitle.text = App.tr(1213);
    this.labelMusicTitle.text = App.tr(1214);
    this.labelServerTitle.text = App.tr(1219);
    this.labelVersionTitle.text = App.tr(1221);
    this.changeAccountBtn.label = App.tr(1289);
    this.changeSeverBtn.label = App.tr(1290);
    this.xinshouLab.text = App.tr(32659);
    for (const { slider } of this.#volumes) slider.maxiNum = LOUDEST;
  }

  get #volumes() {
    return [
      { type: SOUND, slider: this.hsliderSound, number: this.soundValue },
      { type: MUSIC, slider: this.hsliderMusic, number: this.musicValue },
    ];
  }

  override open(): void {
    super.open();
    this.labelCurrentServer.text = LoginUtil.accountData.lastServer?.ne ?? '';
    this.labelVersion.text = String(GameData.gameCfg.version ?? '');
    this.changeAccountBtn.visible = platform.checkFuncON(CHANGE_ACCOUNT);
    this.changeSeverBtn.visible = platform.checkFuncON(CHANGE_SERVER);
    for (const { type, slider } of this.#volumes) this.#bind(type, slider);
    this.#refresh();
    this.scope.on(AvatarEvent.AVATAR_SWITCH_SETTING_FIN, this.#refresh, this);
    this.scope.tap(this.xinshouBtn, () => {
      this.targetImg.visible = !this.targetImg.visible;
    });
    this.scope.tap(this.changeAccountBtn, () => platform.fireEvent(FireEventType.LOGOUT, 'logOut'));
    this.scope.tap(this.changeSeverBtn, () => GameUtils.restartLogin());
  }

  /** Heard at once while it moves; told to the server when it rests. */
  #bind(type: number, slider: HorizontalSlider): void {
    slider.openListener();
    this.scope.add(() => slider.removeListener());
    slider.setSliderChangeHandler(() => {
      const value = Math.round(slider.sliderValue);
      App.UserData.avatar.musicState[type] = value;
      for (const row of this.#volumes) if (row.type === type) row.number.text = String(value);
    });
    this.scope.listen(slider.slider, UIEvent.CHANGE_END, () =>
      AvatarProxy.inst().avatarSwithSettingReq({ type, target: Math.round(slider.sliderValue) }),
    );
  }

  #refresh(): void {
    const settings = App.UserData.avatar.musicState;
    for (const { type, slider, number } of this.#volumes) {
      slider.resetSliderValue(settings[type] ?? 0);
      number.text = String(settings[type] ?? 0);
    }
    this.targetImg.visible = Boolean(settings[GUIDE]);
  }

  override close(): void {
    const shown = this.targetImg.visible;
    if (shown !== Boolean(App.UserData.avatar.musicState[GUIDE])) {
      void AvatarProxy.inst().avatarSwithSettingReq({ type: GUIDE, target: Number(shown) });
      const layer = LayerManager.getLayer(LayerManager.UI_Guild);
      if (layer) layer.visible = shown;
    }
    super.close();
  }
}

export interface AvatarLookSetView extends AvatarLookSetViewSkin {}

// ---- gift codes --------------------------------------------------------------------------------------------------------

export class AvatarGiftBoxView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'AvatarGiftBoxSkin';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTitle.text = App.tr(1232);
    this.btnSuer.label = App.tr(1278);
    Object.assign(this.textinputName, { prompt: App.tr(1233), textAlign: 'center' });
  }

  override open(): void {
    super.open();
    this.labelText.textFlow = App.tr2(1272);
    this.scope.tap(this.btnSuer, () => AvatarProxy.inst().avatarCdkeyGetawardReq({ cdkey: this.textinputName.text }));
  }
}

export interface AvatarGiftBoxView extends AvatarGiftBoxSkin {}
