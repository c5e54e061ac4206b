import { host, stage } from '../engine';
import { LoginMain } from './LoginMain';
import { LoginUtil } from './LoginUtil';
import { RealNameUI } from './RealNameUI';

/** A host page opens the dialog with `RealNameUI.show()`. */
Object.assign(globalThis, { RealNameUI });

if (import.meta.env.DEV) Object.assign(globalThis, { LoginUtil });

async function start(): Promise<void> {
  const main = new LoginMain();
  await Promise.all([stage.start(host.createCanvas()), main.initPlatform()]);
  stage.addChild(main);
}

/** Fails where nothing can be drawn or a script is missing: only the host page can say so then. */
export const started = start();
