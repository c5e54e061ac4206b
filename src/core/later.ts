import { clock, resources, skins } from '../engine';
import { report } from '../engine/report';
import { LoginUtil } from '../start/LoginUtil';
import { page } from '../start/page';
import { App } from './App';
import { GameEvent } from './EventMgr';
import { GameData } from './GameData';
import { GameUtils, lastTouch } from './GameUtils';
import { safely } from './handin';
import { LoginEvent } from './LoginEvent';
import { type ModuleManifest, takeIn } from './module';
import { Scope } from './scope';
import { screen } from './screen';

/** What brings the manifests of screens, by the file in which they stand. */
export type Files = Record<string, () => Promise<ModuleManifest | ModuleManifest[]>>;

/** A lost connection is tried again after so long. */
const AGAIN_MS = 2000;
/** What is asked for so soon after a touch, the player is waiting for. */
const TAPPED_MS = 1000;
/** A shorter wait needs no sign, */
const UNNOTICED_MS = 300;
/** and a longer one must not keep anybody from the city. */
const PATIENCE_MS = 10_000;
/** Tells players to have patience. */
const UPDATING = 9;

/** The screens that follow while the player stands in the city already. Who asks for one too early waits for it. */
class Later {
  /** Nothing is on its way any more. */
  here = true;
  #files: Files = {};
  #coming = false;
  #waiting: (() => unknown)[] = [];
  /** What lasts as long as somebody waits. */
  #scope = new Scope();

  expect(files: Files): void {
    this.#files = files;
    this.here = !Object.keys(files).length;
  }

  /** Puts something off until all is here. If it is, there is nothing to wait for. */
  wait(act: () => unknown): boolean {
    if (this.here) return false;
    void this.come();
    if (!this.#waiting.length) this.#begin();
    this.#waiting.push(act);
    return true;
  }

  #begin(): void {
    this.#scope.on(LoginEvent.RESTART_SOCKET_CLOSE, this.#end, this);
    if (clock.now - lastTouch.at > TAPPED_MS) return;
    this.#scope.after(UNNOTICED_MS, this.#showBusy, this);
    this.#scope.after(PATIENCE_MS, this.#giveUp, this);
  }

  #giveUp(): void {
    this.#end();
    screen.toast(LoginUtil.tr(UPDATING));
  }

  #showBusy(): void {
    GameUtils.openLoading();
    this.#scope.add(() => GameUtils.closeLoading());
  }

  #end(): (() => unknown)[] {
    this.#scope.clear();
    return this.#waiting.splice(0);
  }

  /** Brings it all, once; a file that fails is named, and takes nothing else with it. */
  async come(): Promise<void> {
    if (this.here || this.#coming) return;
    this.#coming = true;
    skins.add(await this.#fetch());
    const load = ([name, bring]: [string, Files[string]]) =>
      bring()
        .then(found => [found].flat().map(module => [name, module] as const))
        .catch(error => {
          report(`screens of ${name}`, error);
          return [];
        });
    for (const [name, module] of (await Promise.all(Object.entries(this.#files).map(load))).flat()) take(name, module);
    this.#coming = false;
    this.here = true;
    App.EventMgr.event(GameEvent.ALL_HERE);
    this.#goOn();
  }

  /** The skins; and the scripts into the browser's cache, since browsers do not repeat an import that failed. */
  async #fetch(): Promise<object> {
    const url = `${GameData.gameCfg.resURL}resource/later.thm.json`;
    for (;;) {
      try {
        return (await Promise.all([resources.loadUrl(url, 'json'), page.fetchLaterScreens?.()]))[0];
      } catch (error) {
        console.warn('later screens:', String(error));
        await new Promise<void>(resolve => App.TimerManager.doTimer(AGAIN_MS, 1, () => resolve(), resolve));
      }
    }
  }

  /** A silent login empties the models: then it has to end first. */
  #goOn(): void {
    if (!GameData.readyNotify && this.#waiting.length) App.EventMgr.once(LoginEvent.LOGIN_END, this.#goOn, this);
    else for (const act of this.#end()) safely('later screens', act, undefined);
  }
}

/** Dots that stand already do not know what those that come now hang on: they hear of it as of the arrival. */
function take(name: string, module: ModuleManifest): void {
  try {
    takeIn(module);
    for (const news of new Set(Object.values(module.reds ?? {}).flatMap(({ on }) => on)))
      App.EventMgr.on(news, () => App.EventMgr.event(GameEvent.ALL_HERE));
  } catch (error) {
    report(`screens of ${name}`, error);
  }
}

export const later = new Later();
