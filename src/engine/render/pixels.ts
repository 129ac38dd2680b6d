/** What the graphics card holds. Whatever it has is not held a second time by the page, and can be made again. */
import {
  ExtensionType,
  extensions,
  type GLTextureUploader,
  glUploadImageResource,
  TextureSource,
  type WebGLRenderer,
} from 'pixi.js';

export type Pixels = ImageBitmap | HTMLImageElement | HTMLCanvasElement;

const MB = 1024 * 1024;
/** What nothing shows leaves the card when there is more than this, at the latest after a minute. */
const CARD_LIMIT = 80 * MB;

const onCard = new Set<PassingSource>();

/**
 * A texture that asks for its pixels whenever the card wants them (at first, after a lost context, and when it is shown
 * again after a long time), and lets them go at once.
 */
export class PassingSource extends TextureSource<Pixels> {
  override uploadMethodId = 'passing';

  /** Size in pixels; `resolution` says how many of them make a design unit. */
  constructor(
    width: number,
    height: number,
    resolution: number,
    readonly fetchPixels: () => Pixels,
    hasMipmaps = false,
  ) {
    super({ resolution, autoGarbageCollect: true, autoGenerateMipmaps: hasMipmaps, mipmapFilter: 'linear' });
    this.resize(width / resolution, height / resolution);
    this.on('unload', () => onCard.delete(this));
  }

  get isOnCard(): boolean {
    return onCard.has(this);
  }

  /** Without the third more that mipmaps take: only computers have them, and memory enough. */
  get bytes(): number {
    return this.pixelWidth * this.pixelHeight * 4;
  }
}

const uploader: GLTextureUploader = {
  id: 'passing',
  upload(source, ...card) {
    const passing = source as PassingSource;
    const pixels = passing.fetchPixels();
    passing.resource = pixels;
    glUploadImageResource.upload(passing, ...card);
    passing.resource = null as never;
    letGo(pixels);
    onCard.add(passing);
  },
};
extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });

/** Otherwise they would stay until the next garbage collection, which knows nothing of their size. */
export function letGo(pixels: Pixels): void {
  if (pixels instanceof ImageBitmap) pixels.close();
  else if (pixels instanceof HTMLCanvasElement) pixels.width = pixels.height = 0;
}

/** After the WebGL context was lost. */
export function forgetCard(): void {
  onCard.clear();
}

/** After a frame was drawn: what was shown longest ago makes room. */
export function keepLimit({ gc }: WebGLRenderer): void {
  let bytes = [...onCard].reduce((sum, source) => sum + source.bytes, 0);
  if (bytes <= CARD_LIMIT) return;
  const unseen = [...onCard].filter((source) => source._gcLastUsed < gc.now);
  for (const source of unseen.sort((a, b) => a._gcLastUsed - b._gcLastUsed)) {
    if (bytes <= CARD_LIMIT) return;
    bytes -= source.bytes;
    source.unload();
  }
}
