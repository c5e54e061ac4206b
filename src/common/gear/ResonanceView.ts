import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import type { EventName } from '../../core/EventMgr';
import type { Group, Image, Label, RendererClass } from '../../engine';
import {
  attributes,
  type Button,
  type CommonListBase,
  DialogView,
  type IconData,
  listIn,
  Row,
  showCells,
} from '../../ui';
import { showLines } from './lines';

/** Pieces of gear that give a bonus once the player has all of them. */
export interface Resonance {
  id: number;
  name: string;
  members: IconData[];
  /** The bonus as lines of markup. */
  lines: string[];
  /** Whether the player can activate it, lacks a piece, or has activated it. */
  state: 'ready' | 'lacking' | 'awake';
  activate: () => unknown;
}

/** Returns the bonus of a resonance as lines. Numbers are rounded down, percentages have up to five decimals. */
export const resonanceLines = (list: string, text: number): string[] =>
  attributes(list, { rounding: 'whole', percentLength: 5 }).map(line => App.tr(text, line.name, line.text));

/** A resonance with its members, its bonus, and the button that activates it. */
export abstract class ResonanceRow extends Row<Resonance> {
  declare labName: Label;
  declare listMembers: Group;
  declare gLines: Group;
  declare btnWake: Button;
  declare imgAwake: Image;

  protected draw({ name, members, lines, state, activate }: Resonance): void {
    this.labName.text = name;
    showCells(this.scope, this.listMembers, members, { gap: 12 });
    showLines(this.gLines, lines);
    this.btnWake.visible = state !== 'awake';
    this.imgAwake.visible = state === 'awake';
    this.btnWake.enabled = state === 'ready';
    this.btnWake.setBgGray(state === 'lacking');
    this.btnWake.setRedPoint(state === 'ready');
    this.scope.tap(this.btnWake, activate);
  }
}

interface ResonanceRules {
  row: RendererClass;
  rows: () => Resonance[];
  on: readonly EventName<any>[];
}

/** All resonances of a type of gear. */
export abstract class ResonanceView extends DialogView {
  declare itemGroup: Group;
  protected abstract readonly rules: ResonanceRules;
  #list!: CommonListBase<Resonance>;

  override open(): void {
    super.open();
    this.#list = listIn(this.scope, this.itemGroup, { row: this.rules.row, gap: 12 });
    this.scope.on([CommEvent.DAOJU_GX, ...this.rules.on], this.#fill, this);
    this.#fill();
  }

  #fill(): void {
    this.#list.refreshList(this.rules.rows());
  }
}
