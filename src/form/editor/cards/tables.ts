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
 * Changes one record in a newly fetched copy of the table, so that what others have saved meanwhile stays. Returns the
 * record as it was saved; null when the server couldn't be reached or has refused.
 */
export async function changeRecord<Row>(
  name: EditableTable,
  id: string,
  change: (stored: Row | undefined) => Row,
): Promise<Row | null> {
  const table = await loadTable<Row>(name);
  if (!table) return null;
  const record = change(table[id]);
  const text = JSON.stringify({ ...table, [id]: record }, null, '\t');
  return (await http.ApiSaveGameConfigByJsonFile(name, text)) === GAME_CODE.SUCCESS ? record : null;
}
