import { defineModule } from '../core/module';
import { DropConfig } from './DropConfig';

export default defineModule({
  configs: { DropConfig },
});
