import { open_base } from './unlock';

/** A mode's door in a hall. */
interface HallEntrance {
  system: number;
  name: string;
  /** What its picture shows: hour, place, thing, and one or two generals (`resource/art/banners.ts`). */
  scene: string;
  /** One line on what it is, and how it is played. */
  line: string;
  rules: string;
  /** Items that it can bring, as "1;2". */
  reward: string;
  /** When it runs, */
  times?: string;
  /** its place among those with set times: all others stand in the order in which they open; */
  place?: number;
  /** and whether a second button there shows its board. */
  board?: boolean;
  /** The level that opens it, unless `unlock.ts` says that. */
  level?: number;
}

const FIRST_TEXT = 920_000;

/**
 * What a mode's tables say of its door: `row` for `open_hall`, `open_treasure` or `open_time`, `words` for its texts, and
 * `gate` for `open_base`.
 */
export function hallEntrance({
  system,
  name,
  scene,
  line,
  rules,
  reward,
  times,
  place,
  board = true,
  level,
}: HallEntrance) {
  const first = FIRST_TEXT + system * 10;
  const words = [`<font color="#479000">${times ?? '已开启'}</font>`, line, name, rules];
  const row = {
    id: system,
    systemid: system,
    sort: place ?? level ?? open_base[system]!.openlv,
    title: name,
    reward,
    banner: `hall_img_${system}_${name}_${scene}_png`,
    opentext: first,
    depicttext: first + 1,
    systitle: first + 2,
    sysdesc: first + 3,
    ...(times && { obtain: Number(board) }),
  };
  const gate = { id: system, name, openlv: level, openday: 0, condition: '-1', hide: 0, icon: -1 };
  return {
    row: { [system]: row },
    words: words.map((text, part) => `${first + part} ${text}`).join('\n'),
    gate: { [system]: { ...gate, openjump: 0, closejump: 0 } },
  };
}
