/** Finds texts that hardly stand out from the colour behind them. */
import { COLOR } from '../../src/components/kit';
import { game, type Node, Sprite, TextRenderer } from '../../src/engine';
import { isCutOffAt, nodesFromBack } from './legible';

/** Below this, a small screen in the sun shows no letters. */
const LEAST_CONTRAST = 3.8;
const DOUGH = '#FBE8C6';
/** The colour of the kit's grounds. `ground` takes any. */
const GROUNDS: Record<string, string> = {
  panel: COLOR.enamel,
  section: DOUGH,
  section_light: COLOR.enamel,
  ribbon: COLOR.chilli,
  plate: COLOR.ink,
  plate_solid: COLOR.ink,
  row_ready: '#FFEBB0',
  row_done: '#F1E8D4',
};
/** Lie on a ground without hiding its colour. */
const PATTERNS = ['rays', 'tiles', 'ground_rim', 'divider'];

function brightness(colour: string): number {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5]
    .map((at) => Number.parseInt(colour.slice(at, at + 2), 16) / 255)
    .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4));
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrast(one: string, other: string): number {
  const [dark = 0, light = 0] = [brightness(one), brightness(other)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

/** The colour behind the middle of a text; unknown where that is a drawing. */
function groundOf({ seenMiddle: middle }: Node, pictures: readonly Node[]): string | undefined {
  const ground = pictures.findLast((picture) => picture.contains(middle) && !isCutOffAt(picture, middle));
  const { frame, color } = ground?.getComponent(Sprite) ?? {};
  return frame?.name === 'ground' ? color : GROUNDS[frame?.name ?? ''];
}

export function faint(): string[] {
  const pictures: Node[] = [];
  const found: string[] = [];
  for (const node of nodesFromBack(game.root)) {
    const frame = node.getComponent(Sprite)?.frame;
    if (frame && !PATTERNS.includes(frame.name)) pictures.push(node);
    const label = node.getComponent(TextRenderer);
    if (!label?.text || label.outline || isCutOffAt(node, node.seenMiddle)) continue;
    const ground = groundOf(node, pictures);
    if (ground && contrast(TextRenderer.inkFor(label.color), ground) < LEAST_CONTRAST)
      found.push(`${label.text}: ${label.color} on ${ground}`);
  }
  return found;
}
