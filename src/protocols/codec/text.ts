/**
 * Reads and writes UTF-8, including single halves of surrogate pairs, as three bytes each. These occur in names that
 * were cut in the middle of a character, and the browser's own encoder would replace them.
 */

/** Texts with more bytes are read faster by the browser's own decoder. */
const LONG_TEXT = 48;
const decoder = new TextDecoder('utf-8', { fatal: true, ignoreBOM: true });

export function utf8Length(text: string): number {
  let length = text.length;
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i);
    if (code < 0x80) continue;
    length += code < 0x800 ? 1 : 2;
    // A surrogate pair takes four bytes: the two units that `length` counts, and the two added above.
    if (isPair(text, i, code)) i++;
  }
  return length;
}

export function writeText(bytes: Uint8Array, from: number, text: string): number {
  let pos = from;
  for (let i = 0; i < text.length; i++) {
    let code = text.charCodeAt(i);
    if (code < 0x80) {
      bytes[pos++] = code;
    } else if (code < 0x800) {
      bytes[pos++] = 0xc0 | (code >> 6);
      bytes[pos++] = 0x80 | (code & 0x3f);
    } else if (isPair(text, i, code)) {
      code = text.codePointAt(i++)!;
      bytes[pos++] = 0xf0 | (code >> 18);
      bytes[pos++] = 0x80 | ((code >> 12) & 0x3f);
      bytes[pos++] = 0x80 | ((code >> 6) & 0x3f);
      bytes[pos++] = 0x80 | (code & 0x3f);
    } else {
      bytes[pos++] = 0xe0 | (code >> 12);
      bytes[pos++] = 0x80 | ((code >> 6) & 0x3f);
      bytes[pos++] = 0x80 | (code & 0x3f);
    }
  }
  return pos;
}

export function readText(bytes: Uint8Array, from: number, to: number): string {
  if (to - from > LONG_TEXT) {
    try {
      return decoder.decode(bytes.subarray(from, to));
    } catch {
      // Single surrogates and invalid bytes are handled by the loop below.
    }
  }
  let text = '';
  for (let pos = from; pos < to; ) {
    const lead = bytes[pos++]!;
    if (lead < 0x80) {
      text += String.fromCharCode(lead);
    } else if (lead >= 0xc0) {
      const more = lead < 0xe0 ? 1 : lead < 0xf0 ? 2 : 3;
      let code = lead & (0x3f >> more);
      for (let i = 0; i < more; i++) code = (code << 6) | ((pos < to ? bytes[pos++]! : 0) & 0x3f);
      text += code < 0x10000 ? String.fromCharCode(code) : String.fromCodePoint(Math.min(code, 0x10ffff));
    }
  }
  return text;
}

function isPair(text: string, i: number, code: number): boolean {
  if (code < 0xd800 || code > 0xdbff) return false;
  const next = text.charCodeAt(i + 1);
  return next >= 0xdc00 && next <= 0xdfff;
}
