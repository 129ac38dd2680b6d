import { Rectangle, Texture } from 'pixi.js';
import type { Picture } from '../backend';
import { readFile } from './files';
import { letGo, PassingSource, type Pixels } from './pixels';

/** Pictures are stored at twice the design size, so that they stay sharp on dense displays. */
const DENSITY = 2;
/** A picture that was decoded ahead but not shown within this time gives its memory back. */
const PATIENCE_MS = 5000;

/** Pictures that the next frame needs, but that are neither decoded nor on the graphics card. */
const missing = new Set<PictureFile>();

/** A texture, or a part of one. */
export class ScreenPicture implements Picture {
  readonly width: number;
  readonly height: number;
  readonly textureId: string;
  readonly handle = this;

  constructor(
    readonly texture: Texture,
    readonly atlasId: string | null,
    readonly file: PictureFile,
  ) {
    this.width = texture.width;
    this.height = texture.height;
    this.textureId = textureIdOf(texture);
  }

  /** The texture, for what is drawn in this frame. */
  show(): Texture {
    if (!this.file.isReady) missing.add(this.file);
    return this.texture;
  }

  prepare(): Promise<unknown> | null {
    return this.file.prepare();
  }
}

/** The id is the same for all textures on one page. It is empty without a texture. */
export function textureIdOf(texture: Texture | undefined): string {
  return texture ? `t${texture.source.uid}` : '';
}

/**
 * One file with its texture. The compressed file stays in memory, which takes a tenth of the decoded size or less. So a
 * picture can be shown again, as after a lost WebGL context, without the network and after an update of the server.
 */
class PictureFile {
  readonly source: PassingSource;
  private decoding: Promise<void> | null = null;

  constructor(
    private readonly blob: Blob,
    /** The same picture as an image, which the browser decodes when it is drawn: this delays the frame. */
    private readonly image: HTMLImageElement,
    private decoded: ImageBitmap | null,
  ) {
    // Shrunk to half without mipmaps, small figures and coins look jagged. Dense displays need no mipmaps.
    const hasMipmaps = window.devicePixelRatio < DENSITY;
    this.source = new PassingSource(image.naturalWidth, image.naturalHeight, DENSITY, () => this.take(), hasMipmaps);
    this.waitForUse();
  }

  get isReady(): boolean {
    return this.source.isOnCard || this.decoded !== null;
  }

  /** Decodes the picture while the game goes on, unless the graphics card still has it. */
  prepare(): Promise<void> | null {
    if (this.isReady) return null;
    this.decoding ??= this.decode().finally(() => {
      this.decoding = null;
    });
    return this.decoding;
  }

  /** If this fails, the card takes the image itself, which only delays a frame. */
  private async decode(): Promise<void> {
    this.decoded = await createImageBitmap(this.blob).catch(() => null);
    this.waitForUse();
  }

  private take(): Pixels {
    const pixels = this.decoded ?? this.image;
    this.decoded = null;
    return pixels;
  }

  private waitForUse(): void {
    const { decoded } = this;
    setTimeout(() => {
      if (decoded && decoded === this.decoded) letGo(this.take());
    }, PATIENCE_MS);
  }
}

/** Returns the missing pictures, and empties the list for the next frame. */
export function takeMissing(): PictureFile[] {
  const files = [...missing];
  missing.clear();
  return files;
}

export async function readPicture(url: string): Promise<ScreenPicture> {
  const file = await readFile(url, async (answer) => {
    const blob = await answer.blob();
    return new PictureFile(blob, ...(await Promise.all([loadImage(blob), createImageBitmap(blob)])));
  });
  return new ScreenPicture(new Texture({ source: file.source }), null, file);
}

async function loadImage(blob: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  const address = URL.createObjectURL(blob);
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve;
      image.onerror = reject;
      image.src = address;
    });
  } finally {
    URL.revokeObjectURL(address);
  }
  return image;
}

/** A part of a picture, in stored pixels. */
export function cutPicture(page: Picture, x: number, y: number, width: number, height: number): ScreenPicture {
  const { texture, file } = page.handle as ScreenPicture;
  const { source } = texture;
  const frame = new Rectangle(x / DENSITY, y / DENSITY, width / DENSITY, height / DENSITY);
  const part = new Texture({ source, frame });
  // Pages never change their size, but their list of listeners would keep every part in memory.
  source.off('resize', part.update, part);
  return new ScreenPicture(part, page.textureId, file);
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
