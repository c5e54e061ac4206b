import { App } from '../../core/App';
import { screen } from '../../core/screen';
import { BaseUiView } from '../../core/views/BaseUiView';
import { ItemRenderer, Rows, stopTweens, TouchEvent, tween, UIEvent } from '../../engine';
import type { AvatarSetInfoViewSkin, CastItemRendererSkin } from '../../skins.gen';
import { platform } from '../../start/platform';
import { ItemConfig, JumpUtils, ModelStatus, standFigure } from '../../ui';
import { AvatarConfig } from '../AvatarConfig';
import { AvatarEvent } from '../AvatarEvent';

const SHOW = 1;
const DETAILS = 1;
const PLACES = [1, 2, 3, 4, 5, 6];
/** Jump that leads back here. */
const BACK = 300;

export interface Cast {
  /** The general who stands there. */
  inf: { inf: any; id?: number; level: number; star: number } | null;
  /** The player's own line-up leads on; another player's only shows. */
  isClick: boolean;
  hv?: unknown;
}

/** One place of a line-up. */
export class CastItemRenderer extends ItemRenderer<Cast> {
  constructor() {
    super();
    this.skinName = 'CastItemRendererSkin';
    this.on(TouchEvent.TAP, this.#lead, this);
    this.on(UIEvent.ADDED, this.#pulse, this);
    this.on(UIEvent.REMOVED, () => stopTweens(this.imgHide), this);
  }

  protected override dataChanged(): void {
    const { inf, isClick } = this.data;
    this.hero.visible = Boolean(inf);
    this.imgBg.visible = !inf;
    this.imgHide.visible = isClick && !inf;
    if (inf) this.hero.data = { itemData: inf.inf, lv: inf.level, star: inf.star, popItemTips: false };
    this.#pulse();
  }

  #pulse(): void {
    stopTweens(this.imgHide);
    this.imgHide.alpha = 1;
    if (!this.imgHide.visible || !this.stage) return;
    tween(this.imgHide, { loop: true })
      .wait(1000)
      .to({ alpha: 0.5 }, 1000, 'sineInOut')
      .to({ alpha: 1 }, 1000, 'sineInOut');
  }

  #lead(): void {
    const { inf, isClick, hv } = this.data;
    const back = () => JumpUtils.jumpToView(BACK);
    if (!isClick) {
      if (hv) App.ViewMgr.open(30135, hv);
      return;
    }
    const shown: any = inf
      ? App.ViewMgr.open(30103, 30107, inf.id, DETAILS)
      : App.ViewMgr.open(30100, 30145, { type: SHOW, backFuc: back });
    if (!shown) return;
    if (inf) shown.setCloseCallback(back);
    App.ViewMgr.close(20000);
  }
}

export interface CastItemRenderer extends CastItemRendererSkin {}

/** Who the player is, how he looks, and who stands in his line-up. */
export class AvatarSetInfoView extends BaseUiView {
  constructor() {
    super();
    this.skinName = 'AvatarSetInfoViewSkin';
    this.setResGp('release_herocard');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelCastTitle.text = App.tr(1210);
    this.labelLevelTitle.text = App.tr(1204);
    this.labelMilitaryTitle.text = App.tr(1205);
    this.labelArmyTitle.text = App.tr(1206);
    this.labelTitleId.text = App.tr(1208);
    this.labelExpTitle.text = App.tr(1209);
    this.btnSetAvatar.label = App.tr(1203);
    this.btnLocation.label = App.tr(1270);
    this.listCast.renderer = CastItemRenderer;
  }

  override open(): void {
    super.open();
    const { avatar } = App.UserData;
    this.labelName.text = avatar.name;
    this.bitmapLabelVip.text = String(App.UserData.look('vipModel')?.getVipLv() ?? 0);
    this.labelLevel.text = String(avatar.level);
    this.labelMilitary.text = String(avatar.shiver);
    this.labelArmy.text = App.UserData.look('unio')?.getLegion()?.n ?? App.tr(1257);
    this.labelId.text = String(avatar.id);
    this.#showLook();
    this.#showRed();
    this.#showExp();
    this.listCast.rows = new Rows(this.#lineUp());
    this.#bind();
  }

  #bind(): void {
    const ctrl = () => App.CtrlMgr.getCtrl(10003);
    for (const part of [this.imgHeadFrame, this.btnSetAvatar]) this.scope.tap(part, () => ctrl()?.openEditView());
    this.scope.tap(this.btnChangeName, () => ctrl()?.openReNameView());
    this.scope.tap(this.btnLocation, () => {
      platform.copyToClipboard(this.labelId.text);
      screen.toast(App.tr(1275));
    });
    this.scope.on(AvatarEvent.AVATAR_RENAME_FIN, () => {
      this.labelName.text = App.UserData.avatar.name;
      screen.toast(App.tr(1261));
    });
    this.scope.on(AvatarEvent.AVATAR_SAVE_OPT_FIN, this.#showLook, this);
    this.scope.on(AvatarEvent.RED, this.#showRed, this);
  }

  #showLook(): void {
    const { 1: head, 2: frame, 3: image, 4: title } = App.UserData.avatar.wearable;
    this.headItem.source = AvatarConfig.icon[head!]?.icon ?? '';
    this.imgHeadFrame.source = AvatarConfig.box[frame!]?.icon ?? '';
    this.imgAvatarTitle.source = AvatarConfig.title[title!]?.icon ?? '';
    this.imgAvatarTitle.visible = Boolean(title);
    const model = AvatarConfig.show[image!]?.model;
    if (!model) return;
    const figure = standFigure(this.scope, this.groupAvatar, model, { status: ModelStatus.ENTRANCE, scale: 1.5 });
    figure.shadow.visible = false;
  }

  #showRed(): void {
    this.btnSetAvatar.setRedPoint(App.UserData.avatar.getRed());
  }

  #showExp(): void {
    const { level, exp } = App.UserData.avatar;
    const highest = level === Number(AvatarConfig.getInitValue('teamlvMax'));
    this.progressbarExp.setProgressValue(highest ? 1 : exp, highest ? 1 : AvatarConfig.getLevelExp(level));
    if (highest) this.progressbarExp.labelFunction = () => App.tr(1281);
  }

  #lineUp(): Cast[] {
    const places = App.UserData.look('battle')?.getLayout?.(SHOW) ?? {};
    return PLACES.map(place => {
      const hero = App.UserData.hero.get(places[place]);
      const inf = hero && { inf: ItemConfig.getItemData(hero.tid), id: hero.id, level: hero.lv, star: hero.sr };
      return { inf: inf ?? null, isClick: true };
    });
  }

  override close(): void {
    this.listCast.rows = new Rows();
    super.close();
  }
}

export interface AvatarSetInfoView extends AvatarSetInfoViewSkin {}
