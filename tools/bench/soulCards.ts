import { App } from '../../src/core/App';
import { GameData, type TableOf } from '../../src/core/GameData';
import { clock, type List } from '../../src/engine';
import book from '../../src/growth/books/module';
import artifact from '../../src/hero/gear/artifacts/module';
import hero from '../../src/hero/module';
import heroScreens from '../../src/hero/screens/views';
import { heroSoulCatalog } from '../../src/modes/soulCards/mode';
import soulCards from '../../src/modes/soulCards/views';
import bag from '../../src/player/bag/module';
import player from '../../src/player/module';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { FRAME_MS } from './_stage';

/** Opens, scrolls and closes a catalogue of 500 cards, compared with one of 50. Runs in the page. */
export const name = 'a catalogue of 500 soul cards opened and scrolled';
export const limit = 1.2;
export const calls = 5;

/** Ids of views. */
const WINDOW = 51100;
const DECKS = 51101;
/** Cards in each deck. */
const CARDS = 5;
const FRAMES = 6;
const STEP = 90;

/** Returns tables with `count` cards in decks of five. The search for red dots checks all, as none can be merged. */
function tablesOf(count: number): [cards: TableOf<'soulcard_card'>, decks: TableOf<'soulcard_deck'>] {
  const cards = Object.values(GameData.config['soulcard_card']!);
  const [deck] = Object.values(GameData.config['soulcard_deck']!).filter(
    ({ hero }) => hero.split(';').length === CARDS,
  );
  const ids = (first: number) => Array.from({ length: CARDS }, (_, index) => first + index).join(';');
  const rows = <T>(length: number, row: (id: number) => T): Record<number, T> =>
    Object.fromEntries(Array.from({ length }, (_, index) => [index + 1, row(index + 1)]));
  return [
    rows(count, id => cards[id % cards.length]!),
    rows(count / CARDS, id => ({ ...deck!, id, hero: ids((id - 1) * CARDS + 1) })),
  ];
}

export async function prepare(): Promise<Sides> {
  await startGame();
  enter([player, bag, artifact, book, hero, heroScreens, heroSoulCatalog.module, soulCards], { l: 100 });

  const open = (count: number) => {
    const [cards, decks] = tablesOf(count);
    return () => {
      Object.assign(GameData.config, { soulcard_card: cards, soulcard_deck: decks });
      if (!App.ViewMgr.open(WINDOW)) throw new Error('the catalogue did not open');
      const { listItem } = App.ViewMgr.getOpenView(DECKS) as unknown as { listItem: List };
      if (listItem.rows.length !== count / CARDS) throw new Error(`${listItem.rows.length} decks of ${count} cards`);
      for (let frame = 0; frame < FRAMES; frame++) {
        listItem.scrollV = frame * STEP;
        clock.advance(FRAME_MS);
      }
      App.ViewMgr.close(WINDOW);
    };
  };
  const [ours, plain] = [open(500), open(50)];
  return { ours, plain };
}
