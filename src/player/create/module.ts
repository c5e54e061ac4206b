import { defineModule } from '../../core/module';
import { CreateConfig } from './CreateConfig';

export default defineModule({ configs: { CreateConfig } });
