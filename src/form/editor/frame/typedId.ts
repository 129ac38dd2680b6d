import { readNumber } from '../kit';

/** Maps and chapters are counted from 1. For any other text this gives 0, which names none. */
export function typedId(text: string): number {
  const id = readNumber(text);
  return id !== null && Number.isSafeInteger(id) && id > 0 ? id : 0;
}
