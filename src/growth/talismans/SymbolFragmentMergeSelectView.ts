import { type FragmentMergeRules, FragmentMergeView } from '../../common/gear';
import { CommEvent } from '../../core/CommEvent';
import { SymbolProxy } from './SymbolProxy';

/** Makes talismans from fragments. */
export class SymbolFragmentMergeSelectView extends FragmentMergeView {
  protected readonly rules: FragmentMergeRules = {
    on: [CommEvent.DAOJU_GX],
    makes: row => Number(row.talisman),
    start: 'most',
    send: ({ id }, amount) => SymbolProxy.inst().mergeFragmentReq(id, amount),
  };
}
