/** The files that the editor can change, with the names that the hall server uses. */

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
