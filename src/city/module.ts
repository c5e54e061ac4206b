import { defineModule } from '../core/module';
import { CityCtrl } from './CityCtrl';

export default defineModule({ ctrls: { 10002: CityCtrl } });
