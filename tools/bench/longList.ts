import { type Component, clock, ItemRenderer, type Label, List, Rows, skins, stage } from '../../src/engine';
import '../../src/engine/register';
import type { Sides } from '../measure';
import { FRAME_MS, openStage } from './_stage';

/** Scrolls a virtual list of 10,000 rows, compared with the same list of 50. Runs in the page. */
export const name = 'a virtual list of 10,000 rows scrolled';
export const limit = 1.2;
export const calls = 20;

/** More than half a row, so that nearly every frame shows a new one. */
const STEP = 37;
const ROOM = { width: 600, height: 1000 };

class Row extends ItemRenderer<number> {
  declare labName: Label;

  protected override dataChanged(): void {
    this.labName.text = `第${this.data % 50}行`;
  }
}

function createList(rows: number): List {
  const list = Object.assign(new List(), { ...ROOM, clip: true, renderer: Row, rendererSkin: 'RowSkin' });
  list.rows = new Rows(Array.from({ length: rows }, (_, index) => index));
  return stage.addChild(list);
}

export async function prepare(): Promise<Sides> {
  skins.add({
    skins: {
      RowSkin: {
        states: ['up', 'down'],
        props: { width: ROOM.width, height: 60 } as Partial<Component>,
        children: [
          { type: 'Rect', props: { fillColor: 0x775533, width: '100%', height: '100%' } },
          { type: 'Label', id: 'labName', props: { size: 24, left: 20, verticalCenter: 0 } },
        ],
      },
    },
  });
  await openStage(0.5);
  const [long, short] = [createList(10_000), createList(50)];
  const scroll = (shown: List, hidden: List) => () => {
    shown.visible = true;
    hidden.visible = false;
    shown.scrollV = (shown.scrollV + STEP) % (shown.contentHeight - ROOM.height);
    clock.advance(FRAME_MS);
  };
  return { ours: scroll(long, short), plain: scroll(short, long) };
}
