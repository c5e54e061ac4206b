import { App } from '../../core/App';
import type { Scope } from '../../core/scope';
import type { Label } from '../../engine';
import { type ItemRow, JumpUtils, StringUtils } from '../../ui';

const SOURCE_TEXT = 10704;

/** Shows the sources of a piece, one per label. A tap jumps there. The remaining labels are hidden. */
export function showSources(scope: Scope, lines: readonly Label[], row: ItemRow): void {
  const sources = String(row.get ?? '').split(';');
  const jumps = String(row.linked ?? '').split(';');
  for (const [index, line] of lines.entries()) {
    const source = sources[index];
    const jump = jumps[index];
    line.excluded = !source;
    if (!source) continue;
    line.textFlow = App.tr2(SOURCE_TEXT, source);
    if (!jump) continue;
    StringUtils.underlineText(line);
    scope.tap(line, () => JumpUtils.jumpToView(jump));
  }
}
