import { Bar, BitmapLabel, Component, type Display, Group, Image, Label, List, stage } from '../../src/engine';
import { nameOf, shownIn } from './inside';

/** Visible texts, pictures and bars of a screen, by the names of their parts. The names of rows end in `[]`. */
export type Looks = Record<string, string>;

/**
 * Returns those of the given parts that look the same in all readings. Rows count as a whole, because they may show
 * other players each time.
 */
export function steadyParts(names: string[], readings: Looks[]): string[] {
  const unsteady = [...new Set(readings.flatMap(Object.keys))]
    .filter(name => readings.some(looks => looks[name] !== readings[0]![name]))
    .map(name => /.*\[\]/.exec(name)?.[0] ?? name);
  return names.filter(name => !unsteady.some(part => `${name}.`.startsWith(`${part}.`)));
}

const CLOCK_TIME = /(?:(\d+):)?(\d+):(\d\d)/g;
const TIME_WITH_UNIT = /(\d+)(天|小时|时|分钟|分|秒)/g;
const DATE = /\d+-\d+-\d+/;
const HOURS: Record<string, number> = { 天: 24, 小时: 1, 时: 1, 分钟: 1 / 60, 分: 1 / 60, 秒: 1 / 3600 };

const withoutTimes = (text: string): string =>
  text
    .replace(CLOCK_TIME, 'TIME')
    .replace(TIME_WITH_UNIT, 'TIME')
    .replace(/(TIME)+/g, 'TIME');

const hoursOf = (text: string): number => {
  const times = [
    ...[...text.matchAll(CLOCK_TIME)].map(([, h = 0, m, s]) => Number(h) + Number(m) / 60 + Number(s) / 3600),
    ...[...text.matchAll(TIME_WITH_UNIT)].map(([, count, unit]) => Number(count) * HOURS[unit!]!),
  ];
  return times.reduce((sum, hours) => sum + hours, 0);
};

/**
 * Returns the times that a screen shows, in hours, by the names of their labels, but no dates. Of several rows, the first
 * counts.
 */
export function timesIn(screen: Display | undefined): Map<string, number> {
  const labels = (screen ? shownIn(screen) : []).filter(part => part instanceof Label || part instanceof BitmapLabel);
  const times = labels
    .filter(({ text }) => !DATE.test(text))
    .map(label => [nameOf(label), hoursOf(label.text)] as const)
    .filter(([, hours]) => hours);
  return new Map(times.reverse());
}

/** Returns a text with its colours, which may tell whether the player has enough. */
function textWithColours({ text, textFlow, textColor }: Label): string {
  const colours = new Set(textFlow.map(({ color = textColor }) => `#${color.toString(16)}`));
  return text && [withoutTimes(text), ...colours].join(' ');
}

function lookOf(display: Display): string {
  if (display instanceof Label) return textWithColours(display);
  if (display instanceof BitmapLabel) return withoutTimes(display.text);
  if (display instanceof Bar) return `${display.value}/${display.maximum}`;
  return display instanceof Image && display.source ? `${display.source}${display.matrix ? ' (grey)' : ''}` : '';
}

/** Whether a row is visible. A scrolled group may have rows beyond its edge, which do not count. */
function isInSight(row: Display, { scrollH, scrollV, width, height }: Group): boolean {
  const [x, y] = [row.x - scrollH, row.y - scrollV];
  return x < width && y < height && x + row.width > 0 && y + row.height > 0;
}

type Names = Map<unknown, string>;

/** Adds the names of a component's parts to those of the components around it, which may have parts in it too. */
const partNames = (host: Component, outer: Names): Names =>
  new Map([...outer, ...Object.entries(host).map(([name, part]) => [part, name] as const)]);

/** Adds what a display shows. Parts with the same name, such as those of rows, are joined. */
function addLooks(looks: Looks, display: Display, names: Names = new Map(), path = ''): void {
  const part = `${names.get(display) ?? display.constructor.name}${display.parent instanceof List ? '[]' : ''}`;
  // The arrows of a list depend on its scroll position.
  if (!display.shown || !display.alpha || display.isMask || part.endsWith('Arrow')) return;
  const name = path + part;
  const look = lookOf(display);
  if (look) looks[name] = looks[name] ? `${looks[name]} | ${look}` : look;
  if (!(display instanceof Group)) return;
  const [innerNames, innerPath] =
    display instanceof Component ? [partNames(display, names), `${name}.`] : [names, path];
  const isClipped = display instanceof List || display.clip;
  // Lists reuse their rows, so the order of the children may differ from that on the screen.
  for (const child of [...display.children].sort((one, other) => one.y - other.y || one.x - other.x))
    if (!isClipped || isInSight(child, display)) addLooks(looks, child, innerNames, innerPath);
}

const scrolledIn = (screen: Display): Group[] =>
  shownIn(screen).filter(part => part instanceof Group && (part.scrollH || part.scrollV)) as Group[];

/** Returns how far the lists of a screen are scrolled, in whole pixels. */
export const scrollPositionsOf = (screen: Display): Looks =>
  Object.fromEntries(
    scrolledIn(screen).map(group => [
      `position of ${nameOf(group)}`,
      `${Math.round(group.scrollH)},${Math.round(group.scrollV)}`,
    ]),
  );

/** Returns what a screen shows with all lists at their start, because a reopened list may begin at another row. */
export function looksOf(screen: Display | undefined): Looks {
  const looks: Looks = {};
  if (!screen) return looks;
  const positions = scrolledIn(screen).map(group => ({ group, scrollH: group.scrollH, scrollV: group.scrollV }));
  for (const { group } of positions) Object.assign(group, { scrollH: 0, scrollV: 0 });
  stage.validateNow();
  addLooks(looks, screen);
  for (const { group, scrollH, scrollV } of positions) Object.assign(group, { scrollH, scrollV });
  stage.validateNow();
  return looks;
}
