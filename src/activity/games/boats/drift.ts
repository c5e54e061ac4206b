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

/** Logs and reefs break, whirlpools are gone, and what is picked up is taken out of the water. */
const LOOKS: Record<number, Look> = {
  1: { still: 'lz_mc_zc_mt', broken: 'lz_mc_ps_mt' },
  2: { still: 'lz_mc_zc_js', broken: 'lz_mc_ps_js' },
  3: { still: 'lz_mc_xw' },
};
const BURST = 'lz_mc_bz';
/** What nobody sees nobody can avoid. */
export const DRIFTING = Object.values(LOOKS).flatMap(({ still = [] }) => still);
const CORNER = { x: -50, y: -40 };

/** Something that lies in the river: it stands at its distance, and the river brings it here. */
export class DragonBoatGameItemRenderer extends withSkin(Row<Thing>, 'DragonBoatGameItemSkin') {
  protected override draw({ type }: Thing): void {
    const { still } = LOOKS[type] ?? {};
    this.imgGame.visible = !still;
    if (still) this.scope.clip(this.wGroup, still, CORNER);
  }

  /** Puts it where it lies, on a course of so many pixels a metre. */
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
  /** Something was picked up. */
  isItem?: boolean;
}

/** Hit points that were won or lost, and what was picked up. */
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

/** The drummer calls something whenever he has been silent for a while, and each call is seen so long, in ms. */
const [SILENCE, SHOWN] = [5000, 2000];

export class DragonBoatTalkItemRenderer extends withSkin(Component, 'DragonBoatTalkItemSkin') {
  #call!: Scope;
  #silent = 0;
  #next = 0;

  /** A race begins, in silence. */
  begin(race: Scope): void {
    this.#call = race.child();
    this.say();
  }

  pass(ms: number): void {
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
