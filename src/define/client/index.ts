// All definitions that only the client uses. The empty records are the shared ones; they can be imported from here too.
export { NullCard, NullEquip, NullProp } from '../constants/templates';
export * from './activities';
export * from './clientEnum';
export * from './events';
export * from './formPath';
export * from './idSets';
export * from './newCard';
export * from './settings';
export * from './views';
