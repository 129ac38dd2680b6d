/** The files that the editor can change, with the names that the hall server uses. */
import { CONFIG_TABLES } from './configTables';

/** Tables whose records are stored by id. */
export const EDITABLE_TABLES = [
  'chapters',
  'mapInfos',
  'modelInfos',
  'cardInfos',
  'cardStars',
  'cardSkillAttrs',
] as const;
export type EditableTable = (typeof EDITABLE_TABLES)[number];

export const fileOf = (name: string): string => `${name}.json`;

const KEYS: string[] = Object.values(CONFIG_TABLES).flatMap((tables) => Object.values(tables));
const isIn = (name: string) => (key: string) => name.includes(key);

/** Whether a file may hold prices. What authors save does not: maps, models and the tables above. */
export const mayHoldPrices = (name: string): boolean => KEYS.some(isIn(name)) && !EDITABLE_TABLES.some(isIn(name));
