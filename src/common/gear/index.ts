export * from './costs';
export * from './filters';
export * from './MeltView';
export * from './PieceListView';
export * from './ResonanceView';
export * from './SlotDetailsView';
export * from './sources';
export * from './wearers';
