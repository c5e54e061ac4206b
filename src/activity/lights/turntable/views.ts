import type { KV } from '../../../core/kv';
import { ObtainType } from '../../../recruit/JuXianGeConfig';
import { act10112 } from './activity';
import { Act10112RewardView, Act10112View, claims } from './TurntableView';

export default act10112.screens({
  tab: { 20174: { Act10112View } },
  popups: { 20175: { Act10112RewardView } },
  milestoneClaims: [claims],
  draws: { [ObtainType.act10112]: { special: ({ k, v }: KV) => act10112.model.isSpecial(k, v) } },
});
