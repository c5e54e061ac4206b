import 'pixi.js/unsafe-eval';
import { host, stage } from '../engine';
import { LoginMain } from './LoginMain';
import { RealNameUI } from './RealNameUI';

await stage.start(host.createCanvas());
stage.addChild(new LoginMain());

/** A host page that wants the dialog creates it and adds it to the stage. */
Object.assign(globalThis, { RealNameUI });
