import { App } from '../../core/App';
import { Scope } from '../../core/scope';
import { Component, UIEvent } from '../../engine';
import { HeroConfig } from '../../hero/HeroConfig';
import { standFigure } from '../../ui/figure/stand';
import { UIUtils } from '../../ui/UIUtils';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig, type FighterRow, isLargeBoss } from '../BattleConfig';
import { BattleUtil } from '../BattleUtil';
import type { LineUpUnit } from './generals';

const SCALE = 0.8;
/** Vertical position of the title over a general, and over a large boss. */
const TITLE_Y = -14;
const BOSS_TITLE_Y = -94;

/** A place of a line-up, with the unit that stands there. */
abstract class Slot extends withSkin(Component, 'GenertrainsModelItemSkin') {
  posId = 0;
  /** Id of the unit: for the player's side the general's own id, for the enemy's the type. */
  modelId = 0;
  readonly #drawScope = new Scope();

  constructor() {
    super();
    this.onPermanent(UIEvent.REMOVED, () => this.#drawScope.clear());
  }

  /** 1 for the player's side, whose units face up; 2 for the enemy's, whose units face down. */
  protected abstract readonly side: number;

  setPos(place: number): void {
    this.posId = place;
    this.imgPos.visible = place > 0;
    if (place) this.imgPos.source = `bz_img_zhenw0${place}_png`;
  }

  getPos(): number {
    return this.posId;
  }

  protected show(id: number, unit?: LineUpUnit): void {
    const row = unit && BattleConfig.getHeroData(unit.tid);
    this.modelId = row ? id : 0;
    this.groupAvatar.visible = this.groupTitle.visible = Boolean(row);
    if (row) this.#draw(row, unit);
    else this.#drawScope.clear();
  }

  #draw(row: FighterRow, { tid, lv, sr = 0, c, n, health }: LineUpUnit): void {
    const awake = HeroConfig.wakeStar > 0 && sr >= HeroConfig.wakeStar;
    this.labelName.text = n || (awake && row.wakename) || row.name;
    this.labelLevel.text = String(lv);
    this.imgCounty.source = BattleUtil.getCountrIcon(c || row.country);
    this.progressbar.value = this.progressbar.maximum * (health ?? 1);
    this.groupTitle.y = isLargeBoss(row) ? BOSS_TITLE_Y : TITLE_Y;
    this.showAvatarModel(tid, awake ? row.battlelight : '');
    for (const part of [this.groupAvatar, this.groupTitle]) UIUtils.setGrayFilter(part, health === 0);
  }

  showAvatarModel(tid: number, light = ''): void {
    const { skinid = 0, enlarge = 1 } = BattleConfig.getHeroData(tid) ?? {};
    const scale = SCALE * (this.side === 2 ? Number(enlarge) || 1 : 1);
    standFigure(this.#drawScope, this.groupAvatar, skinid, { side: this.side, scale, light }).shadow.visible = false;
  }
}

/** Component for a place of the player's line-up. Some places are unlocked by the player's level. */
export class MyGenertrainsModel extends Slot {
  protected readonly side = 1;

  override getCurrentState(): string {
    return 'n1';
  }

  /** The level that unlocks the place, or 0. */
  lock = 0;

  setModelId(id: number, unit?: LineUpUnit, lock = 0): void {
    this.show(id, unit);
    this.lock = lock;
    this.add.visible = !this.modelId && !lock;
    this.imgLock.visible = this.labelLock.visible = lock > 0;
    this.labelLock.text = lock ? App.tr(10229, lock) : '';
  }
}

/** Component for a place of the enemy's line-up. */
export class EnemyGenertrainsModel extends Slot {
  protected readonly side = 2;

  override getCurrentState(): string {
    return 'n2';
  }

  /** Shows an enemy. Defeated ones stay visible in grey. */
  setModelId(unit?: LineUpUnit, showsPlus = false): void {
    this.show(unit?.tid ?? 0, unit);
    this.add.visible = showsPlus;
  }
}
