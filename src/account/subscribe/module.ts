import { defineModule } from '../../core/module';
import { subscribeCheck } from './consent';
import { SubscribeConfig } from './SubscribeConfig';
import { SubscribeModel } from './SubscribeModel';
import { SubscribeProxy } from './SubscribeProxy';

export default defineModule({
  configs: { SubscribeConfig },
  models: { subscribe: SubscribeModel },
  subscribe: subscribeCheck,
  loginRequests: { 3150: () => SubscribeProxy.inst().subscribeLoadReq() },
});
