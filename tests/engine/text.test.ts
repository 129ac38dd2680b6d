/*
 * Checks how labels and rich texts are laid out: shrinking, cutting, wrapping, aligning, and
 * turning tags into runs. Setting a field is enough, as the layout is read back at once from the
 * runs and from the size of the node, without playing a frame. The headless device has to run
 * first, and its measure is simple: a Chinese letter is as wide as the font size, and a Latin
 * letter, digit or space half as wide. The expected numbers below follow from that.
 */
import { beforeAll, describe, expect, it, onTestFinished } from 'vitest';
import { escapeRich, keepWhole, Label, Node, RichText, SpriteAtlas, SpriteFrame } from '../../src/engine';
import type { Picture } from '../../src/engine/backend';
import { run } from '../../src/engine/headless';
import type { TextRenderer } from '../../src/engine/ui/text';

beforeAll(() => {
  run();
});

/** The text of each line. */
function linesOf({ runs }: TextRenderer): string[] {
  const lines = new Map<number, string>();
  // Runs that share a y stand in one line, so a line of several styles is joined again here. The
  // Map keeps the order in which each y first came.
  for (const { y, text } of runs) lines.set(y, (lines.get(y) ?? '') + text);
  return [...lines.values()];
}

describe('a label', () => {
  // Four letters of 24 take 96 and fit into 100, and five fit once the size falls to 20. Six would
  // need less than 17, but shrinking ends at 18 here, so the end is cut: five letters take 90 and
  // the dots 9.
  it.each<[string, string, number]>([
    ['厨灶守城', '厨灶守城', 24],
    ['厨灶守城吧', '厨灶守城吧', 20],
    ['厨灶守城开始', '厨灶守城开…', 18],
  ])('keeps %s within its width', (text, shown, fontSize) => {
    const label = Object.assign(new Node().addComponent(Label), { fontSize: 24, maxWidth: 100, text });
    expect(label.runs).toMatchObject([{ text: shown, fontSize }]);
    expect(label.node.width).toBeLessThanOrEqual(100);
    // Only the runs are cut; the text that was set can still be read back whole.
    expect(label.text).toBe(text);
  });

  it('needs no more room for two lines than for the wider one', () => {
    const label = Object.assign(new Node().addComponent(Label), {
      fontSize: 24,
      maxWidth: 100,
      text: '厨灶守城\n开始',
    });
    // The width of 100 holds for the wider line, which takes 96, and not for the 144 of both
    // together.
    expect(label.runs).toMatchObject([{ fontSize: 24 }, { fontSize: 24 }]);
  });

  it('cuts off what two lines cannot hold', () => {
    const label = new Node().addComponent(Label);
    // A wrapWidth of 60 holds three letters, and a maxWidth of 120 then means two such lines. As
    // smallestFont equals fontSize, nothing can shrink, and the seventh letter forces a cut.
    Object.assign(label, { fontSize: 20, smallestFont: 20, wrapWidth: 60, maxWidth: 120, text: '八宝粥里的莲子' });
    expect(linesOf(label)).toEqual(['八宝粥', '里的…']);
  });

  // The last column is the size of the node. Without a wrapWidth it is as wide as its widest line,
  // for example 4 × 20 + 3 × 10 = 110; with one it keeps that width. Each line adds 30 to the
  // height, and no value still takes one line.
  it.each<[string, unknown, number, string[], number[]]>([
    ['one line in its own size', '开始战斗 Go', 0, ['开始战斗 Go'], [110, 30]],
    ['any value', 12, 0, ['12'], [20, 30]],
    ['nothing for no value', null, 0, [], [0, 30]],
    ['given lines', '厨房\n守城战', 0, ['厨房', '守城战'], [60, 60]],
    ['Chinese broken anywhere', '厨灶守城开始', 50, ['厨灶', '守城', '开始'], [50, 90]],
    ['no letter alone in the last line', '厨灶守城。\n开始战斗', 60, ['厨灶', '守城。', '开始', '战斗'], [60, 120]],
    ['an ending that is wider than a line', '守城。', 50, ['守', '城。'], [50, 60]],
    ['no stop at the head of a line', '厨灶。守', 50, ['厨', '灶。', '守'], [50, 90]],
    ['no question mark at the head of a line', '守城, 开始 ? ', 80, ['守城, ', '开始 ? '], [80, 60]],
    ['no opening quote at the end of a line', '厨灶（守城）', 60, ['厨灶', '（守', '城）'], [60, 90]],
    ['words kept whole', '第 100 level 关', 60, ['第 100', 'level ', '关'], [60, 90]],
    ['words longer than a line', 'abcdefgh', 50, ['abcde', 'fgh'], [50, 60]],
  ])('shows %s', (_, text, wrapWidth, lines, size) => {
    const node = new Node();
    const label = Object.assign(node.addComponent(Label), { fontSize: 20, lineHeight: 30, wrapWidth });
    label.text = text;
    expect(linesOf(label)).toEqual(lines);
    expect([node.width, node.height]).toEqual(size);
  });

  it('breaks no line within a word that has to stay whole', () => {
    // The list of words is kept outside the label, so it is emptied at the end, or later labels
    // would break elsewhere.
    onTestFinished(() => keepWhole([]));
    keepWhole(['面粉', '面粉袋']);
    const label = Object.assign(new Node().addComponent(Label), { fontSize: 20, wrapWidth: 80 });
    // Four letters fit into 80, but a break after the fourth would split the longer word, though
    // not the shorter one within it. The break therefore moves in front of both.
    label.text = '交给面粉袋和爆栗';
    expect(linesOf(label)).toEqual(['交给', '面粉袋和', '爆栗']);
  });

  it.each([
    ['left', [0, 0]],
    ['center', [0, 20]],
    ['right', [0, 40]],
  ] as const)('sets its lines %s', (align, expected) => {
    // The lines are 60 and 20 wide, so 40 are left over for the second: half of it goes before a
    // centred line, all of it before a right one.
    const label = Object.assign(new Node().addComponent(Label), { fontSize: 20, text: '厨灶守\n城', align });
    expect(label.runs.map((run) => run.x)).toEqual(expected);
  });
});

describe('a rich text', () => {
  const picture: Picture = { width: 40, height: 40, textureId: '', atlasId: null, handle: null, prepare: () => null };
  const emoji = new SpriteFrame('emoji01', picture);
  const imageAtlas = new SpriteAtlas('emoji', new Map([['emoji01', emoji]]));

  function rich(text: string): RichText {
    return Object.assign(new Node().addComponent(RichText), { fontSize: 20, imageAtlas, text });
  }

  it('knows colours, bold and pictures', () => {
    const { runs } = rich('<color=#ff0000>红<b>粗</b></color>白<img src=emoji01>');
    expect(runs.map(({ text, color, bold, image, x }) => ({ text, color, bold, image, x }))).toEqual([
      { text: '红', color: '#ff0000', bold: false, image: null, x: 0 },
      { text: '粗', color: '#ff0000', bold: true, image: null, x: 20 },
      { text: '白', color: null, bold: false, image: null, x: 40 },
      { text: '', color: null, bold: false, image: emoji, x: 60 },
    ]);
  });

  it.each([
    ['a < b && c > d', 'a < b && c > d'],
    ['<size=90>大</size>', '<size=90>大</size>'],
    ['<color=red>', '<color=red>'],
  ])('shows %s as it is written', (text, shown) => {
    expect(linesOf(rich(text))).toEqual([shown]);
  });

  it.each([
    ['<color=#ff0000>红</color> &lt; <b>', []],
    ['<b>粗<img src=emoji01></b><img src=emoji01', ['img']],
  ])('shows what a player typed: %s', (typed, keepTags) => {
    // Tags named in keepTags stay tags, while one without its closing bracket remains plain text.
    // Writing the picture back as its tag must give exactly what was typed.
    const { runs } = rich(escapeRich(typed, keepTags));
    expect(runs.map((run) => (run.image ? '<img src=emoji01>' : run.text)).join('')).toBe(typed);
    expect(runs.every((run) => !run.bold && !run.color)).toBe(true);
  });

  it('grows downwards at its greatest width', () => {
    const text = Object.assign(rich('厨灶<b>守城</b>'), { wrapWidth: 60, lineHeight: 30 });
    // Three letters would fit into 60, but the fourth would stand alone, so the break comes
    // earlier, here just where bold begins.
    expect(linesOf(text)).toEqual(['厨灶', '守城']);
    expect(text.node.height).toBe(60);
  });
});
