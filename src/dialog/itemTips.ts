import { formMgr } from '../core/formMgr';
import { type ItemRecord, isItem } from '../data/items';
import { FormPath } from '../define/client';

/** Opens the tip about an item. An earlier one closes: it may lie under other screens. Empty slots have none. */
export async function openItemTips(item: ItemRecord) {
  if (!isItem(item)) return null;
  formMgr.closeFormPath(FormPath.GRID_TIPS_FORM);
  return formMgr.openFormPath(FormPath.GRID_TIPS_FORM, item);
}
