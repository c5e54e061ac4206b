import { defineModule } from '../../core/module';
import { MainDownView } from './MainDownView';
import { MainTopView } from './MainTopView';

export default defineModule({ classes: { MainDownView, MainTopView } });
