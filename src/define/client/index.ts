// All definitions that only the client uses.
export * from './clientEnum';
export * from './events';
export * from './formPath';
export * from './idSets';
export * from './settings';
export * from './templates';
export * from './views';
