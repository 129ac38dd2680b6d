/** The textures on the graphics card. The page keeps no second copy of their pixels, but can make these again. */
import { ExtensionType, extensions, type GLTextureUploader, glUploadImageResource, TextureSource } from 'pixi.js';

export type Pixels = ImageBitmap | HTMLImageElement | HTMLCanvasElement;

const MB = 1024 * 1024;
/** Textures that nothing shows leave the card when it holds more than this, and after a minute in any case. */
const CARD_LIMIT = 80 * MB;
/** Smaller ones stay for the minute: they free little, and a battle often needs them again in the next frame. */
const SMALL = MB;

const onCard = new Set<PassingSource>();

/**
 * A texture that gets its pixels only when the card needs them (at first, after a lost context, and when it is shown
 * again after a long time), and frees them at once.
 */
export class PassingSource extends TextureSource<Pixels> {
  override uploadMethodId = 'passing';

  /** Size in pixels; `resolution` says how many of them make a design unit. */
  constructor(
    width: number,
    height: number,
    resolution: number,
    public fetchPixels: () => Pixels,
    hasMipmaps = false,
  ) {
    super({ resolution, autoGarbageCollect: true, autoGenerateMipmaps: hasMipmaps, mipmapFilter: 'linear' });
    this.resize(width / resolution, height / resolution);
    this.on('unload', () => onCard.delete(this));
  }

  /** The renderer keeps lists of textures that it has drawn. There, this one must not hold the text that it showed. */
  override destroy(): void {
    super.destroy();
    this.fetchPixels = noPixels;
  }

  get isOnCard(): boolean {
    return onCard.has(this);
  }

  /** The texture's size on the card without mipmaps, which only computers use: these have enough memory. */
  get bytes(): number {
    return this.pixelWidth * this.pixelHeight * 4;
  }
}

function noPixels(): never {
  throw new Error('The texture was destroyed.');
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

/** Frees the pixels now: the garbage collection does not know how large they are, and may come late. */
export function letGo(pixels: Pixels): void {
  if (pixels instanceof ImageBitmap) pixels.close();
  else if (pixels instanceof HTMLCanvasElement) pixels.width = pixels.height = 0;
}

/** After the WebGL context was lost. */
export function forgetCard(): void {
  onCard.clear();
}

/**
 * Keeps the card within its limit, also with the textures that are `coming`. Those that were shown longest ago leave it,
 * but none that the next frame shows.
 */
export function makeRoom(shown: ReadonlySet<TextureSource>, coming: readonly { source: PassingSource }[] = []): void {
  let bytes = [...onCard, ...coming.map(({ source }) => source)].reduce((sum, source) => sum + source.bytes, 0);
  if (bytes <= CARD_LIMIT) return;
  const unseen = [...onCard].filter((source) => source.bytes >= SMALL && !shown.has(source));
  for (const source of unseen.sort((a, b) => a._gcLastUsed - b._gcLastUsed)) {
    if (bytes <= CARD_LIMIT) return;
    bytes -= source.bytes;
    source.unload();
  }
}
