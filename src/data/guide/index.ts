/**
 * The beginner guide and the unlocking of features. The tables never change; `guideData` holds the state of the guide.
 */
export * from './enums';
export * from './explanations';
export * from './firstBattle';
export * from './guideData';
export * from './lessons';
export * from './npcTalks';
export type * from './rows';
export * from './unlocks';
