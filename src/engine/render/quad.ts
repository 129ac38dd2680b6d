import type { Matrix as PixiMatrix, Renderer } from 'pixi.js';
import {
  type Batch,
  type Batcher,
  Container,
  type DefaultBatchableQuadElement,
  type InstructionSet,
  Texture,
} from 'pixi.js';
import type { Matrix } from '../backend';
import { LOOK, type Look } from './looks';

/** Changes of the quads since the last frame was drawn. */
export const changes = {
  moved: [] as Quad[],
  /** Whether the draw calls have to be put together again, for example because of a new texture. */
  regroup: false,
};

const UNIT_BOX = { minX: 0, minY: 0, maxX: 1, maxY: 1 };

/**
 * A rectangle with a texture, as pixi's batches take it. It is faster than a pixi sprite, which consists of a dozen
 * objects: reading those from memory would take most of a frame's time.
 */
export class Quad implements DefaultBatchableQuadElement {
  texture: Texture = Texture.EMPTY;
  /** Alpha, blue, green and red, from the highest byte to the lowest. */
  color = -1;
  a = 1;
  b = 0;
  c = 0;
  d = 1;
  tx = 0;
  ty = 0;
  private isMoved = false;

  /** Holds the picture's look, and not what the field's name says: see `LOOK`. */
  roundPixels: 0 | 1 = 0;

  // Fields that only pixi uses.
  readonly batcherName = 'default';
  readonly blendMode = 'normal';
  readonly topology = 'triangle-list';
  readonly attributeSize = 4;
  readonly indexSize = 6;
  readonly packAsQuad = true;
  readonly bounds = UNIT_BOX;
  _textureId = 0;
  _attributeStart = 0;
  _indexStart = 0;
  _batcher: Batcher = null as never;
  _batch: Batch = null as never;

  /** The quad is its own matrix. */
  get transform(): PixiMatrix {
    return this as unknown as PixiMatrix;
  }

  show(texture: Texture, look: Look = LOOK.PLAIN): void {
    if (look !== this.roundPixels) {
      this.roundPixels = look as 0 | 1;
      this.mark();
    }
    if (texture === this.texture) return;
    this.texture = texture;
    if (this._batch && this._batcher.checkAndUpdateTexture(this, texture)) this.mark();
    else changes.regroup = true;
  }

  /** `rgb` as 0xrrggbb, `alpha` from 0 to 1. */
  dye(rgb: number, alpha: number): void {
    const color = (Math.round(alpha * 255) << 24) | ((rgb & 255) << 16) | (rgb & 0xff00) | (rgb >> 16);
    if (color === this.color) return;
    this.color = color;
    this.mark();
  }

  /** Places the quad on the screen, where y points down. Its upper left corner comes to (x, y) of the node's space. */
  place(matrix: Matrix, x: number, y: number, width: number, height: number, screenHeight: number): void {
    const { a, b, c, d } = matrix;
    this.set(
      a * width,
      -b * width,
      -c * height,
      d * height,
      a * x + c * y + matrix.tx,
      screenHeight - (b * x + d * y + matrix.ty),
    );
  }

  set(a: number, b: number, c: number, d: number, tx: number, ty: number): void {
    if (this.tx === tx && this.ty === ty && this.a === a && this.b === b && this.c === c && this.d === d) return;
    this.a = a;
    this.b = b;
    this.c = c;
    this.d = d;
    this.tx = tx;
    this.ty = ty;
    this.mark();
  }

  /** Writes what has changed into the draw calls that hold the quad. */
  update(): void {
    this.isMoved = false;
    this._batcher.updateElement(this);
  }

  /** Drops the changes: the draw calls are put together again, and then read the quad as it is. */
  forget(): void {
    this.isMoved = false;
  }

  private mark(): void {
    if (this.isMoved) return;
    this.isMoved = true;
    changes.moved.push(this);
  }
}

/** Quads that follow each other in the display list. */
export class QuadRun extends Container {
  readonly quads: Quad[] = [];

  override collectRenderablesSimple(instructions: InstructionSet, renderer: Renderer): void {
    for (const quad of this.quads) renderer.renderPipes.batch.addToBatch(quad, instructions);
  }
}
