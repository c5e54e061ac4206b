import { App } from '../../core/App';
import type { Image } from '../../engine';
import { Row, UIUtils, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { skills } from './research';

const DETAILS_VIEW = 52304;

/** A skill with the player's level. Locked skills are grey. */
export class SkillCard extends withSkin(Row<number>, 'LegionSkillItemSkin') {
  protected draw(id: number): void {
    const { icon, name, lvlimit } = UnioConfig.legion_legionSkill[id]!;
    this.imgItem.source = icon;
    this.labName.text = name;
    this.labLv.text = App.tr(22205, skills().getSkillLv(id), lvlimit);
    const locked = !skills().getSkillIsOpen(id);
    this.grpLock.visible = locked;
    UIUtils.setGrayFilter(this.grpSkill, locked);
    this.lineUp.visible = this.lineDown.visible = false;
  }
}

const ROW_HEIGHT = 190;
/** X positions of the columns: four main ones, and three between them. The index starts at 1. */
const COLUMNS = [0, 29, 181, 333, 485, 105, 256, 411];

const DOWN = 1;
/** Lines by the number of connected skills: number of the picture, and width. */
const LINES: [picture: number, width: number][] = [
  [5, 324],
  [2, 10],
  [3, 161],
  [4, 322],
  [1, 467],
];
/** Width of a line to two skills that are not adjacent. */
const WIDE_FORK = 330;

/** A skill at its place in the tree, with its lines. */
export class LegionSkillItemRenderer extends SkillCard {
  protected override draw(id: number): void {
    super.draw(id);
    const { floor, pos, line } = UnioConfig.legion_legionSkill[id]!;
    this.x = COLUMNS[pos]!;
    this.y = ROW_HEIGHT * floor;
    for (const entry of String(line ?? '').split(';')) this.#drawLine(entry);
    this.scope.tap(this, () => App.ViewMgr.open(DETAILS_VIEW, id));
  }

  /** Draws a line. Its entry has a type (1: down from this skill, 2 and 3: from above), and the connected skills. */
  #drawLine(entry: string): void {
    const [type, connected = ''] = entry.split(':');
    const part = { 1: this.lineDown, 2: this.lineUp, 3: this.lineUp }[Number(type)];
    if (!part) return;
    const connectedIds = connected.split(',').filter(Boolean).map(Number);
    const leadsDown = Number(type) === DOWN;
    // A line is lit if the skill at its lower end is unlocked, or this one if the line only joins neighbours.
    const isLit = skills().getSkillIsOpen((leadsDown && connectedIds[0]) || this.data);
    this.#show(part, connectedIds, isLit);
    part.scaleY = leadsDown || !connectedIds.length ? 1 : -1;
  }

  #show(part: Image, connectedIds: number[], isLit: boolean): void {
    const [picture, width] = LINES[Math.min(connectedIds.length, LINES.length - 1)]!;
    const [first = 0, second = 0] = connectedIds.map(id => UnioConfig.legion_legionSkill[id]?.['pos']);
    part.visible = true;
    part.source = `kjlm_line_${isLit ? 'l' : 'h'}${picture}_png`;
    part.width = connectedIds.length === 2 && Math.abs(first - second) > 1 ? WIDE_FORK : width;
  }
}
