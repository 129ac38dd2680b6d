import { formMgr } from '../core/formMgr';
import { type ItemRecord, isItem } from '../data/items';
import { FormPath } from '../define/client';

/** Opens the tip about an item. Empty slots have none. */
export const openItemTips = async (item: ItemRecord) =>
  isItem(item) ? formMgr.openFormPath(FormPath.GRID_TIPS_FORM, item) : null;
