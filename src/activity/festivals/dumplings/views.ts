import { zongziMake } from './activity';
import { BAR, ZongziMakeMainView } from './ZongziMakeMainView';

export default zongziMake.screens({
  tab: { 45800: { ZongziMakeMainView } },
  milestoneClaims: [{ type: BAR, claim: target => zongziMake.claim(target) }],
});
