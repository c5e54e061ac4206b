/** The phone around the app: a screen, and fingers. */
const query = new URLSearchParams(location.search);
const glass = document.querySelector('canvas')!;
const { clientWidth: width, clientHeight: height } = glass;
const canvas = glass.transferControlToOffscreen();
const app = new Worker('./runtime.js');

const start = {
  ...{ canvas, width, height, pixelRatio: devicePixelRatio },
  home: new URL('./', location.href).href,
  account: query.get('accounts')!,
  player: query.get('account') ?? 'old',
};
app.postMessage(start, [canvas]);

const PHASES = { pointerdown: 'begin', pointermove: 'move', pointerup: 'end', pointercancel: 'cancel' };
for (const [type, phase] of Object.entries(PHASES)) {
  glass.addEventListener(type, event => {
    const { pointerId, offsetX, offsetY } = event as PointerEvent;
    app.postMessage([phase, pointerId, offsetX, offsetY]);
  });
}

export {};
