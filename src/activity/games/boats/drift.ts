import type { Scope } from '../../../core/scope';
import { Component, ItemRenderer } from '../../../engine';
import { ItemConfig, Row, withSkin } from '../../../ui';
import { keyOf, middleOf, sizeOf, type Thing } from './Course';
import { DragonBoatConfig } from './DragonBoatConfig';

declare module '../../../engine/skin/components' {
  interface Components {
    DragonBoatTalkItemRenderer: DragonBoatTalkItemRenderer;
  }
}

interface Look {
  still?: string;
  broken?: string;
}

/** Looks of the obstacles. Logs and reefs break, and whirlpools disappear. Items to collect have a picture instead. */
const LOOKS: Record<number, Look> = {
  1: { still: 'lz_mc_zc_mt', broken: 'lz_mc_ps_mt' },
  2: { still: 'lz_mc_zc_js', broken: 'lz_mc_ps_js' },
  3: { still: 'lz_mc_xw' },
};
const BURST = 'lz_mc_bz';
/** Animations that must be loaded before the start, because players cannot avoid invisible obstacles. */
export const DRIFTING = Object.values(LOOKS).flatMap(({ still = [] }) => still);
const CORNER = { x: -50, y: -40 };

/** A thing in the river. Its position is fixed relative to the water. */
export class DragonBoatGameItemRenderer extends withSkin(Row<Thing>, 'DragonBoatGameItemSkin') {
  protected override draw({ type }: Thing): void {
    const { still } = LOOKS[type] ?? {};
    this.imgGame.visible = !still;
    if (still) this.scope.clip(this.wGroup, still, CORNER);
  }

  /** Places a thing by its distance, at `rate` pixels per metre. */
  lay(thing: Thing, rate: number): void {
    const size = sizeOf(thing.type);
    const place = { x: middleOf(thing.lane), y: -thing.distance * rate - size };
    Object.assign(this, { ...place, name: keyOf(thing), width: size, height: size, anchorOffsetX: size / 2 });
    this.data = thing;
  }

  hit(): void {
    const { still, broken } = LOOKS[this.data.type] ?? {};
    this.scope.clear();
    if (broken) this.scope.clip(this.wGroup, broken, CORNER);
    if (still) this.scope.clip(this.wGroup, BURST, { ...CORNER, times: 1 });
    else this.removeFromParent();
  }
}

export interface Change {
  isAdd: boolean;
  num: number;
  /** Whether the number is a collected item, not a change of health. */
  isItem?: boolean;
}

/** Number for lost or gained health, or for collected items. */
export class DragonBoatHpItemRenderer extends withSkin(ItemRenderer<Change>, 'DragonBoatHpItemSkin') {
  protected override dataChanged(): void {
    const { isAdd, num, isItem = false } = this.data;
    this.imgItem.source = ItemConfig.getItemIcon(DragonBoatConfig.getInitValue('item'));
    this.imgItem.visible = this.imgItem.includeInLayout = isItem;
    this.imgHp.visible = this.imgHp.includeInLayout = !isItem;
    this.imgHp.source = isAdd ? 'lzzb_fonts_xl2_png' : 'lzzb_fonts_xl_png';
    this.lbHp.font = isAdd ? 'zd_fonts_hx_fnt' : 'zd_fonts_dx_fnt';
    this.lbHp.text = `${isAdd ? '+' : '-'}${num}`;
  }
}

/** Longest time between two calls of the drummer, and how long each is shown, in ms. */
const [SILENCE, SHOWN] = [5000, 2000];

/** Speech bubble with the calls of the drummer. */
export class DragonBoatTalkItemRenderer extends withSkin(Component, 'DragonBoatTalkItemSkin') {
  #call!: Scope;
  #silent = 0;
  #next = 0;

  /** Starts a race, without a call. */
  begin(race: Scope): void {
    this.#call = race.child();
    this.say();
  }

  advance(ms: number): void {
    this.#silent += ms;
    if (this.#silent < SILENCE) return;
    const calls = DragonBoatConfig.words('talkText');
    this.say(calls[this.#next++ % calls.length]);
  }

  say(words = ''): void {
    this.#silent = 0;
    this.lbTalk.text = words;
    this.visible = Boolean(words);
    this.#call.clear();
    this.#call.after(SHOWN, () => {
      this.visible = false;
    });
  }
}
