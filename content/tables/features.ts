/** One line for each feature that has tables or labels. */
export { default as activities } from './activities';
export { default as autoBattle } from './autoBattle';
export { default as awards } from './awards';
export { default as battle } from './battle/index';
export { default as chapter } from './chapter';
export { default as equipment } from './equipment';
export { default as growth } from './growth';
export { default as guide } from './guide';
export { default as help } from './help';
export { default as maps } from './maps';
export { default as menus } from './menus';
export { default as props } from './props';
export { default as role } from './role';
export { default as setup } from './setup';
export { default as tasks } from './tasks';
export { default as texts } from './texts';
export { default as town } from './town';
