import { defineModule } from '../../core/module';
import { FIGHT } from './mode';
import { lineUpRule } from './rules';

export default defineModule({ layoutRules: { [FIGHT]: lineUpRule } });
