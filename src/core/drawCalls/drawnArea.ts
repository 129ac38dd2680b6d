import { CHARACTER_REACH, Graphics, type Renderer, Skeleton, Sprite, TextRenderer } from '../../engine';
import { GDcRect, widen } from './GDcRect';

/** Room for a text's soft edges, and for its shift to whole pixels. */
const TEXT_MARGIN = 3;

/**
 * Makes the rectangle hold all that is drawn: figures, outlines and texts reach beyond the box of their node, and two
 * drawings that touch must keep their order.
 */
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
    const reach = CHARACTER_REACH * fontSize + margin;
    widen(rect, node._drawn, left + x - margin, top - y - reach, left + x + width + margin, top - y + reach);
  }
}

/** The area of a figure in the space of its node; used again by each call. */
const figure = new GDcRect();

function widenByFigure(rect: GDcRect, { node, pose }: Skeleton): void {
  if (!pose) return;
  figure.set(0, 0, 0, 0);
  for (let i = 0; i < pose.count; i++) {
    const { picture, matrix } = pose.parts[i]!;
    const { width, height } = picture;
    widen(figure, matrix, -width / 2, -height / 2, width / 2, height / 2);
  }
  widen(rect, node._drawn, figure.x1, figure.y1, figure.x2, figure.y2);
}

function widenByStrokes(rect: GDcRect, { node, strokes }: Graphics): void {
  for (const { x, y, width, height, lineWidth } of strokes) {
    widen(rect, node._drawn, x - lineWidth, y - lineWidth, x + width + lineWidth, y + height + lineWidth);
  }
}
