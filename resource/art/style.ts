/** Colours of all screens, so that they look alike. */
export const style = {
  ink: '#2a1710',
  text: '#544F4A',
  quiet: '#5E5449',
  heading: '#7A4418',
  light: '#FFFAF3',
  lightStroke: '#875D33',
  /** Headings on dark backgrounds. */
  gold: '#FFE39A',
  /** Values on dark backgrounds that have risen. */
  rising: '#9BE05A',
  good: '#2D6400',
  bad: '#AD1800',
  paperLight: '#FAF1DB',
  paperDark: '#EEDFBC',
  bronzeLight: '#E0B568',
  bronzeDark: '#8F6228',
  lacquer: '#A32A1C',
  night: '#2B1D14',
} as const;

/** Dark and light colour of each quality, from 1 to 7. */
export const QUALITY: Record<number, [dark: string, light: string]> = {
  1: ['#8a8a86', '#e2e1da'],
  2: ['#3f6b3a', '#9fce7e'],
  3: ['#2d5578', '#86bde6'],
  4: ['#5b3a7d', '#c39aec'],
  5: ['#9a5a16', '#ffc266'],
  6: ['#8e1f17', '#ff8a70'],
  7: ['#9c3568', '#ffaecb'],
};

/** Colours of a lacquered plate: its gradient and its rim. */
export interface Lacquer {
  top: string;
  bottom: string;
  rim: string;
}

/** Colours of buttons, by the word in their names. */
export const LACQUERS: Record<string, Lacquer> = {
  yellow: { top: '#ffd977', bottom: '#d0801f', rim: '#6d3c10' },
  red: { top: '#f08a6a', bottom: '#a32a1c', rim: '#4f120b' },
  green: { top: '#b6d96f', bottom: '#5b8f2a', rim: '#2c4a12' },
  blue: { top: '#9cc7e6', bottom: '#3c6f9c', rim: '#1a3550' },
  purple: { top: '#cfa8ea', bottom: '#74469c', rim: '#371c50' },
  grey: { top: '#d6d2c8', bottom: '#8f8a80', rim: '#4a463e' },
};
