import { Rectangle, Texture } from 'pixi.js';
import type { Picture } from '../backend';
import { readFile } from './files';
import { letGo, PassingSource, type Pixels } from './pixels';

/** Pictures are stored at twice the design size, so that they stay sharp on dense displays. */
const DENSITY = 2;
/** A picture that was decoded ahead but not shown within this time gives its memory back. */
const KEPT_UNSEEN_MS = 5000;
/** Nothing waits longer than this for a picture to be decoded, since the browser may never answer. */
const LONGEST_DECODING_MS = 1000;

/** Pictures that the next frame shows and that are not on the graphics card yet. */
const coming = new Set<PictureFile>();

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
    if (!this.file.source.isOnCard) coming.add(this.file);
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
  private decoded: ImageBitmap | null = null;
  private decoding: Promise<void> | null = null;

  constructor(
    private readonly blob: Blob,
    /** The same picture as an image, which the browser decodes when it is drawn: this delays the frame. */
    private readonly image: HTMLImageElement,
  ) {
    // Shrunk to half without mipmaps, small figures and coins look jagged. Dense displays need no mipmaps.
    const hasMipmaps = window.devicePixelRatio < DENSITY;
    this.source = new PassingSource(image.naturalWidth, image.naturalHeight, DENSITY, () => this.take(), hasMipmaps);
  }

  get isReady(): boolean {
    return this.source.isOnCard || this.decoded !== null;
  }

  /**
   * Decodes the picture while the game goes on, unless the graphics card still has it. If that fails or takes too long,
   * the card takes the image itself, which only delays a frame.
   */
  prepare(): Promise<void> | null {
    return this.isReady ? null : this.decode().catch(() => {});
  }

  /** Rejects if the file is broken. */
  decode(): Promise<void> {
    this.decoding ??= createImageBitmap(this.blob)
      .then((bitmap) => this.keep(bitmap))
      .finally(() => {
        this.decoding = null;
      });
    return Promise.race([this.decoding, new Promise<void>((go) => setTimeout(go, LONGEST_DECODING_MS))]);
  }

  private keep(bitmap: ImageBitmap): void {
    // It may come so late that the card has taken the image.
    if (this.source.isOnCard) letGo(bitmap);
    else this.decoded = bitmap;
    setTimeout(() => {
      if (bitmap === this.decoded) letGo(this.take());
    }, KEPT_UNSEEN_MS);
  }

  private take(): Pixels {
    const pixels = this.decoded ?? this.image;
    this.decoded = null;
    return pixels;
  }
}

/** Returns the pictures that this frame brings to the graphics card, and empties the list for the next frame. */
export function takeComing(): PictureFile[] {
  const files = [...coming];
  coming.clear();
  return files;
}

export async function readPicture(url: string): Promise<ScreenPicture> {
  const file = await readFile(url, async (blob) => {
    const whole = new PictureFile(blob, await loadImage(blob));
    await whole.decode();
    return whole;
  });
  return new ScreenPicture(new Texture({ source: file.source }), null, file);
}

async function loadImage(blob: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  const address = URL.createObjectURL(blob);
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve;
      image.onerror = () => reject(new Error('The browser does not show this picture.'));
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
