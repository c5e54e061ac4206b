import { defineModule } from '../../core/module';
import { TaskSystemConfig } from './TaskSystemConfig';

export default defineModule({ configs: { TaskSystemConfig } });
