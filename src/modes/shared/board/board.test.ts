import { beforeEach, expect, test } from 'vitest';
import { registerSkins } from '../../../../testing/skins';
import { Scope } from '../../../core/scope';
import { clock, Group, ItemRenderer, Scroller, stage } from '../../../engine';
import { type BoardCell, CellBoard } from './Board';
import { BoardWalker } from './Walker';

registerSkins();

const SIZE = { width: 50, height: 50 };
const cells = Array.from({ length: 1600 }, (_, index): BoardCell => {
  const [row, column] = [Math.floor(index / 40), index % 40];
  return { name: `${row}_${column}`, x: column * 50, y: row * 50 };
});

/** Draws nothing, but records which cells it received. */
class RecordingCell extends ItemRenderer<BoardCell> {
  readonly drawn: string[] = [];
  protected override dataChanged(): void {
    this.drawn.push(this.data.name);
  }
}

const scope = new Scope();
let scroller: Scroller;
let tapped: string[];

function boardOf(records: readonly BoardCell[], size = SIZE): CellBoard<BoardCell> {
  const ground = scroller.viewport!.addChild(new Group());
  const board = new CellBoard(scope, ground, {
    cell: RecordingCell,
    size,
    scroller,
    tapped: ({ name }) => tapped.push(name),
  });
  board.show(records);
  return board;
}

function tapAt(x: number, y: number): void {
  stage.touches.simulatePause();
  stage.touches.begin(0, x, y);
  stage.touches.end(0, x, y);
}

beforeEach(() => {
  scope.clear();
  stage.removeChildren();
  tapped = [];
  scroller = stage.addChild(Object.assign(new Scroller(), { width: 200, height: 200, viewport: new Group() }));
  stage.validateNow();
});

test('only visible cells have views, wherever the board is scrolled, and a tap finds its cell', () => {
  const board = boardOf(cells);
  const ground = scroller.viewport!.getChildAt(0) as Group;
  const alive = () => ground.numChildren;
  expect([board.find('0_0') !== undefined, board.find('9_9'), alive() < 50]).toEqual([true, undefined, true]);
  board.centre('20_30');
  expect([scroller.viewport!.scrollH, scroller.viewport!.scrollV]).toEqual([1425, 925]);
  expect([board.find('0_0'), board.find('20_30')?.data.name, alive() < 50]).toEqual([undefined, '20_30', true]);
  tapAt(100, 100);
  tapAt(1, 1);
  expect(tapped).toEqual(['20_30', '18_28']);
  board.centre('39_39');
  expect([scroller.viewport!.scrollH, board.find('39_39')?.x]).toEqual([1800, 1950]);
});

test('a cell keeps its view, and is redrawn only after a change; a removed cell loses its view', () => {
  const board = boardOf(cells.slice(0, 3));
  const view = board.find<RecordingCell>('0_1')!;
  board.change({ name: '0_1', x: 60, y: 0 });
  board.show([{ name: '0_1', x: 60, y: 0 }, cells[2]!]);
  expect(board.find('0_1')).toBe(view);
  expect([view.drawn, board.find('0_0')]).toEqual([['0_1', '0_1'], undefined]);
});

test('where cells overlap, a tap selects the nearer one, but never a hidden one', () => {
  const size = { width: 60, height: 60 };
  const board = boardOf([cells[0]!, cells[1]!], size);
  tapAt(54, 30);
  tapAt(57, 30);
  board.find('0_1')!.visible = false;
  tapAt(57, 30);
  expect(tapped).toEqual(['0_0', '0_1', '0_0']);
});

test('a walker arrives once, and never at the cell where it already stands', () => {
  const walker = stage.addChild(new BoardWalker());
  const arrivals: string[] = [];
  const go = (cell: BoardCell) => walker.step(cell, 100, () => arrivals.push(cell.name));
  walker.stand(cells[0]!);
  go(cells[0]!);
  go(cells[1]!);
  clock.advance(50);
  expect([walker.x, walker.pos]).toEqual([25, '0_0']);
  go(cells[2]!);
  clock.advance(200);
  clock.advance(200);
  expect([walker.x, walker.pos, arrivals]).toEqual([100, '0_2', ['0_2']]);
});
