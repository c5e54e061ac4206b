import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { SymbolConfig } from './SymbolConfig';
import { SymbolEvent } from './SymbolEvent';
import { SymbolModel } from './SymbolModel';
import { SymbolProxy } from './SymbolProxy';
import { talismans } from './talismans';

const symbol = () => App.UserData.symbol;

export default defineModule({
  configs: { SymbolConfig },
  models: { symbol: SymbolModel },
  loginRequests: { 5861: () => SymbolProxy.inst().loadReq() },
  itemChanges: {
    usb: gained => symbol().add(gained),
    usf: totals => symbol().setFragments(totals),
  },
  holdings: [
    { from: 75_001, to: 76_999, count: id => symbol().getCount(id) },
    { from: 77_001, to: 78_999, count: id => symbol().getFragmentCount(id) },
  ],
  gear: [talismans],
  /** Red dot of the talismans' tab in the bag. */
  reds: {
    SymbolBagMainView: {
      on: [CommEvent.DAOJU_GX, SymbolEvent.SYMBOL_ACTIVE],
      test: () => symbol().checkFragmentRed() || symbol().checkActiveRed(),
    },
  },
});
