/** What the editor makes of typed text. Whatever these refuse never reaches a record. */

const NUMBER = /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?|0x[0-9a-f]+)$/i;

/** Decimal or "0x" hexadecimal, with blanks around it; an empty text is 0. Null for all else. */
export function readNumber(typed: string): number | null {
  const text = typed.trim();
  if (text === '') return 0;
  const value = NUMBER.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? value : null;
}

export const isModelID = (text: string): boolean => /^0x[0-9a-f]{8}$/.test(text);
