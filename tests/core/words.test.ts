/*
 * Checks that names and letters from players are stripped of characters that could disturb the
 * text around them, while real scripts and composed emoji survive unchanged. Names also get limits
 * on stacked marks and gaps.
 */
import { expect, test } from 'vitest';
import { plainName, plainText, plainWords, richWords } from '../../src/core/words';

const TURN = '\u202e';
const ISOLATE = '\u2067';

// Twelve marks shrink to four and nine spaces to two. A name with nothing visible gets a
// substitute, but an empty one stays empty.
test.each([
  ['turns what follows round', `糯米团${TURN}`, '糯米团'],
  ['turns a part of the sentence round', `${ISOLATE}糯米团`, '糯米团'],
  ['is that of another player, with an unseen letter in it', '糯\u200b米\u00ad团\u3164', '糯米团'],
  ['has hidden text behind its picture', '糯米团😀\u{e0041}\u{e0042}\u200d', '糯米团😀'],
  ['stacks marks on a letter until they cover other rows', `e${'\u0301'.repeat(12)}`, `e${'\u0301'.repeat(4)}`],
  ['ends in half a character', '糯米团\ud83d', '糯米团'],
  ['has a gap that looks like the end of a line', `糯${' '.repeat(9)}团`, '糯  团'],
  ['cannot be seen', '\u200b\u3164 \u2800', '无名'],
  ['is not there', '', ''],
])('a name that %s is made harmless', (_, name, shown) => {
  expect(plainName(name)).toBe(shown);
});

test.each(['👩‍👩‍👧‍👦', '👍🏽❤️🏴󠁧󠁢󠁥󠁮󠁧󠁿🇨🇳1️⃣', '👩🏽‍❤️‍💋‍👨🏿🏳️‍🌈', 'Zoë Nguyễn', 'שלום', 'ผู้เล่น', 'မြို့', '가나다 ★彡 ㊣'])(
  'the name %s stays as it is',
  (name) => {
    expect(plainWords(name, 40)).toBe(name);
    expect(richWords(name)).toBe(name);
  },
);

test('a letter keeps its paragraphs', () => {
  expect(plainText(`　　你好，\n\n　　${TURN}再见`, 100)).toBe('　　你好，\n\n　　再见');
});
