/** Makes texts by other players safe to show: a single paragraph, not too long, and without markup. */
import { escapeRich } from '../engine';

export const EMOJI_ATLAS = 'image/form/chat/emoji';

const EMOJI_TAG = /<img src=["']?emoji\d+["']?\s*\/?>/g;
const LONGEST_LINE = 500;
const LONGEST_NAME = 16;

/** For a player or a guild whose name cannot be seen. */
const NAMELESS = '无名';

/** Emoji with the unseen characters that belong to them: they colour a picture, join it to the next, or name a flag. */
const EMOJI = [
  /\u{1F3F4}[\u{E0020}-\u{E007F}]{6}/u,
  /\p{Extended_Pictographic}[\uFE0F\p{Emoji_Modifier}]?(?:\u200D(?=\p{Extended_Pictographic}))?/u,
  /[\d#*]\uFE0F\u20E3/u,
];
/**
 * All other characters that can't be seen. Some turn the rest of a sentence round, others make a name look empty, or
 * like that of another player.
 */
const UNSEEN = /(?!\s)[\p{Cc}\p{Cf}\p{Cs}\p{Default_Ignorable_Code_Point}\u2800]|\uFEFF/u;
const EMOJI_OR_UNSEEN = new RegExp(`(${EMOJI.map(({ source }) => source).join('|')})|${UNSEEN.source}`, 'gu');
/** Marks that are stacked on a letter until they cover the lines above. No script needs more than four. */
const STACKED = /(\p{M}{4})\p{M}+/gu;

/** The tags by which servers colour and shape their words, often for another client than this. */
const TAG = /<\/?(?:color|size|outline|font|b|i|u)\b[^<>]*>/gi;
/** Those that a `RichText` follows. */
const FOLLOWED = /^<(?:\/?b|\/color|color=["']?#[\da-fA-F]{3,8}["']?)>$/;

/** For what a server has written, where no tag works. */
export const untagged = (text: string): string => text.replace(TAG, '');

/** For what a server has written for a `RichText`. */
export const wellTagged = (text: string): string => text.replace(TAG, (tag) => (FOLLOWED.test(tag) ? tag : ''));

const seen = (text: string) => text.replace(STACKED, '$1').replace(EMOJI_OR_UNSEEN, '$1');

/**
 * Replaces line breaks by blanks, and cuts off everything after `limit` characters. An emoji counts as one character.
 * After a wide gap, the rest of a line would look like one of its own.
 */
function bounded(text: string, limit: number): string {
  const line = seen(text.slice(0, 2 * limit + 2)).replace(/\s/g, ' ');
  const characters = [...line.replace(/ {3,}/g, '  ')];
  return characters.length > limit ? `${characters.slice(0, limit).join('')}…` : characters.join('');
}

/** For a rich text that has `EMOJI_ATLAS`. */
export const richWords = (text: string): string => escapeRich(bounded(text, LONGEST_LINE), ['img']);

/** For a label, which cannot show pictures. */
export const plainWords = (text: string, limit: number): string => bounded(text.replace(EMOJI_TAG, '[表情]'), limit);

/** For a label that shows a whole letter, with its paragraphs. */
export const plainText = (text: string, limit: number): string => seen(text.slice(0, limit));

/** Empty only if there is no name. */
export const plainName = (name = ''): string => bounded(name, LONGEST_NAME).trim() || (name && NAMELESS);
