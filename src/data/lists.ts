/** Replaces the first record with the same values of `keys`, or adds the record at the end. */
export function replaceOrAppend<T>(list: T[], record: T, ...keys: (keyof T)[]): void {
  const place = list.findIndex((held) => keys.every((key) => held[key] === record[key]));
  if (place >= 0) list[place] = record;
  else list.push(record);
}

/** Adds the record unless one with the same key is there. */
export function appendOnce<T>(list: T[], record: T, key: keyof T): void {
  if (!list.some((held) => held[key] === record[key])) list.push(record);
}

/** Stores each record under its key. Other entries of the map stay. */
export function mergeInto<T>(map: Record<PropertyKey, T>, list: T[], key: keyof T): void {
  for (const record of list) map[record[key] as PropertyKey] = record;
}

/** Removes, for each of `records`, the first one in `list` with the same key. */
export function removeBy<T>(list: T[], records: T[], key: keyof T): void {
  for (const record of records) {
    const place = list.findIndex((held) => held[key] === record[key]);
    if (place >= 0) list.splice(place, 1);
  }
}

export const sum = (values: number[]): number => values.reduce((total, value) => total + value, 0);

export const isBetween = (value: number, begin: number, end: number) => begin <= value && value <= end;
