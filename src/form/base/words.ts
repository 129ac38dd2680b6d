/** What other players write is made fit to be shown here: one paragraph, of bounded length, without markup of its own. */
import { escapeRich } from '../../engine';

export const EMOJI_ATLAS = 'image/form/chat/emoji';

const EMOJI_TAG = /<img src=["']?emoji\d+["']?\s*\/?>/g;
const LONGEST_LINE = 500;
const LONGEST_NAME = 16;

/** Breaks become blanks, and the end is cut off between two whole characters. */
function bounded(text: string, limit: number): string {
  const characters = [...text.slice(0, 2 * limit + 2).replace(/\s/g, ' ')];
  return characters.length > limit ? `${characters.slice(0, limit).join('')}…` : characters.join('');
}

/** For a rich text with the emoji atlas. */
export const richWords = (text: string): string => escapeRich(bounded(text, LONGEST_LINE), ['img']);

/** For a label, which cannot show pictures. */
export const plainWords = (text: string, limit: number): string => bounded(text.replace(EMOJI_TAG, '[表情]'), limit);

export const plainName = (name = ''): string => bounded(name, LONGEST_NAME);
