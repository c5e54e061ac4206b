export * from './bitmap-label';
export * from './fonts';
export * from './label';
export * from './markup';
export * from './measure';
export * from './text-input';
