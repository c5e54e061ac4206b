import { defineModule } from '../../core/module';
import { SubscribeComponent } from './SubscribeComponent';

export default defineModule({ classes: { SubscribeComponent } });
