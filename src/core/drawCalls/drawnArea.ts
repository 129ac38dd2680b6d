import { Graphics, type Renderer, Skeleton, Sprite, TextRenderer } from '../../engine';
import { type GDcRect, widen } from './GDcRect';

/** Half of what a character's height can be, in font sizes. */
const REACH = 0.7;
/** Soft edges of texts and their shift to whole pixels. */
const TEXT_MARGIN = 3;

/** Figures, outlines and texts reach over the box of their node: nothing may change its order with them there. */
export function widenByDrawing(rect: GDcRect, component: Renderer): void {
  if (component instanceof Sprite) return;
  if (component instanceof TextRenderer) widenByText(rect, component);
  else if (component instanceof Skeleton) widenByFigure(rect, component);
  else if (component instanceof Graphics) widenByStrokes(rect, component);
}

function widenByText(rect: GDcRect, { node, runs, outline }: TextRenderer): void {
  const left = -node.anchorX * node.width;
  const top = (1 - node.anchorY) * node.height;
  const margin = TEXT_MARGIN + (outline?.width ?? 0);
  for (const { x, y, width, fontSize } of runs) {
    const reach = REACH * fontSize + margin;
    widen(rect, node._drawn, left + x - margin, top - y - reach, left + x + width + margin, top - y + reach);
  }
}

function widenByFigure(rect: GDcRect, { node, pose }: Skeleton): void {
  if (!pose) return;
  let [left, bottom, right, top] = [0, 0, 0, 0];
  for (let i = 0; i < pose.count; i++) {
    const { picture, matrix: m } = pose.parts[i]!;
    const reachX = (Math.abs(m.a) * picture.width + Math.abs(m.c) * picture.height) / 2;
    const reachY = (Math.abs(m.b) * picture.width + Math.abs(m.d) * picture.height) / 2;
    left = Math.min(left, m.tx - reachX);
    right = Math.max(right, m.tx + reachX);
    bottom = Math.min(bottom, m.ty - reachY);
    top = Math.max(top, m.ty + reachY);
  }
  widen(rect, node._drawn, left, bottom, right, top);
}

function widenByStrokes(rect: GDcRect, { node, strokes }: Graphics): void {
  for (const { x, y, width, height, lineWidth } of strokes) {
    widen(rect, node._drawn, x - lineWidth, y - lineWidth, x + width + lineWidth, y + height + lineWidth);
  }
}
