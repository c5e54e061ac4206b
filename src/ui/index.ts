import { screen } from '../core/screen';
import { DateUtils } from './text/DateUtils';

export * from './controls';
export * from './figure/ModelUnit';
export * from './figure/stand';
export * from './HeroBasePanelView';
export * from './ItemUtils';
export * from './items/ItemConfig';
export * from './items/ItemCostItemRenderer';
export * from './items/ItemIconView';
export * from './items/pairs';
export * from './JumpUtils';
export * from './RichText';
export * from './text/ChatNewConfig';
export * from './text/ChatNewUtil';
export * from './text/ColorUtils';
export * from './text/DateUtils';
export * from './text/plain';
export * from './text/StringUtils';
export * from './UIUtils';

screen.duration = (seconds, form) => DateUtils.formatByType(DateUtils.inSeconds(form) ? seconds : seconds * 1000, form);
