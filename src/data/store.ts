/** Puts a record in the place of the first one with the same keys, or at the end. */
export function replaceOrAppend<T>(list: T[], record: T, ...keys: (keyof T)[]): void {
  const place = list.findIndex((held) => keys.every((key) => held[key] === record[key]));
  if (place >= 0) list[place] = record;
  else list.push(record);
}

/** Keeps the first record of a key. */
export function appendOnce<T>(list: T[], record: T, key: keyof T): void {
  if (!list.some((held) => held[key] === record[key])) list.push(record);
}

/** Stores each record under its key; what the list does not name stays. */
export function mergeInto<T>(map: Record<PropertyKey, T>, list: T[], key: keyof T): void {
  for (const record of list) map[record[key] as PropertyKey] = record;
}

/** Removes the first record that matches each of the given ones. */
export function removeBy<T>(list: T[], records: T[], key: keyof T): void {
  for (const record of records) {
    const place = list.findIndex((held) => held[key] === record[key]);
    if (place >= 0) list.splice(place, 1);
  }
}

export const sum = (values: number[]): number => values.reduce((total, value) => total + value, 0);

export const isBetween = (value: number, begin: number, end: number) => begin <= value && value <= end;
