import { type Context, shade, TURN } from './brush';
import type { Painter, Painters } from './painters';
import { disc, INK, line, paired, part, shape, vertical } from './parts';

/** Shape around a beast's head. Players recognise a beast by this shape more than by its face. */
type Around = 'flames' | 'fur' | 'feathers' | 'shell' | 'wings' | 'nothing';
type Horns = 'one' | 'two' | 'three' | 'antlers' | 'curled';

interface Beast {
  coat: string;
  around: Around;
  /** Colour of the mane, wings or shell. */
  colour: string;
  horns?: Horns;
  stripes?: boolean;
  scales?: boolean;
  whiskers?: boolean;
  /** Shape of the mouth. It is closed by default. */
  mouth?: keyof typeof MOUTHS;
  /** Shape of the ears. They are round by default. A toad has its eyes there. */
  ears?: 'pointed' | 'long' | 'eyes' | 'none';
  snake?: boolean;
  /** Whether the beast looks friendly. All others have slanting brows. */
  mild?: boolean;
}

/** The beasts of old tales: those of the new year, of the four directions, of talismans and of fates. */
export const BEASTS = {
  年兽: { coat: '#e8953c', around: 'flames', colour: '#c8402c', horns: 'one', mouth: 'fangs' },
  海兽: { coat: '#5aa0b8', around: 'flames', colour: '#2f5f9c', horns: 'two', mouth: 'fangs' },
  火兽: { coat: '#c23a2c', around: 'flames', colour: '#e0a52c', horns: 'three', mouth: 'fangs' },
  青龙: {
    coat: '#4fb0a8',
    around: 'flames',
    colour: '#2f7ab8',
    horns: 'antlers',
    scales: true,
    whiskers: true,
    mouth: 'fangs',
  },
  白虎: { coat: '#f4f2ec', around: 'fur', colour: '#c4ccd8', stripes: true, mouth: 'fangs' },
  朱雀: { coat: '#e8482c', around: 'feathers', colour: '#ffb02c', mouth: 'beak', ears: 'none' },
  玄武: { coat: '#6fa84a', around: 'shell', colour: '#2f5a4a', ears: 'none', snake: true },
  麒麟: { coat: '#f0c24a', around: 'flames', colour: '#2f9a8a', horns: 'antlers', scales: true, mouth: 'fangs' },
  饕餮: { coat: '#8a62b0', around: 'fur', colour: '#4a2c78', horns: 'curled', mouth: 'fangs' },
  穷奇: { coat: '#d8602c', around: 'wings', colour: '#7c2418', horns: 'two', stripes: true, mouth: 'fangs' },
  应龙: {
    coat: '#e0a52c',
    around: 'wings',
    colour: '#3a78b8',
    horns: 'antlers',
    scales: true,
    whiskers: true,
    mouth: 'fangs',
  },
  青鸾: { coat: '#3f9ad0', around: 'feathers', colour: '#8ae0d8', mouth: 'beak', ears: 'none', mild: true },
  白泽: { coat: '#fbf6ea', around: 'flames', colour: '#9ac0dc', horns: 'one' },
  玄龟: { coat: '#c0a468', around: 'shell', colour: '#6a4428', ears: 'none', mild: true },
  赤狐: { coat: '#f07a3a', around: 'fur', colour: '#fff0dc', ears: 'pointed' },
  金蟾: { coat: '#f2c23a', around: 'nothing', colour: '#d0801f', ears: 'eyes', mouth: 'coin', mild: true },
  灵鹿: { coat: '#d89a5c', around: 'nothing', colour: '#fff0dc', horns: 'antlers', ears: 'long', mild: true },
} satisfies Record<string, Beast>;

export type BeastName = keyof typeof BEASTS;

const oval = (c: Context, x: number, y: number, rx: number, ry: number, fill: string, width = 5, turn = 0): void =>
  part(c, fill, () => c.ellipse(x, y, rx, ry, turn, 0, TURN), width);

const AROUND: Record<Around, (c: Context, colour: string) => void> = {
  nothing: () => {},
  flames(c, colour) {
    const spikes = 15;
    part(
      c,
      vertical(c, -92, 92, shade(colour, 1.35), shade(colour, 0.7)),
      () => {
        for (let at = 0; at < spikes * 2; at++) {
          const [angle, reach] = [(at * Math.PI) / spikes - Math.PI / 2, at % 2 ? 72 : 98];
          c.lineTo(Math.cos(angle) * reach * 1.08, Math.sin(angle) * reach);
        }
      },
      5,
    );
  },
  fur(c, colour) {
    part(
      c,
      vertical(c, -92, 92, shade(colour, 1.4), shade(colour, 0.75)),
      () => {
        for (let at = 0; at <= 96; at++) {
          const angle = (at * Math.PI) / 48;
          const reach = 80 + Math.abs(Math.sin(angle * 6)) * 12;
          c.lineTo(Math.cos(angle) * reach * 1.06, Math.sin(angle) * reach);
        }
      },
      5,
    );
  },
  feathers(c, colour) {
    for (const [fill, length] of [
      ['#e8482c', 104],
      [colour, 86],
    ] as const)
      for (let at = -5; at <= 5; at++) {
        c.save();
        c.rotate(at * 0.34);
        shape(c, fill, `M-15 -30Q-20 -${length - 18} 0 -${length}Q20 -${length - 18} 15 -30Z`, 4.4);
        c.restore();
      }
  },
  shell(c, colour) {
    part(
      c,
      vertical(c, -100, 80, shade(colour, 1.5), shade(colour, 0.7)),
      () => c.ellipse(0, -4, 106, 94, 0, 0, TURN),
      5,
    );
    line(
      c,
      shade(colour, 1.75),
      'M-96 -20L-58 -44L-58 -78M96 -20L58 -44L58 -78M-58 -44L0 -66L58 -44M0 -66L0 -96M-90 36L-66 20M90 36L66 20',
      5,
    );
  },
  wings(c, colour) {
    paired(c, () => {
      for (const [reach, y] of [
        [128, -74],
        [120, -40],
        [106, -6],
      ] as const)
        shape(
          c,
          vertical(c, y - 20, y + 40, shade(colour, 1.5), colour),
          `M40 ${y + 44}Q70 ${y - 26} ${reach} ${y - 20}Q${reach - 8} ${y + 22} 44 ${y + 62}Z`,
          4.6,
        );
    });
  },
};

/** Draws the snake that is coiled around the tortoise. */
function snake(c: Context): void {
  line(c, INK, 'M70 -60Q112 -96 84 -112', 21);
  line(c, '#c8a03c', 'M70 -60Q112 -96 84 -112', 13);
  oval(c, 78, -108, 17, 13, '#e0bc4a', 4.4, 0.5);
  line(c, '#d2331f', 'M64 -112L52 -116', 4);
  part(c, INK, () => c.arc(76, -112, 3, 0, TURN), 1);
}

/** Draws a horn that leans outwards. */
const horn = (c: Context, x: number, lean: number, size: number): void => {
  c.save();
  c.translate(x, -50);
  part(
    c,
    vertical(c, -size, 0, '#fff6d8', '#d9a441'),
    () => {
      c.moveTo(-13, 0);
      c.quadraticCurveTo(lean * 0.2 - 8, -size * 0.6, lean, -size);
      c.quadraticCurveTo(lean * 0.6 + 12, -size * 0.5, 13, 0);
    },
    4,
  );
  c.restore();
};

const branch = (c: Context, path: string): void => {
  line(c, INK, path, 17);
  line(c, '#f0c878', path, 9);
};

const HORNS: Record<Horns, (c: Context) => void> = {
  one: c => horn(c, 0, 0, 56),
  two: c => paired(c, () => horn(c, 36, 34, 54)),
  three(c) {
    HORNS.one(c);
    HORNS.two(c);
  },
  antlers: c => paired(c, () => branch(c, 'M28 -48Q34 -78 54 -100M37 -74L66 -78')),
  curled: c => paired(c, () => branch(c, 'M30 -46Q44 -94 80 -76Q100 -50 74 -38')),
};

/** Functions that draw the right ear. */
const EARS: Record<NonNullable<Beast['ears']> | 'round', (c: Context, coat: string) => void> = {
  none: () => {},
  eyes: (c, coat) => oval(c, 34, -44, 30, 30, coat),
  round: (c, coat) => oval(c, 62, -46, 18, 24, coat, 5, 0.6),
  long: (c, coat) => oval(c, 84, -30, 30, 15, coat, 5, -0.3),
  pointed(c, coat) {
    shape(c, coat, 'M26 -52L70 -104L74 -24Z', 5);
    shape(c, '#4a2410', 'M46 -58L66 -86L68 -46Z', 1);
  },
};

const jaws = (c: Context, nose: string, open: number): void => {
  part(c, '#7a1410', () => c.ellipse(0, 22, 42, open, 0, 0, Math.PI), 4);
  oval(c, 0, 12, 17, 11, nose, 4);
};

const MOUTHS = {
  closed: (c: Context, nose: string) => jaws(c, nose, 14),
  fangs(c: Context, nose: string) {
    jaws(c, nose, 28);
    paired(c, () => shape(c, '#fffdf2', 'M34 23L20 23L27 42Z', 2));
  },
  beak(c: Context) {
    shape(c, vertical(c, 0, 50, '#ffe27a', '#d0801f'), 'M-26 8Q0 -12 26 8Q18 34 0 54Q-18 34 -26 8Z', 5);
    line(c, INK, 'M-20 20Q0 30 20 20', 4);
  },
  /** Mouth with a coin, which brings luck. */
  coin(c: Context) {
    line(c, INK, 'M-52 12Q0 44 52 12', 5);
    disc(c, '#ffd45e', 0, 34, 17, 4);
    disc(c, '#8a4a10', 0, 34, 5, 2);
  },
};

/** Draws a beast's head from the front, with the middle of its face at the origin. */
export function beastHead(c: Context, name: BeastName): void {
  const beast: Beast = BEASTS[name];
  const { coat, around, colour, horns, ears = 'round' } = beast;
  if (around === 'nothing') c.scale(1.12, 1.12);
  AROUND[around](c, colour);
  if (beast.snake) snake(c);
  paired(c, () => EARS[ears](c, coat));
  if (horns) HORNS[horns](c);
  oval(c, 0, 0, 70, 62, coat);
  if (beast.scales) line(c, shade(coat, 0.7), 'M-12 -50Q0 -40 12 -50M-22 -40Q-11 -30 0 -40Q11 -30 22 -40', 4);
  if (beast.stripes) {
    line(c, INK, 'M-14 -52L14 -52M-12 -42L12 -42M0 -52L0 -33M-14 -33L14 -33', 5);
    paired(c, () => line(c, INK, 'M68 -4L54 0M64 18L50 14', 6));
  }
  const eyes = ears === 'eyes' ? -34 : -14;
  paired(c, () => {
    oval(c, 30, eyes, 20, 21, '#fff8e0', 4);
    oval(c, 26, eyes + 4, 8, 10, INK, 1);
    if (!beast.mild) line(c, INK, 'M8 -30L54 -48', 9);
  });
  MOUTHS[beast.mouth ?? 'closed'](c, shade(coat, 0.5));
  if (beast.whiskers) paired(c, () => branch(c, 'M30 26Q66 30 78 62'));
}

/** Paints a whole beast, which crouches and looks at the player. */
export const beast = (name: BeastName, size = 260): Painter => ({
  size: [size, Math.round(size * 0.96)],
  draw(c, w, h) {
    const { coat, colour, around } = BEASTS[name];
    c.scale(w / 260, h / 250);
    part(c, 'rgba(20,10,4,.35)', () => c.ellipse(130, 230, 108, 16, 0, 0, TURN), 0.1);
    if (around !== 'shell') oval(c, 216, 150, 18, 44, colour, 5, 0.5);
    oval(c, 130, 186, 86, 46, shade(coat, 0.85));
    for (const side of [-1, 1]) oval(c, 130 + side * 62, 218, 30, 17, coat);
    c.translate(130, 122);
    c.scale(0.94, 0.94);
    beastHead(c, name);
  },
});

export const beastPictures: Painters = {
  nian_img_shou1_png: beast('年兽'),
  nian_img_shou2_png: beast('海兽'),
  nian_img_shou3_png: beast('火兽'),
};
