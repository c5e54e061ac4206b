import { host, stage } from '../engine';
import { LoginMain } from './LoginMain';
import { LoginUtil } from './LoginUtil';
import { RealNameUI } from './RealNameUI';

/** A host page opens this dialog with `RealNameUI.show()`. */
Object.assign(globalThis, { RealNameUI });

if (import.meta.env.DEV) Object.assign(globalThis, { LoginUtil });

async function start(): Promise<void> {
  const main = new LoginMain();
  await Promise.all([stage.start(host.createCanvas()), main.initPlatform()]);
  stage.addChild(main);
}

/** Rejects if nothing can be drawn or a script is missing. Only the host page can report this. */
export const started = start();
