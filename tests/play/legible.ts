/** Finds texts that nobody could read on a phone: too small, cut off, or on top of each other. */
import { FONT } from '../../src/components/kit';
import { ToggleWords } from '../../src/components/kit/ToggleWords';
import { game, Label, Mask, type Node, type Point, Sprite, TextRenderer } from '../../src/engine';
import { SystemMessagesItem } from '../../src/form/chat/SystemMessagesItem';

/** A line of text as it is seen, in units of the design. */
interface Line extends Point {
  text: string;
  width: number;
  height: number;
  fontSize: number;
  /** The size that the line would have if its place were wide enough. */
  fullSize: number;
  /** Whether a point of the line is free of pictures above it and of a list's edge. */
  isSeenAt(point: Point): boolean;
}

/** The height of characters, in font sizes. */
const CHARACTER = 0.84;
const ROUNDING = 0.05;
/** "x20", "Lv.5" and "8折" are numbers. */
const WORDS = /\p{Script=Han}{2}/u;

export const nodesFromBack = (node: Node): Node[] =>
  node.activeInHierarchy && node.opacity > 0 ? [node, ...node.children.flatMap(nodesFromBack)] : [];

export const isCutOffAt = ({ parent }: Node, point: Point): boolean =>
  !!parent && (parent.getComponent(Mask)?.shows(point) === false || isCutOffAt(parent, point));

function linesOf({ node, runs, fontSize: fullSize }: TextRenderer, pictures: readonly Node[]): Line[] {
  const { a, b } = node.worldMatrix;
  const scale = Math.hypot(a, b);
  return runs
    .filter(({ text, image }) => !image && text.trim())
    .map(({ text, x, y, width, fontSize }) => ({
      ...node.toWorld({ x: x + width / 2 - node.anchorX * node.width, y: (1 - node.anchorY) * node.height - y }),
      text,
      width: width * scale,
      height: fontSize * scale * CHARACTER,
      fontSize: fontSize * scale,
      fullSize: fullSize * scale,
      isSeenAt: (point) => !isCutOffAt(node, point) && !pictures.some((picture) => picture.contains(point)),
    }));
}

/** All lines of which the player sees at least the middle. */
function seenLines(): Line[] {
  const pictures: Node[] = [];
  const lines: Line[] = [];
  for (const node of nodesFromBack(game.root).reverse()) {
    const text = node.getComponent(TextRenderer);
    if (text) lines.push(...linesOf(text, [...pictures]));
    if (node.getComponent(Sprite)?.frame) pictures.push(node);
  }
  return lines.filter((line) => line.isSeenAt(line));
}

function isTooSmall({ text, fontSize, fullSize }: Line): boolean {
  const isWord = WORDS.test(text);
  return fontSize < FONT.count - ROUNDING || (isWord && fullSize < FONT.note - ROUNDING);
}

/** Whether both lines can be seen where they lie on each other. */
function doTouch(one: Line, other: Line): boolean {
  const middle = { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 };
  const isApart =
    Math.abs(one.x - other.x) * 2 > one.width + other.width - 2 ||
    Math.abs(one.y - other.y) * 2 > one.height + other.height - 2;
  return !isApart && one.isSeenAt(middle) && other.isSeenAt(middle);
}

export const tooSmall = (): string[] =>
  seenLines()
    .filter(isTooSmall)
    .map(({ text, fontSize }) => `${text}: ${fontSize.toFixed(1)}`);

/** The beginning of a name is enough in a cell, whose tip shows the whole. That of a number tells another number. */
const CELL_WIDTH = 140;
const needsItsEnd = ({ text, maxWidth }: Label) => maxWidth > CELL_WIDTH || /^\d+$/.test(text);

/** The last lines of the chat in the town. A tap there shows them whole. */
const isExcerpt = ({ parent }: Node) => !!parent?.parent?.getComponent(SystemMessagesItem);

/**
 * Texts whose end is missing. Names by `nameOddly` are far too long for any place: of these, the real name has to be
 * seen, which stands before the first 长.
 */
export const cutOff = (): string[] =>
  game.root
    .findComponents(Label)
    .filter((label) => label.node.activeInHierarchy && needsItsEnd(label) && !isExcerpt(label.node))
    .map(({ text, runs }) => ({ text, end: runs.at(-1)?.text ?? '' }))
    .filter(({ text, end }) => end.endsWith('…') && !text.endsWith(end) && !end.includes('长'))
    .map(({ text, end }) => `${text} ends with ${end}`);

/** Paragraphs that are higher than the plate on which they stand. The words of a check box stand beside it. */
export const spilling = (): string[] =>
  game.root
    .findComponents(Label)
    .filter(({ node, wrapWidth }) => node.activeInHierarchy && wrapWidth > 0 && !node.getComponent(ToggleWords))
    .filter(({ node: { parent, y, height, anchorY } }) => {
      const [top, bottom] = [y + (1 - anchorY) * height, y - anchorY * height];
      const isPlate = parent?.getComponent(Sprite)?.frame;
      return isPlate && (top > (1 - parent.anchorY) * parent.height || bottom < -parent.anchorY * parent.height);
    })
    .map(({ text }) => text);

export function touching(): string[] {
  const lines = seenLines();
  return lines.flatMap((one, i) =>
    lines
      .slice(i + 1)
      .filter((other) => doTouch(one, other))
      .map((other) => `${other.text} | ${one.text}`),
  );
}
