import { Scope } from '../../src/core/scope';
import { clock, Group, stage } from '../../src/engine';
import player from '../../src/player/module';
import { listIn, type Place, placeRow } from '../../src/ui';
import type { Sides } from '../measure';
import { enter, startGame } from './_game';
import { FRAME_MS } from './_stage';

/** Scrolls the ranking of an event with 10,000 places, compared with one of 100. Runs in the page. */
export const name = 'a ranking of 10,000 places scrolled';
export const limit = 1.2;
export const calls = 20;

/** More than half a row, so that nearly every frame shows a new one. */
const STEP = 47;
const SIZE = { width: 652, height: 700 };
/** Both rankings repeat the texts of so many people. Otherwise the long one would also have more texts to draw. */
const PEOPLE = 100;

const rankingOf = (count: number): Place[] =>
  Array.from({ length: count }, (_, index) => {
    const person = index % PEOPLE;
    return { r: person + 1, n: `第${person}人`, l: 100 - person, p: 1_000_000 - person };
  });

export async function prepare(): Promise<Sides> {
  await startGame();
  enter([player]);
  const boards = [10_000, 100].map(count => {
    const group = stage.addChild(Object.assign(new Group(), SIZE));
    const list = listIn<Place>(new Scope(), group, { row: placeRow({ middle: ['l'], value: 'p' }) });
    list.refreshList(rankingOf(count));
    return { group, list: list.itemList };
  });
  const scroll = (shown: number) => () => {
    for (const [index, { group }] of boards.entries()) group.visible = index === shown;
    const { list } = boards[shown]!;
    list.scrollV = (list.scrollV + STEP) % (list.contentHeight - SIZE.height);
    clock.advance(FRAME_MS);
  };
  return { ours: scroll(0), plain: scroll(1) };
}
