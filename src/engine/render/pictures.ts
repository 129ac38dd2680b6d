import { ImageSource, Rectangle, Texture } from 'pixi.js';
import type { Picture } from '../backend';
import { readFile } from './files';

/** Pictures are stored at twice the design size, so that they stay sharp on dense displays. */
const DENSITY = 2;
/** Mixed into what is switched off: pure grey looks like a hole among warm colours. */
const FADED = { color: '#E3BF8A', share: 0.34 };

/** A texture with its grey and its sketched twin. The decoded pixels stay in memory: a lost WebGL context is refilled from them. */
export class ScreenPicture implements Picture {
  readonly width: number;
  readonly height: number;
  readonly textureId: string;
  readonly handle = this;
  private greyTexture: Texture | null = null;
  private sketchTexture: Texture | null = null;

  constructor(
    readonly texture: Texture,
    readonly atlasId: string | null,
  ) {
    this.width = texture.width;
    this.height = texture.height;
    this.textureId = textureIdOf(texture);
  }

  /** Made once per picture: a filter would cost a pass for each grey sprite. */
  get grey(): Texture {
    this.greyTexture ??= makeGrey(this.texture);
    return this.greyTexture;
  }

  get sketch(): Texture {
    this.sketchTexture ??= makeSketch(this.texture);
    return this.sketchTexture;
  }

  unload(): void {
    // A shared page may still show others; the renderer drops it when nothing does. The twins are this picture's alone.
    if (!this.atlasId) this.texture.source.unload();
    this.greyTexture?.source.unload();
    this.sketchTexture?.source.unload();
  }
}

/** The same for all textures on one page; empty without any. */
export function textureIdOf(texture: Texture | undefined): string {
  return texture ? `t${texture.source.uid}` : '';
}

export async function readPicture(url: string): Promise<ScreenPicture> {
  const bitmap = await readFile(url, async (answer) => createImageBitmap(await answer.blob()));
  return new ScreenPicture(textureOf(bitmap, DENSITY), null);
}

/** A part of a decoded picture, in stored pixels. */
export function cutPicture(page: Picture, x: number, y: number, width: number, height: number): ScreenPicture {
  const { source } = (page.handle as ScreenPicture).texture;
  const frame = new Rectangle(x / DENSITY, y / DENSITY, width / DENSITY, height / DENSITY);
  return new ScreenPicture(new Texture({ source, frame }), page.textureId);
}

/** What nothing has shown for a minute leaves the graphics card, and comes back when it is shown again. */
export function textureOf(resource: ImageBitmap | HTMLCanvasElement, resolution: number): Texture {
  return new Texture({ source: new ImageSource({ resource, resolution, autoGarbageCollect: true }) });
}

export function makeCanvas(width: number, height: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.ceil(width));
  canvas.height = Math.max(1, Math.ceil(height));
  // Kept out of the graphics card: these are small, drawn once and uploaded as textures.
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('This browser cannot draw on a canvas.');
  return context;
}

function makeGrey(texture: Texture): Texture {
  const { frame, source } = texture;
  const scale = source.resolution;
  const width = frame.width * scale;
  const height = frame.height * scale;
  const context = makeCanvas(width, height);
  const copy = () =>
    context.drawImage(source.resource, frame.x * scale, frame.y * scale, width, height, 0, 0, width, height);
  copy();
  context.globalCompositeOperation = 'saturation';
  context.fillStyle = '#808080';
  context.fillRect(0, 0, width, height);
  context.globalCompositeOperation = 'source-over';
  context.globalAlpha = FADED.share;
  context.fillStyle = FADED.color;
  context.fillRect(0, 0, width, height);
  context.globalAlpha = 1;
  // The fills have also covered the transparent parts.
  context.globalCompositeOperation = 'destination-in';
  copy();
  return textureOf(context.canvas, scale);
}

/** Red, green and blue of a sketch's lines, and of its paper under dark and under light colours. */
const [LINE, SHADE, PAPER] = [
  [184, 139, 84],
  [240, 208, 155],
  [255, 243, 220],
] as const;
/** How light a colour is that turns into line or paper; what lies between is the soft edge of a line. */
const [INK, FILL] = [45, 100];

function makeSketch(texture: Texture): Texture {
  const { frame, source } = texture;
  const scale = source.resolution;
  const [width, height] = [frame.width * scale, frame.height * scale];
  const context = makeCanvas(width, height);
  context.drawImage(source.resource, frame.x * scale, frame.y * scale, width, height, 0, 0, width, height);
  const image = context.getImageData(0, 0, context.canvas.width, context.canvas.height);
  const { data } = image;
  for (let i = 0; i < data.length; i += 4) {
    const lightness = 0.3 * data[i]! + 0.59 * data[i + 1]! + 0.11 * data[i + 2]!;
    const share = Math.min(1, Math.max(0, (lightness - INK) / (FILL - INK)));
    for (let k = 0; k < 3; k++) {
      const paper = SHADE[k]! + ((PAPER[k]! - SHADE[k]!) * lightness) / 255;
      data[i + k] = LINE[k]! + (paper - LINE[k]!) * share;
    }
  }
  context.putImageData(image, 0, 0);
  return textureOf(context.canvas, scale);
}
