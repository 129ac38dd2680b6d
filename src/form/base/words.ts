/** Makes texts by other players safe to show: a single paragraph, not too long, and without markup. */
import { escapeRich } from '../../engine';

export const EMOJI_ATLAS = 'image/form/chat/emoji';

const EMOJI_TAG = /<img src=["']?emoji\d+["']?\s*\/?>/g;
const LONGEST_LINE = 500;
const LONGEST_NAME = 16;

/**
 * Replaces line breaks by blanks, and cuts off everything after `limit` characters. An emoji counts as one character.
 */
function bounded(text: string, limit: number): string {
  const characters = [...text.slice(0, 2 * limit + 2).replace(/\s/g, ' ')];
  return characters.length > limit ? `${characters.slice(0, limit).join('')}…` : characters.join('');
}

/** For a rich text that has `EMOJI_ATLAS`. */
export const richWords = (text: string): string => escapeRich(bounded(text, LONGEST_LINE), ['img']);

/** For a label, which cannot show pictures. */
export const plainWords = (text: string, limit: number): string => bounded(text.replace(EMOJI_TAG, '[表情]'), limit);

export const plainName = (name = ''): string => bounded(name, LONGEST_NAME);
