import type { Group, Label } from '../../engine';
import { StringUtils } from '../../ui';

/** Shows lines of markup in the labels of a group. The remaining labels are emptied. */
export function showLines(group: Group, lines: readonly string[]): void {
  for (const [index, label] of (group.children as Label[]).entries()) {
    const line = lines[index];
    label.textFlow = line === undefined ? [] : StringUtils.formatTextFlow(line);
  }
}
