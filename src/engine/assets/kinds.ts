import type { Picture, SoundClip } from '../backend';
import { newUuid } from '../core/uuid';

/** Something loaded by path. After its release it is no longer valid, but components may go on showing it. */
export abstract class Asset {
  readonly uuid = newUuid('a');
  isValid = true;

  constructor(readonly path: string) {}

  /** The last part of the path. */
  get name(): string {
    return this.path.slice(this.path.lastIndexOf('/') + 1);
  }

  /** Makes the asset ready to be shown without a delay; null when it is ready already. */
  prepare(): Promise<unknown> | null {
    return null;
  }

  /** Frees memory whose contents can be loaded again when needed. */
  unload(): void {}
}

export interface Border {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** A picture, or a part of an atlas page, as sprites show it. Sizes are design units. */
export class SpriteFrame extends Asset {
  /** Whether the picture may be packed into a shared texture at run time. */
  packable = true;

  constructor(
    path: string,
    readonly picture: Picture,
    /** The edges that a sliced sprite does not stretch; null for a third of the picture on each side. */
    readonly border: Border | null = null,
    readonly width = picture.width,
    readonly height = picture.height,
  ) {
    super(path);
  }

  get textureId(): string {
    return this.picture.textureId;
  }

  get atlasId(): string | null {
    return this.picture.atlasId;
  }

  override prepare(): Promise<unknown> | null {
    return this.picture.prepare();
  }
}

/** All pictures of a folder, by their names. */
export class SpriteAtlas extends Asset {
  constructor(
    path: string,
    readonly frames: ReadonlyMap<string, SpriteFrame>,
  ) {
    super(path);
  }

  frame(name: string): SpriteFrame | null {
    return this.frames.get(name) ?? null;
  }
}

export class JsonAsset extends Asset {
  constructor(
    path: string,
    readonly json: unknown,
  ) {
    super(path);
  }
}

export class TextAsset extends Asset {
  constructor(
    path: string,
    readonly text: string,
  ) {
    super(path);
  }
}

export class BytesAsset extends Asset {
  constructor(
    path: string,
    readonly bytes: Uint8Array | null,
  ) {
    super(path);
  }
}

export class SoundAsset extends Asset {
  constructor(
    path: string,
    readonly clip: SoundClip,
    /** How much the pitch of an effect may differ each time it is played, as a share of the pitch. */
    readonly stray = 0,
  ) {
    super(path);
  }

  get duration(): number {
    return this.clip.duration;
  }

  override unload(): void {
    this.clip.unload();
  }
}
