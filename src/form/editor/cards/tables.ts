/** Tables that the hall takes only whole. */
import type { EditableTable } from '../../../config/editableFiles';
import { GAME_CODE } from '../../../define';
import { http } from '../../../net/HttpUtil';

/** As the hall has it now; null when it cannot be had. */
export async function loadTable<Row>(name: EditableTable): Promise<Record<string, Row> | null> {
  const table = await http.loadJsonDataByFileName(name);
  return typeof table === 'object' && !Array.isArray(table) ? (table as Record<string, Row> | null) : null;
}

/**
 * Changes one record in a fresh copy of the table, so that what colleagues have saved meanwhile stays. `change` gives
 * nothing to leave the table as it is. False when the hall does not have the change.
 */
export async function changeRecord<Row>(
  name: EditableTable,
  id: string,
  change: (stored: Row | undefined) => Row | undefined,
): Promise<boolean> {
  const table = await loadTable<Row>(name);
  if (!table) return false;
  const record = change(table[id]);
  if (!record) return true;
  const text = JSON.stringify({ ...table, [id]: record }, null, '\t');
  return (await http.ApiSaveGameConfigByJsonFile(name, text)) === GAME_CODE.SUCCESS;
}
