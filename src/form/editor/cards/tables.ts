/** Loads and saves tables that the hall server only accepts as a whole. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { EditableTable } from '../../../config/editableFiles';
import { GAME_CODE } from '../../../define';
import { http } from '../../../net/HttpUtil';

/** This client's own tables, for those that are only saved as a whole. */
const OWN: Partial<Record<EditableTable, () => object>> = {
  cardInfos: () => analysesCardConfig.distCardInfos,
  cardSkillAttrs: () => analysesCardConfig.distCardSkillAttrs,
};

/** Fetches the present table from the hall server; null when that fails. */
export async function loadTable<Row>(name: EditableTable): Promise<Record<string, Row> | null> {
  const told = await http.askForTable(name);
  const table = told === undefined ? (structuredClone(OWN[name]?.()) ?? null) : told;
  return typeof table === 'object' && !Array.isArray(table) ? (table as Record<string, Row> | null) : null;
}

/**
 * Changes one record in a newly fetched copy of the table, so that what others have saved meanwhile stays. When
 * `change` returns undefined, nothing is saved. Returns false when the server couldn't be reached or has refused, and
 * when `change` returns null, since the author doesn't want to replace what a colleague has saved.
 */
export async function changeRecord<Row>(
  name: EditableTable,
  id: string,
  change: (stored: Row | undefined) => Row | undefined | Promise<Row | null>,
): Promise<boolean> {
  const table = await loadTable<Row>(name);
  if (!table) return false;
  const record = await change(table[id]);
  if (record === null) return false;
  if (!record) return true;
  // `change` may have asked the author, and he may have taken his time: colleagues have gone on with other records.
  const newest = await loadTable<Row>(name);
  if (!newest) return false;
  const text = JSON.stringify({ ...newest, [id]: record }, null, '\t');
  return (await http.ApiSaveGameConfigByJsonFile(name, text)) === GAME_CODE.SUCCESS;
}
