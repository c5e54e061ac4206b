import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import { type KV, pairs } from '../../core/kv';
import { exact } from '../../core/values';
import { DialogView, showItems, withSkin } from '../../ui';
import type { Spare } from './FenJieView';
import { GuoQiConfig } from './GuoQiConfig';
import { GuoQiEvent } from './GuoQiEvent';
import { GuoQiProxy } from './GuoQiProxy';

const multiply = (list: readonly KV[], factor: number): KV[] => list.map(({ k, v }) => ({ k, v: exact(v * factor) }));

/** Returns what dismantled treasures or fragments give. Raised treasures also refund part of what was spent on them. */
export function yieldOf({ id, ware, count }: Pick<Spare, 'id' | 'ware' | 'count'>): KV[] {
  if (!ware) return multiply(pairs(GuoQiConfig.getSuiPianMsg(id)?.decompose), count);
  const raised = ware.lv > 1 || ware.s > 0;
  const spent = raised ? multiply(ware.dc ?? [], Number(GuoQiConfig.setting('returnParm'))) : [];
  return [...pairs(GuoQiConfig.getGuoQiMsg(ware.tid)?.decompose), ...spent];
}

/** Shows what the selected pieces give back, before the player confirms. */
export class FenJieYuLanView extends withSkin(DialogView, 'FenJieYuLanSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { title: 1182 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.gettip.text = App.tr(1183);
    // `qdBtn` confirms, `qxBtn` cancels.
    this.qdBtn.label = App.tr(1586);
    this.qxBtn.label = App.tr(2348);
  }

  /** `kind` is 0 for treasures and 1 for fragments. */
  override open(kind: number, wares: readonly Spare[], fragments: readonly Spare[]): void {
    super.open();
    const gains = GameUtils.mergekvs([...wares, ...fragments].flatMap(yieldOf), []).sort((a, b) => a.k - b.k);
    showItems(this.scope, this.ylList, gains, { gap: 12 });
    // Fragments could be dismantled a second time. Treasures cannot, so a late reply leaves their preview open.
    if (kind) this.scope.on(GuoQiEvent.GuoQi_FJ, this.closeSelf, this);
    this.scope.tap(this.qxBtn, this.closeSelf, this);
    this.scope.tap(this.qdBtn, () => {
      if (kind) void GuoQiProxy.inst().fenJieSP(fragments.map(({ id, count }) => `${id}:${count}`).join(';'));
      else {
        void GuoQiProxy.inst().fenJie(wares.map(({ id }) => id).join(';'));
        this.closeSelf();
      }
    });
  }
}
