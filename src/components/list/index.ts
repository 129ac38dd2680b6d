export { COLUMN, fillColumn } from './fillColumn';
export { inOrderOf } from './inOrderOf';
export { ScrollList, type ScrollListOption } from './ScrollList';
export { type CellCallBack, ScrollListItem } from './ScrollListItem';
export { setUpList } from './setUpList';
