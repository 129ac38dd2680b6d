import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Picture } from '../backend';

export type GivenFiles = Record<string, string | Uint8Array>;

/** Reads files by their address on the page: from the given ones first, then from the root folder. */
export class Files {
  constructor(
    private readonly root: string,
    private readonly given: GivenFiles,
  ) {}

  async bytes(url: string): Promise<Uint8Array> {
    const given = this.given[url];
    if (given !== undefined) return typeof given === 'string' ? new TextEncoder().encode(given) : given;
    if (/^https?:/.test(url)) return download(url);
    return readFileSync(join(this.root, decodeURI(url.replace(/\?.*$/, ''))));
  }

  async text(url: string): Promise<string> {
    return new TextDecoder().decode(await this.bytes(url));
  }

  async picture(url: string): Promise<Picture> {
    const [width, height] = pictureSize(await this.bytes(url));
    return makePicture(url, null, width / 2, height / 2);
  }
}

export function makePicture(textureId: string, atlasId: string | null, width: number, height: number): Picture {
  return { width, height, textureId, atlasId, handle: null, prepare: () => null };
}

async function download(url: string): Promise<Uint8Array> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error(`${url}: ${answer.status}`);
  return new Uint8Array(await answer.arrayBuffer());
}

/** Width and height, which the first bytes of a PNG file tell; nothing is decoded. */
function pictureSize(bytes: Uint8Array): [number, number] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const isPng = bytes.length >= 24 && view.getUint32(0) === 0x89504e47;
  return isPng ? [view.getUint32(16), view.getUint32(20)] : [0, 0];
}
