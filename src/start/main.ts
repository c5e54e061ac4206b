import { host, stage } from '../engine';
import { LoginMain } from './LoginMain';
import { LoginUtil } from './LoginUtil';
import { RealNameUI } from './RealNameUI';

await stage.start(host.createCanvas());
stage.addChild(new LoginMain());

/** A host page that wants the dialog creates it and adds it to the stage. */
Object.assign(globalThis, { RealNameUI });

if (import.meta.env.DEV) Object.assign(globalThis, { LoginUtil });
