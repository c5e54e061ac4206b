import { defineModule } from '../../core/module';
import { PlayOpenComponent } from './PlayOpenComponent';

export default defineModule({ classes: { PlayOpenComponent } });
