/*
 * Draws a component's stroked rectangles as one pixi drawing. Its shapes are rebuilt only for a
 * new list, while position and opacity are set at each sync.
 */
import { Graphics as PixiGraphics } from 'pixi.js';
import type { DrawItem } from '../drawList';
import type { Graphics, StrokedRect } from '../ui/graphics';
import { place, placeable, type Surface, View } from './view';

export class GraphicsView extends View<Graphics> {
  private readonly drawing = placeable(new PixiGraphics());
  private shown: readonly StrokedRect[] = [];

  sync(item: DrawItem, surface: Surface): void {
    const { strokes } = this.component;
    this.parts[0] = this.drawing;
    this.count = strokes.length ? 1 : 0;
    // Compared by identity: a list changed in place would not be redrawn.
    if (strokes !== this.shown) this.redraw(strokes);
    place(this.drawing, item.matrix, 0, 0, surface.height);
    this.drawing.alpha = item.opacity;
  }

  override destroy(): void {
    this.drawing.destroy();
  }

  private redraw(strokes: readonly StrokedRect[]): void {
    this.shown = strokes;
    this.drawing.clear();
    for (const { x, y, width, height, lineWidth, color } of strokes) {
      // Pixi's y points down, so y 10 with height 30 begins at -40.
      this.drawing.rect(x, -y - height, width, height).stroke({ width: lineWidth, color });
    }
  }
}
