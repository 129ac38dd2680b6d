/*
 * Checks that paragraphOf parts a notice line into title and text, or keeps the line whole.
 */
import { expect, it } from 'vitest';
import { paragraphOf } from '../../../src/form/base/screens/paragraphs';

// A colon after a comma, or inside markup, starts no title.
it.each([
  ['见面礼：在“礼包码”里输入 888', '见面礼', '在“礼包码”里输入 888'],
  ['“开笼有礼”每天零点重新上笼', '开笼有礼', '每天零点重新上笼'],
  ['「开笼有礼」每天零点重新上笼', '开笼有礼', '每天零点重新上笼'],
  ['“开笼有礼”', '', '“开笼有礼”'],
  ['今天更新，请注意：先备份', '', '今天更新，请注意：先备份'],
  ['<color=#C93A2A>重要：</color>今晚停机', '', '<color=#C93A2A>重要：</color>今晚停机'],
  ['没有标题的一行', '', '没有标题的一行'],
])('a line that a notice holds keeps all its words: %s', (line, titleName, desc) => {
  expect(paragraphOf(line)).toEqual({ titleName, desc });
});
