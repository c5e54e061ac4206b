import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import { ui } from '../../core/ui';
import { withSkin } from '../../ui';
import { type Award, GUIDE_STEPS, SettlementView } from './SettlementView';

const ROW = { height: 140, gap: 18, most: 447 };
/** Positions of title and icons by the number of rows, so that few rows are centred. */
const TOPS: Record<number, [title: number, icons: number]> = { 1: [320, 376], 2: [250, 316] };
const TOP_OF_MANY = [194, 250] as const;

/** Gained items without further lines. */
export class SettlementNormalView extends withSkin(SettlementView, 'SettlementNormalSkin') {
  protected parseArguments(
    rewards?: KV[],
    sorted?: boolean,
    callback?: Award['callback'],
    calltarget?: unknown,
    otherParams?: Award['otherParams'],
  ): Award {
    return { rewards, sorted, callback, calltarget, otherParams };
  }

  protected override fill(): void {
    this.desc2.text = App.tr(1306);
  }

  protected override resetWH(): void {
    const rows = Math.ceil(this.count / 4);
    this.listgp.height = Math.min(ROW.most, Math.max(0, ROW.height * rows + ROW.gap * (rows - 1)));
    [this.titlegp.top, this.listgp.top] = TOPS[rows] ?? TOP_OF_MANY;
    super.resetWH();
  }

  override close(): void {
    super.close();
    // Continues the tutorial if it waits for this view to close.
    ui.notifyPopupClosed(GUIDE_STEPS);
  }
}
