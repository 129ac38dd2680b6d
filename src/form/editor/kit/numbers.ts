/** Reads typed numbers and ids. Texts that are refused here never get into a record. */

const NUMBER = /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?|0x[0-9a-f]+)$/i;

/** Reads a decimal number, or a hexadecimal one that begins with "0x". An empty text gives 0, any other text null. */
export function readNumber(typed: string): number | null {
  const text = typed.trim();
  if (text === '') return 0;
  const value = NUMBER.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? value : null;
}

/** Models are stored in files with their ids as names. */
export const isModelID = (text: string): boolean => /^[\w-]+$/.test(text);
