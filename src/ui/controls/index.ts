export * from './Button';
export * from './CommonListBase';
export * from './CommonProcessBar';
export * from './HeroCommonDlgView';
export * from './ProgressBar';
export * from './tabs';
export * from './values';
