import { type Canvas, type Context, canvas, radial, TURN } from '../brush';
import { type DrawFrame, HIT_EFFECTS, type Tone } from '../effects/blows';
import { attackTypeOf, type Look } from './looks';

/** The hit effect of each kind of weapon. */
const EFFECT_OF = { cut: 'slash', thrust: 'pierce', shot: 'pierce', magic: 'spell' } as const;

const SIZE = 190;

/** Progress of the effect in its first frame, which shows the moment of contact. */
const FIRST_PROGRESS = 0.16;
/** Sizes of the star in the first frames, as shares of the radius. */
const STAR = [0.62, 0.4];

/** Draws the flash of the contact: a white star with four points. */
function star(c: Context, r: number): void {
  c.fillStyle = radial(
    c,
    0,
    0,
    r,
    [0, 'rgba(255,255,250,1)'],
    [0.35, 'rgba(255,246,200,.7)'],
    [1, 'rgba(255,230,150,0)'],
  );
  c.fillRect(-r, -r, r * 2, r * 2);
  c.fillStyle = '#ffffff';
  for (const turn of [0.3, 0.3 + Math.PI / 2]) {
    c.beginPath();
    c.ellipse(0, 0, r * 1.25, r * 0.11, turn, 0, TURN);
    c.fill();
  }
}

const effectFrames = (kind: keyof typeof HIT_EFFECTS, colour: Tone, frames: number, scale: number): Canvas[] =>
  Array.from({ length: frames }, (_, i) =>
    canvas(SIZE, SIZE, c => {
      c.translate(SIZE / 2, SIZE / 2);
      const draw: DrawFrame = HIT_EFFECTS[kind];
      c.save();
      draw(c, FIRST_PROGRESS + (1 - FIRST_PROGRESS) * (i / frames), (SIZE / 2) * scale, colour, kind.length);
      c.restore();
      if (i < STAR.length) star(c, (SIZE / 2) * STAR[i]!);
    }),
  );

/** Colours of skill effects. Each general uses the one closest to `trim`, so generals share a few sprite sheets. */
const LIGHTS: Record<string, Tone> = {
  gold: [240, 200, 96],
  pale: [240, 228, 200],
  orange: [232, 122, 74],
  red: [210, 69, 42],
  rose: [240, 150, 190],
  violet: [184, 146, 232],
  blue: [106, 168, 224],
  green: [138, 200, 138],
  steel: [168, 184, 204],
};

const toneOf = (colour: string): Tone => [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16)) as Tone;
const colourDistance = (one: Tone, other: Tone): number =>
  Math.hypot(...one.map((part, index) => part - other[index]!));

function lightOf({ trim }: Look): string {
  const tone = toneOf(trim);
  return Object.keys(LIGHTS).reduce((a, b) =>
    colourDistance(LIGHTS[b]!, tone) < colourDistance(LIGHTS[a]!, tone) ? b : a,
  );
}

/** Returns the name of a general's hit effect. Generals whose hits look alike share one. */
export const hurtOf = (look: Look): string => `hurt_${EFFECT_OF[attackTypeOf(look)]}_${lightOf(look)}`;

/** Returns the frames of a general's hit effects, for plain attacks and for the skill. */
export function hurtFrames(look: Look): { attack: Canvas[]; skill: Canvas[] } {
  const attackType = attackTypeOf(look);
  return {
    attack: effectFrames(EFFECT_OF[attackType], [255, 214, 140], 6, 0.8),
    skill: effectFrames(attackType === 'magic' ? 'spell' : 'storm', LIGHTS[lightOf(look)]!, 10, 1),
  };
}
