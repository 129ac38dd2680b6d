/** The beginner guide and the unlocking of features: frozen tables, and `guideData` for all that changes. */
export * from './enums';
export * from './explanations';
export * from './firstBattle';
export * from './guideData';
export * from './lessons';
export * from './npcTalks';
export type * from './rows';
export * from './unlocks';
