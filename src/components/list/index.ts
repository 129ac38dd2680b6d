export { COLUMN, fillColumn, fillPlaces } from './fillColumn';
export { fitted } from './fitted';
export { inOrderOf, inPlacesOf } from './inOrderOf';
export { Quiet, quiet } from './quiet';
export { ScrollList, type ScrollListOption } from './ScrollList';
export { type CellCallBack, ScrollListItem } from './ScrollListItem';
export { setUpList } from './setUpList';
