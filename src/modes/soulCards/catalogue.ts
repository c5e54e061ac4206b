import { type Cell, GameData, setting } from '../../core/GameData';
import { type KV, pairs } from '../../core/kv';
import { report } from '../../engine/report';

export interface Card {
  id: number;
  name: string;
  quality: number;
  heroid: number;
  photo: string;
  /** Items from which the card is merged, and items that the player gains with the card. */
  material: KV[];
  gift: KV[];
}

/** Cards of a country that belong together. A certain number of each raises the deck by a star. */
export interface Deck {
  id: number;
  name: string;
  country: number;
  quality: number;
  /** Types by which players filter the decks: 1 improves attack, 2 defence. */
  types: number[];
  cards: number[];
  /** For each star, how many of each card it requires, and its bonuses. */
  steps: KV[][];
  bonus: KV[][];
}

interface Catalogue {
  cards: Map<number, Card>;
  decks: Deck[];
}

const numbers = (text: Cell | undefined, separator: string): number[] =>
  String(text ?? '')
    .split(separator)
    .filter(Boolean)
    .map(Number);

const NO_TABLE = {};

function readTables(): Catalogue {
  const cards = new Map(
    Object.entries(GameData.config['soulcard_card'] ?? {}).map(
      ([id, { name, quality, heroid, photo, material, gift }]) => [
        Number(id),
        { id: Number(id), name, quality, heroid, photo, material: pairs(material), gift: pairs(gift) },
      ],
    ),
  );
  const decks = Object.values(GameData.config['soulcard_deck'] ?? {}).map((row): Deck => {
    const listed = numbers(row.hero, ';');
    const known = (id: number): boolean => {
      if (!cards.has(id)) report(`no soul card ${id} in the tables`);
      return cards.has(id);
    };
    // `consume` contains "star:number,number,…" for each star, with the numbers in the order of the cards.
    const steps = String(row.consume)
      .split(';')
      .map(step => numbers(step.split(':')[1], ','));
    return {
      id: row.id,
      name: row.name,
      country: row.cardcountry,
      quality: row.cardquality,
      types: numbers(row.type, ','),
      cards: listed.filter(known),
      steps: steps.map(counts =>
        listed.map((k, index) => ({ k, v: counts[index] ?? 0 })).filter(({ k }) => cards.has(k)),
      ),
      bonus: steps.map((_, star) => pairs((row as unknown as Record<string, Cell>)[`attrplus${star + 1}`])),
    };
  });
  return { cards, decks };
}

const catalogues = new WeakMap<object, Catalogue>();

/** Returns the content of the tables, which is read only once. */
export function catalogue(): Catalogue {
  const table = GameData.config['soulcard_deck'] ?? NO_TABLE;
  const read = catalogues.get(table) ?? readTables();
  catalogues.set(table, read);
  return read;
}

export const cardOf = (id: number): Card | undefined => catalogue().cards.get(id);
export const deckOf = (id: number): Deck | undefined => catalogue().decks.find(deck => deck.id === id);
/** Returns a limit from the settings: the stars of a deck, or how often a player can ask (`get`) and give each day. */
export const limitOf = (name: 'stars' | 'get' | 'give'): number => Number(setting('soulcard_init', name));
