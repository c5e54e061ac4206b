import { defineModule } from '../../core/module';
import { ExpeditionConfig } from './ExpeditionConfig';

export default defineModule({
  configs: { ExpeditionConfig },
  jumps: { 1800: { systems: [24], view: 40001, args: [40002] } },
});
