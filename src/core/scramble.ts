import { MathUtil } from './mathUtil';

/**
 * The text form of stored items: base64 with most pairs of characters swapped. Nobody can read it at a glance, but it
 * keeps no secret.
 */

function _utf8Decode(bytes: string): string {
  return bytes.replace(/[\xc0-\xdf].?|[\x80-\xbf\xe0-\xff].?.?/gs, (sequence) => {
    const [first = 0, second = 0, third = 0] = Array.from(sequence, (byte) => byte.charCodeAt(0));
    return first >= 0xc0 && first < 0xe0
      ? String.fromCharCode(((first & 0x1f) << 6) | (second & 0x3f))
      : String.fromCharCode(((first & 0x0f) << 12) | ((second & 0x3f) << 6) | (third & 0x3f));
  });
}

/** Ignores characters that base64 does not use; the first "=" ends the data. */
function _base64Decode(text: string): string {
  const data = text.replace(/[^A-Za-z0-9+/=]/g, '').replace(/=.*/, '');
  return atob(data.length % 4 === 1 ? data.slice(0, -1) : data);
}

/** Swaps the two characters of each pair, except at the text's end. Done twice, it gives the text back. */
function swapPairs(text: string): string {
  const end = Math.max(0, text.length - (text.length % 2 ? 5 : 6));
  return text.slice(0, end).replace(/(.)(.)/g, '$2$1') + text.slice(end);
}

export const encrypt = (text: string): string => swapPairs(btoa(MathUtil.utf8Encode(text)));
export const decrypt = (text: string): string => _utf8Decode(_base64Decode(swapPairs(text)));
