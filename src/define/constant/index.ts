// Door of the client's own definitions.
export * from './clientEnum';
export * from './events';
export * from './formPath';
export * from './idSets';
export * from './settings';
export * from './templates';
export * from './views';
