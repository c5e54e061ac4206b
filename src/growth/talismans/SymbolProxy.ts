import { App } from '../../core/App';
import { BaseProxy, type RequestRules, type ToBody } from '../../core/BaseProxy';
import type { EventName } from '../../core/EventMgr';
import { SymbolEvent } from './SymbolEvent';
import type { Changed, Loaded, SymbolModel } from './SymbolModel';

/** Methods of the model that apply a reply. */
type Handler = 'upgradeRes' | 'upStarRes' | 'activeRes' | 'mergeFragmentRes';
type MeltHandler = 'rebornRes' | 'decomposeRes' | 'decomposeFragmentRes';

const MERGE_VIEW = 47713;

const symbol = (): SymbolModel => App.UserData.symbol;

export class SymbolProxy extends BaseProxy {
  loadReq = this.loginRequest(5861, (body: Loaded) => symbol().update(body), { anyState: true });

  upgradeReq = this.#changeRequest(5862, (id: number) => ({ id }), 'upgradeRes', SymbolEvent.SYMBOL_UPGRADE, {
    lock: 'eachTap',
  });
  upStarReq = this.#changeRequest(5863, (id: number) => ({ id }), 'upStarRes', SymbolEvent.SYMBOL_UP_STAR);
  /** Activates a resonance. */
  activeReq = this.#changeRequest(5864, (id: number) => ({ id }), 'activeRes', SymbolEvent.SYMBOL_ACTIVE);
  mergeFragmentReq = this.#changeRequest(
    5865,
    (id: number, num: number) => ({ id, num }),
    'mergeFragmentRes',
    SymbolEvent.SYMBOL_MERGE_FRAGMENT,
    { closes: [MERGE_VIEW] },
  );
  /** Turns talismans back into fragments. Their ids are separated by ";". */
  rebornReq = this.#changeRequest(5866, (ids: string) => ({ ids }), 'rebornRes', SymbolEvent.SYMBOL_REBORN);
  decomposeReq = this.#changeRequest(5867, (ids: string) => ({ ids }), 'decomposeRes', SymbolEvent.SYMBOL_DECOMPOSE);
  /** `fidNum` lists fragments as "id:count", separated by ";". */
  decomposeFragmentReq = this.#changeRequest(
    5868,
    (fidNum: string) => ({ fidNum }),
    'decomposeFragmentRes',
    SymbolEvent.SYMBOL_DECOMPOSE_FRAGMENT,
  );

  #changeRequest<N extends number, Q extends ToBody>(
    type: N,
    body: Q,
    handler: Handler | MeltHandler,
    event: EventName,
    { lock, closes }: Pick<RequestRules, 'lock' | 'closes'> = {},
  ) {
    return this.request(type, body, {
      lock,
      closes,
      store: (reply: Changed, ..._asked) => symbol()[handler](reply),
      event,
    });
  }
}
