import { ObtainType } from '../../../recruit/JuXianGeConfig';
import { AbstractSymbolView, claims, resultOptions } from './AbstractSymbolView';
import { abstractsymbol } from './activity';

export default abstractsymbol.screens({
  tab: { 47800: { AbstractSymbolView } },
  milestoneClaims: [claims],
  draws: { [ObtainType.AbstractSymbol]: resultOptions },
});
