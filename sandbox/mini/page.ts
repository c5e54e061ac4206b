import type { Change, PhoneEvent } from './runtime';

/** Mocks the phone around the app: a screen with keyboard and touch, and a loudspeaker. */
const query = new URLSearchParams(location.search);
const screen = document.querySelector('canvas')!;
const { clientWidth: width, clientHeight: height } = screen;
const canvas = screen.transferControlToOffscreen();
const app = new Worker('./runtime.js');
const send = (...phoneEvent: PhoneEvent) => app.postMessage(phoneEvent);

const start = {
  canvas,
  width,
  height,
  pixelRatio: devicePixelRatio,
  home: new URL('./', location.href).href,
  accountServer: query.get('accounts')!,
  player: query.get('account') ?? 'old',
};
app.postMessage(start, [canvas]);

const PHASES = { pointerdown: 'begin', pointermove: 'move', pointerup: 'end', pointercancel: 'cancel' } as const;
for (const [type, phase] of Object.entries(PHASES)) {
  screen.addEventListener(type, event => {
    const { pointerId, offsetX, offsetY } = event as PointerEvent;
    send('touch', phase, pointerId, offsetX, offsetY);
  });
}

document.addEventListener('visibilitychange', () => send(document.hidden ? 'hide' : 'show'));

// ---- operations that the app requests --------------------------------------------------------------------------------------

let keyboard: HTMLTextAreaElement | undefined;

function hideKeyboard(): void {
  const field = keyboard;
  keyboard = undefined;
  field?.remove();
}

/** Shows a text field at the bottom of the screen. `most` is the maximum length, and `lines` allows line breaks. */
function showKeyboard(text: string, most: number, lines: boolean): void {
  hideKeyboard();
  const field = document.createElement('textarea');
  const done = (confirmed: boolean) => {
    if (field !== keyboard) return;
    hideKeyboard();
    send('typed', field.value, confirmed ? 'confirmed' : 'left');
  };
  field.style.cssText = 'position: fixed; bottom: 0; width: 100%; font-size: 24px';
  if (most > 0) field.maxLength = most;
  field.value = text;
  field.oninput = () => send('typed', field.value);
  field.onkeydown = ({ key }) => {
    if (key === 'Enter' && !lines) done(true);
  };
  field.onblur = () => done(false);
  keyboard = field;
  document.body.append(field);
  field.focus();
}

const players = new Map<number, HTMLAudioElement>();

function playerOf(id: number): HTMLAudioElement {
  const known = players.get(id);
  if (known) return known;
  const player = document.createElement('audio');
  player.onended = () => send('ended', id);
  players.set(id, player);
  document.body.append(player);
  return player;
}

const OPERATIONS = {
  showKeyboard,
  hideKeyboard,
  sound: (id: number, change: Change) => void Object.assign(playerOf(id), change),
  play: (id: number) =>
    void playerOf(id)
      .play()
      .catch(error => error.name === 'AbortError' || console.error(error)),
  pause: (id: number) => playerOf(id).pause(),
};

app.onmessage = ({ data: [operation, ...args] }) =>
  OPERATIONS[operation as keyof typeof OPERATIONS](...(args as [never, never, never]));
