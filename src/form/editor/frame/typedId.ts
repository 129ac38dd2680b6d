import { readNumber } from '../kit';

/** Reads the id of a map or chapter, a whole number from 1 on. Any other text gives 0, which no map or chapter has. */
export function typedId(text: string): number {
  const id = readNumber(text);
  return id !== null && Number.isSafeInteger(id) && id > 0 ? id : 0;
}
