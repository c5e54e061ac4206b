import type { Group, Label } from '../../engine';
import { StringUtils } from '../../ui';

/** Fills the labels of a group with lines of markup, one each; labels that are left over are emptied. */
export function showLines(group: Group, lines: readonly string[]): void {
  for (const [index, label] of (group.children as Label[]).entries()) {
    const line = lines[index];
    label.textFlow = line === undefined ? [] : StringUtils.formatTextFlow(line);
  }
}
