import { zongziMake } from './activity';
import { BAR_TYPE, ZongziMakeMainView } from './ZongziMakeMainView';

export default zongziMake.screens({
  tab: { 45800: { ZongziMakeMainView } },
  milestoneClaims: [{ type: BAR_TYPE, claim: target => zongziMake.claim(target) }],
});
