import { BattleConfig } from '../../battle/BattleConfig';
import { App } from '../../core/App';
import { ObjectPool } from '../../core/ObjectPool';
import { type Clip, type ClipData, delay, FRAME_EVENT, loadClip, stopTweens, UIEvent } from '../../engine';
import { ActionEvent, type BattleAction } from '../../ui/figure/ModelUnit';
import { figureSheets } from '../../ui/figure/sheets';
import { withSkin } from '../../ui/withSkin';
import { IdleUtils } from '../IdleUtils';
import { IdleUnit } from './IdleUnit';

type Half = 'u' | 'd';

/** Halves of a model, back (`u`) or front (`d`), by type. Figures on the idle battlefield never turn round. */
const HALVES: Record<number, Half[]> = { 1: ['u'], 2: ['d'] };
const BOTH: Half[] = ['u', 'd'];

const FACING_AWAY = [7, 8, 9];
const MIRRORED = [1, 4, 7];

/** Sheet and number of plays (-1 loops) of each action, and whether it is drawn in all eight directions. */
const ACTIONS: Record<BattleAction, { sheet: string; times: number; hasDirections?: boolean }> = {
  stand: { sheet: 'stand', times: -1, hasDirections: true },
  move: { sheet: 'move', times: -1, hasDirections: true },
  attack: { sheet: 'attack', times: 1, hasDirections: true },
  attacked: { sheet: 'attack', times: 1 },
  skill: { sheet: 'attack', times: 1 },
  die: { sheet: 'attack', times: -1 },
};

/** Durations of actions whose pictures have not loaded. They end all the same, so that the fight continues. */
const DIE_MS = 125;
const BLOW_MS = 300;

/** Position of the figure's feet in the skin. */
const FEET = { x: 50, y: 140 };

/** Figures take no taps, and no layout needs their size. */
const SIZELESS = { width: 0, height: 0 };

/** A figure that stands, walks and attacks on a map. */
export class IdleBattleUnitBase extends withSkin(IdleUnit, 'IdleBattleUnitSkin') {
  model = '';
  /** Direction as on a numeric keypad. A change is visible from the next action on. */
  side = 8;
  action: BattleAction | undefined;
  movieClip: Clip | undefined;
  mcDataMap: Record<string, ClipData | undefined> = {};
  #heldSheets: string[] = [];
  /** Counter of models, which tells whether a load that has ended is outdated. */
  #generation = 0;

  constructor() {
    super();
    Object.assign(this, { anchorOffsetX: FEET.x, anchorOffsetY: FEET.y });
  }

  /** Loads a model. Type 1 shows only its back, type 2 only its front, and any other type both sides. */
  initModel(model: string, type = 1): void {
    this.#release();
    Object.assign(this, { model, type, side: 8 });
    void this.loadResStart();
  }

  /** Fires `COMPLETE` when the figure can stand and walk. The sheets of attacks may load later. */
  async loadResStart(): Promise<void> {
    const generation = this.#generation;
    const halves = HALVES[this.type] ?? BOTH;
    const sheets = (kinds: string[]) => kinds.flatMap(kind => halves.map(half => `${this.model}_${kind}_${half}`));
    const [first, deferred] = halves === BOTH ? [['stand', 'move', 'attack'], []] : [['stand', 'move'], ['attack']];
    const loaded = await Promise.all(sheets(first).map(name => this.#load(name)));
    if (generation !== this.#generation || !loaded.every(Boolean)) return;
    this.#createClip();
    this.emit(UIEvent.COMPLETE);
    for (const name of sheets(deferred)) void this.#load(name);
  }

  async #load(name: string): Promise<boolean> {
    const generation = this.#generation;
    figureSheets.hold(name);
    this.#heldSheets.push(name);
    const isWanted = () => generation === this.#generation;
    const data = await loadClip(name, isWanted);
    if (isWanted()) this.mcDataMap[name] = data;
    return data !== undefined;
  }

  #createClip(): void {
    const clip = ObjectPool.pop<Clip>('Clip');
    Object.assign(clip, FEET, SIZELESS);
    clip.on(UIEvent.COMPLETE, this.onPlayComplete, this);
    clip.on(FRAME_EVENT, this.onFrame, this);
    this.movieClip = this.addChild(clip);
    if (!this.action) this.doAction('stand');
    else if (this.action === 'stand' || this.action === 'move') this.doAction(this.action, undefined, true);
  }

  /** Starts an action. One that is already playing continues, unless `force` restarts it. */
  doAction(action: BattleAction, _?: unknown, force = false): this {
    if (!force && action === this.action) return this;
    const { sheet, times, hasDirections } = ACTIONS[action];
    const half = FACING_AWAY.includes(this.side) ? 'u' : 'd';
    const name = `${this.model}_${sheet}_${half}`;
    const data = this.mcDataMap[name];
    const clip = this.movieClip;
    this.action = action;
    if (clip) clip.scaleX = hasDirections && MIRRORED.includes(this.side) ? -1 : 1;
    if (!clip || !data) {
      this.autoAtkCallBack(action);
      return this;
    }
    const label = `${action}_${hasDirections ? IdleUtils.side2c(this.side) : half}`;
    if (!data.labels[label]) console.log('not found action:', label, name, this.model);
    if (clip.data !== data) clip.data = data;
    clip.frameRate = data.fps * BattleConfig.speed;
    clip.play(label, times);
    return this;
  }

  /** Simulates an action without pictures, so that the fight continues. */
  autoAtkCallBack(action: BattleAction): void {
    if (action === 'die') delay(DIE_MS, this.onPlayComplete, this);
    if (action !== 'attack' && action !== 'skill') return;
    this.emit(ActionEvent.ATK_FINISH);
    delay(BLOW_MS, this.onPlayComplete, this);
  }

  onPlayComplete(): void {
    const { action } = this;
    if (!action) return;
    this.emit(ActionEvent.ACTION_FINISH);
    if (action === 'attack') this.doAction('stand');
  }

  onFrame({ data: label }: { data?: string }): void {
    if (this.action?.includes('attack') && label?.includes('@attack')) this.emit(ActionEvent.ATK_FINISH);
  }

  #release(): void {
    this.#generation++;
    const clip = this.movieClip;
    this.movieClip = undefined;
    if (clip) {
      clip.removeFromParent();
      clip.reset();
      ObjectPool.push(clip);
    }
    for (const name of this.#heldSheets) figureSheets.letGo(name);
    IdleUtils.recordIdleRes(this.#heldSheets);
    this.#heldSheets = [];
    this.mcDataMap = {};
  }

  override close(): void {
    stopTweens(this);
    App.TimerManager.removeAll(this);
    this.offAll();
    this.#release();
    this.action = undefined;
    this.removeFromParent();
    super.close();
  }
}

/** Figure on the idle battlefield and on the maps of other modes. */
export class IdleBattleUnit extends IdleBattleUnitBase {}
