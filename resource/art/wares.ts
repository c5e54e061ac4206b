import { type Context, icon, lettering, linear, radial, TURN } from './brush';
import { bronze, GLEAM, gold, jade, verdigris, whiteJade } from './materials';
import { disc, INK, line, part, shape, vertical } from './parts';

/** State treasures as museums have them, each painted on a field of 100 by 100. */

/** Returns a function that draws a disc with a hole and rows of grains. */
const discOf =
  (stone: typeof jade, grains: string) =>
  (c: Context): void => {
    part(
      c,
      stone(c),
      () => {
        c.arc(50, 50, 43, 0, Math.PI * 2);
        c.moveTo(64, 50);
        c.arc(50, 50, 14, 0, -Math.PI * 2, true);
      },
      4.4,
    );
    for (let grain = 0; grain < 26; grain++) {
      const ring = grain < 10 ? 21.5 : 33;
      const angle = grain < 10 ? grain * 0.628 : (grain - 10) * 0.3927;
      disc(c, grains, 50 + Math.cos(angle) * ring, 50 + Math.sin(angle) * ring, 2.6, 0.1);
    }
    line(c, GLEAM, 'M15 46Q17 22 42 14', 4.4);
  };

export const WARES = {
  /** A jade disc that was worth fifteen cities. */
  bi: discOf(jade, 'rgba(30,104,66,.5)'),
  /** A disc of white jade on a cord, with a tassel. */
  whitebi(c) {
    const red = '#d8382a';
    line(c, INK, 'M36 3Q50 -3 64 3Q60 14 50 22Q40 14 36 3M50 66L50 78', 8);
    line(c, red, 'M36 3Q50 -3 64 3Q60 14 50 22Q40 14 36 3M50 66L50 78', 4);
    shape(c, linear(c, 0, 80, 0, 99, [0, red], [1, '#8f1712']), 'M43 82L57 82L62 99L38 99Z', 3.6);
    line(c, '#ffb09a', 'M47 87L45 96M53 87L55 96', 2);
    part(c, gold(c), () => c.roundRect(41, 75, 18, 9, 4), 3.2);
    c.translate(50, 44);
    c.scale(0.68, 0.68);
    c.translate(-50, -50);
    discOf(whiteJade, 'rgba(120,120,96,.45)')(c);
  },
  /** A bronze vessel, the symbol of an empire. */
  ding(c) {
    for (const x of [24, 70]) part(c, verdigris(c), () => c.rect(x - 1, 66, 9, 29), 4);
    part(c, verdigris(c), () => c.rect(45.5, 70, 9, 26), 4);
    for (const x of [20, 62])
      shape(
        c,
        verdigris(c),
        `M${x} 32L${x} 7L${x + 18} 7L${x + 18} 32L${x + 12} 32L${x + 12} 14L${x + 6} 14L${x + 6} 32Z`,
        3.6,
      );
    shape(c, verdigris(c), 'M10 34L90 34Q90 76 66 78L34 78Q10 76 10 34Z', 4.4);
    part(c, '#8cc4a8', () => c.roundRect(6, 29, 88, 11, 4), 4);
    line(
      c,
      'rgba(16,60,50,.8)',
      'M20 50L34 50L34 62L25 62L25 56M80 50L66 50L66 62L75 62L75 56M50 46L50 68M43 52L57 52M43 60L57 60',
      3.6,
    );
    line(c, GLEAM, 'M17 46Q18 62 28 70', 3.4);
  },
  /** The imperial seal of jade, with a coiled dragon and one golden corner. */
  royalseal(c) {
    shape(c, jade(c), 'M26 50Q16 22 36 12Q44 2 54 10Q74 8 78 26Q84 38 74 50Z', 4.2);
    icon(c, 'dragon-head', 30, 10, 42, { fill: '#f8fff4', stroke: '#2b6a48', width: 36 });
    shape(c, jade(c), 'M12 50L88 50L88 82L12 82Z', 4.4);
    shape(c, gold(c), 'M70 50L88 50L88 82L78 82L74 70L66 64Z', 3.4);
    part(c, '#c8281a', () => c.rect(12, 82, 76, 12), 4);
    line(c, '#ffd8c8', 'M22 88L34 88M42 88L58 88M66 88L78 88', 2.6);
    line(c, GLEAM, 'M19 57L48 57', 3.6);
  },
  /** Bells in a row, from low to high. */
  chimes(c) {
    for (const x of [8, 86]) part(c, '#7c1e12', () => c.rect(x, 14, 7, 80), 3.6);
    part(c, linear(c, 0, 8, 0, 24, [0, '#e8563a'], [1, '#8c1a10']), () => c.roundRect(2, 10, 96, 13, 4), 4);
    for (const x of [2, 90]) part(c, gold(c), () => c.roundRect(x, 8, 9, 17, 3), 3.4);
    for (const [x, width, height] of [
      [30, 27, 56],
      [55, 21, 44],
      [75, 16, 33],
    ] as const) {
      const [left, right, top, foot] = [x - width / 2, x + width / 2, 30, 30 + height];
      line(c, INK, `M${x} 22L${x} 32`, 6);
      shape(
        c,
        bronze(c),
        `M${left + 4} ${top}L${right - 4} ${top}L${right} ${foot}Q${x} ${foot - height * 0.24} ${left} ${foot}Z`,
        3.8,
      );
      line(c, 'rgba(90,44,8,.75)', `M${left + 3} ${top + height * 0.52}L${right - 3} ${top + height * 0.52}`, 2.6);
      for (const row of [0.16, 0.33])
        for (const side of [-1, 0, 1]) disc(c, '#ffe9b0', x + side * width * 0.22, top + height * row, 1.9, 0.1);
    }
  },
  /** A spoon of lodestone on its plate, whose handle points south. */
  compass(c) {
    shape(c, bronze(c), 'M50 22L98 56L50 92L2 56Z', 4.4);
    part(c, vertical(c, 36, 78, '#fff0c0', '#c88a3a'), () => c.ellipse(50, 57, 29, 20, 0, 0, TURN), 3.2);
    line(
      c,
      'rgba(90,44,8,.8)',
      'M14 56L20 56M80 56L86 56M50 28L50 33M50 81L50 86M30 42L33 45M70 42L67 45M30 72L33 69M70 72L67 69',
      3.4,
    );
    shape(
      c,
      linear(c, 20, 20, 70, 80, [0, '#e8eef8'], [0.5, '#7c8a9e'], [1, '#2e3a4c']),
      'M84 10Q92 10 90 18L64 48Q70 66 50 70Q28 70 30 54Q34 42 54 42Z',
      4.2,
    );
    part(c, '#3c4a5e', () => c.ellipse(48, 56, 12, 8, -0.2, 0, TURN), 2.4);
    line(c, GLEAM, 'M83 17L64 37', 3);
  },
  /** Half of a bronze tiger. The general with the other half may lead the army. */
  tally(c) {
    line(c, INK, 'M14 48Q2 34 12 22Q20 16 24 26', 12);
    line(c, '#d0913c', 'M14 48Q2 34 12 22Q20 16 24 26', 6);
    shape(
      c,
      bronze(c),
      'M12 46Q28 32 52 38Q56 20 66 22L70 16L76 22Q94 22 95 38Q96 50 82 52L78 60L90 76Q88 84 76 82L62 70L42 70L36 82Q24 86 14 80L20 66Q8 60 12 46Z',
      4.4,
    );
    line(c, 'rgba(84,36,6,.9)', 'M26 42L30 54M38 38L42 52M50 40L53 54M66 28L70 34M74 26L76 32', 4);
    line(c, '#fff2b0', 'M28 63L34 63M40 63L46 63M52 63L58 63M64 62L70 60', 4);
    disc(c, INK, 84, 35, 3.4, 0.1);
    line(c, INK, 'M95 42L86 45', 3);
  },
  /** A censer whose lid looks like hills. */
  hillcenser(c) {
    line(c, 'rgba(255,255,255,.9)', 'M50 14Q42 8 50 0M78 30Q88 22 80 12M22 30Q12 22 20 12', 4);
    shape(c, bronze(c), 'M24 96Q28 88 42 87L42 80L58 80L58 87Q72 88 76 96Z', 4.2);
    shape(c, verdigris(c), 'M14 50Q16 34 28 30Q36 12 50 9Q64 12 72 30Q84 34 86 50Z', 4.4);
    // Rows of hills.
    line(
      c,
      INK,
      'M28 31Q38 32 40 42M72 31Q62 32 60 42M38 29Q50 10 62 29M18 49Q28 30 39 49M35 49Q50 24 65 49M61 49Q72 30 82 49',
      3.2,
    );
    shape(c, bronze(c), 'M9 48L91 48Q92 84 50 84Q8 84 9 48Z', 4.4);
    line(c, 'rgba(90,44,8,.8)', 'M13 55L87 55', 2.6);
    lettering(c, '香', 50, 69, 27, '#fff4cc', '#5a2e0c', 3.4);
  },
  /** A lamp that a kneeling maid holds. Her sleeve takes in the smoke. */
  palacelamp(c) {
    c.fillStyle = radial(c, 70, 46, 34, [0, 'rgba(255,240,170,.95)'], [1, 'rgba(255,210,110,0)']);
    c.fillRect(36, 12, 64, 68);
    shape(c, gold(c), 'M12 94Q8 70 24 52Q30 42 42 44Q54 48 54 64L62 94Z', 4.4);
    shape(c, gold(c), 'M34 48Q42 18 70 12Q82 12 84 24L62 28Q52 40 50 58Z', 4.2);
    disc(c, '#ffe6bc', 30, 34, 12, 4);
    shape(c, '#4a2c18', 'M17 34Q16 18 32 18Q44 20 43 32Q30 24 24 40Q18 42 17 34Z', 3.4);
    part(c, '#fff4b8', () => c.roundRect(60, 28, 26, 30, 4), 4);
    shape(c, '#ff8a2a', 'M73 32Q84 46 78 54L68 54Q62 46 73 32Z', 2.4);
    shape(c, gold(c), 'M56 58L90 58L84 68L77 68L77 84L69 84L69 68L62 68Z', 4);
    line(c, 'rgba(130,66,8,.7)', 'M22 90Q20 72 32 58M38 92Q36 76 42 62', 3.4);
  },
  /** The emperor's chariot, as a model. */
  chariot(c) {
    line(c, INK, 'M34 18L34 62', 6);
    shape(c, gold(c), 'M4 24Q12 4 34 4Q56 4 64 24Q34 16 4 24Z', 4.2);
    shape(c, bronze(c), 'M8 46L54 46L58 66L12 66Z', 4.2);
    line(c, 'rgba(90,44,8,.8)', 'M16 54L50 54', 3);
    line(c, INK, 'M54 64L76 58', 7);
    shape(
      c,
      linear(c, 50, 20, 96, 90, [0, '#ffffff'], [0.5, '#c2d4d0'], [1, '#5c7c7c']),
      'M60 56Q68 50 74 52Q74 36 80 32L81 25L87 31Q96 38 99 46Q98 53 91 50L87 48Q92 58 87 70L90 93L83 93L79 74L69 74L67 93L60 93L60 72Q57 62 60 56Z',
      4,
    );
    line(c, '#3c4a4c', 'M76 50Q76 38 81 32', 5);
    line(c, '#c8321e', 'M76 62Q84 62 88 56M88 35L85 46', 3.4);
    disc(c, bronze(c), 32, 74, 20, 4.4);
    disc(c, '#5a2e0c', 32, 74, 13.5, 3);
    line(c, '#e8b060', 'M32 61L32 87M19 74L45 74M23 65L41 83M41 65L23 83', 3);
    disc(c, '#ffe9b0', 32, 74, 4.4, 2.4);
  },
} satisfies Record<string, (c: Context) => void>;
