/** The files that the editor changes, by the names that the hall has for them. */

/** Tables of records by id. */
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
