import { defineModule } from '../../core/module';
import { MonthlyFund128View, MonthlyFund328View } from './FundView';
import { MonthlyFundPreviewView } from './MonthlyFundPreviewView';
import { MonthlyFundView } from './MonthlyFundView';

export default defineModule({
  views: { UI_Popup_Top: { 44010: { MonthlyFundView }, 44011: { MonthlyFundPreviewView } } },
  classes: { MonthlyFund128View, MonthlyFund328View },
});
