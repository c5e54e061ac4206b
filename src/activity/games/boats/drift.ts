import type { Scope } from '../../../core/scope';
import { Component, ItemRenderer } from '../../../engine';
import { ItemConfig, Row, withSkin } from '../../../ui';
import { keyOf, middleOf, sizeOf, type Thing } from './Course';
import { DragonBoatConfig } from './DragonBoatConfig';

/** Names of the animations before and after a hit. */
interface Look {
  intact?: string;
  broken?: string;
}

/** Looks of the obstacles by type: logs and reefs, which break, and whirlpools. Items to collect have a picture. */
const LOOKS: Record<number, Look> = {
  1: { intact: 'lz_mc_zc_mt', broken: 'lz_mc_ps_mt' },
  2: { intact: 'lz_mc_zc_js', broken: 'lz_mc_ps_js' },
  3: { intact: 'lz_mc_xw' },
};
const BURST = 'lz_mc_bz';
/** Animations that must be loaded before the start, because players cannot avoid invisible obstacles. */
export const OBSTACLE_CLIPS = Object.values(LOOKS).flatMap(({ intact = [] }) => intact);
const CLIP_OFFSET = { x: -50, y: -40 };

/** A thing in the river. Its position is fixed relative to the water. */
export class DragonBoatGameItemRenderer extends withSkin(Row<Thing>, 'DragonBoatGameItemSkin') {
  protected override draw({ type }: Thing): void {
    const { intact } = LOOKS[type] ?? {};
    this.imgGame.visible = !intact;
    if (intact) this.scope.clip(this.wGroup, intact, CLIP_OFFSET);
  }

  /** Places a thing by its distance, at `rate` pixels per metre. */
  lay(thing: Thing, rate: number): void {
    const size = sizeOf(thing.type);
    const place = { x: middleOf(thing.lane), y: -thing.distance * rate - size };
    Object.assign(this, { ...place, name: keyOf(thing), width: size, height: size, anchorOffsetX: size / 2 });
    this.data = thing;
  }

  hit(): void {
    const { intact, broken } = LOOKS[this.data.type] ?? {};
    this.scope.clear();
    if (broken) this.scope.clip(this.wGroup, broken, CLIP_OFFSET);
    if (intact) this.scope.clip(this.wGroup, BURST, { ...CLIP_OFFSET, times: 1 });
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
const [SILENCE_MS, SHOWN_MS] = [5000, 2000];

/** Speech bubble with the calls of the drummer. */
export class DragonBoatTalkItemRenderer extends withSkin(Component, 'DragonBoatTalkItemSkin') {
  #callScope!: Scope;
  #silent = 0;
  #next = 0;

  /** Starts a race, without a call. */
  begin(race: Scope): void {
    this.#callScope = race.child();
    this.say();
  }

  advance(ms: number): void {
    this.#silent += ms;
    if (this.#silent < SILENCE_MS) return;
    const calls = DragonBoatConfig.words('talkText');
    this.say(calls[this.#next++ % calls.length]);
  }

  say(words = ''): void {
    this.#silent = 0;
    this.lbTalk.text = words;
    this.visible = Boolean(words);
    this.#callScope.clear();
    this.#callScope.after(SHOWN_MS, () => {
      this.visible = false;
    });
  }
}
