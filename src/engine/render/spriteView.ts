import { type Container, Mesh, MeshGeometry, NineSliceSprite, Sprite as PixiSprite, Texture } from 'pixi.js';
import type { DrawItem } from '../drawList';
import type { Sprite } from '../ui/sprite';
import type { ScreenPicture } from './pictures';
import { place, placeable, type Surface, type Tint, tintOf, View } from './view';

export class SpriteView extends View<Sprite> {
  // A sprite may change from one kind to another; it hardly ever does.
  private plain: PixiSprite | null = null;
  private sliced: SlicedSprite | null = null;
  private sector: SectorMesh | null = null;
  private color = '';
  private tint: Tint = { rgb: 0xffffff, alpha: 1 };

  sync(item: DrawItem, surface: Surface): void {
    const sprite = this.component;
    const { frame, node } = sprite;
    this.count = frame ? 1 : 0;
    if (!frame) return;
    const picture = frame.picture.handle as ScreenPicture;
    const texture = sprite.grey ? picture.grey : picture.texture;
    const { width, height } = node;
    const left = -node.anchorX * width;
    const top = (1 - node.anchorY) * height;

    if (sprite.fillShare !== null) {
      this.sector ??= placeable(new SectorMesh());
      this.sector.show(texture, width, height, sprite.fillStart, sprite.fillShare);
      place(this.sector, item.matrix, left, top, 1, 1, surface.height);
      this.paint(this.sector, sprite.color, item.opacity);
    } else if (sprite.kind === 'sliced') {
      this.sliced ??= placeable(new SlicedSprite());
      this.sliced.show(texture, width, height, frame.border);
      place(this.sliced, item.matrix, left, top, 1, 1, surface.height);
      this.paint(this.sliced, sprite.color, item.opacity);
    } else {
      this.plain ??= placeable(new PixiSprite());
      if (this.plain.texture !== texture) this.plain.texture = texture;
      const { orig } = texture;
      place(this.plain, item.matrix, left, top, width / orig.width, height / orig.height, surface.height);
      this.paint(this.plain, sprite.color, item.opacity);
    }
  }

  override destroy(): void {
    this.plain?.destroy();
    this.sliced?.destroy();
    this.sector?.destroy();
  }

  private paint(part: Container, color: string, opacity: number): void {
    if (part !== this.parts[0] || color !== this.color) {
      this.parts[0] = part;
      this.color = color;
      this.tint = tintOf(color);
      part.tint = this.tint.rgb;
    }
    const alpha = opacity * this.tint.alpha;
    if (part.alpha !== alpha) part.alpha = alpha;
  }
}

class SlicedSprite extends NineSliceSprite {
  private border: Sides | null = null;

  constructor() {
    super({ texture: Texture.EMPTY });
  }

  show(texture: Texture, width: number, height: number, border: Sides | null): void {
    if (texture !== this.texture || border !== this.border) {
      this.texture = texture;
      this.border = border;
      this.leftWidth = border?.left ?? texture.orig.width / 3;
      this.rightWidth = border?.right ?? texture.orig.width / 3;
      this.topHeight = border?.top ?? texture.orig.height / 3;
      this.bottomHeight = border?.bottom ?? texture.orig.height / 3;
    }
    if (width !== this.width || height !== this.height) this.setSize(width, height);
  }
}

interface Sides {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

const TURN = Math.PI * 2;
/** The centre, both ends of the arc, and the four corners at most. */
const POINTS = 7;

/** The part of a picture that lies in a sector about its centre. */
class SectorMesh extends Mesh<MeshGeometry> {
  private shown = '';

  constructor() {
    const indices = new Uint32Array((POINTS - 2) * 3);
    for (let i = 0; i < POINTS - 2; i++) indices.set([0, i + 1, i + 2], i * 3);
    const positions = new Float32Array(POINTS * 2);
    super({ geometry: new MeshGeometry({ positions, uvs: new Float32Array(POINTS * 2), indices }) });
  }

  show(texture: Texture, width: number, height: number, start: number, share: number): void {
    if (texture !== this.texture) this.texture = texture;
    const key = `${width} ${height} ${start} ${share}`;
    if (key === this.shown) return;
    this.shown = key;
    const { positions, uvs } = this.geometry;
    const outline = sectorOutline(width, height, start, share);
    for (let i = 0; i < POINTS; i++) {
      // Unused points lie on the last one and draw nothing.
      const [x, y] = i ? outline[Math.min(i, outline.length) - 1]! : [0, 0];
      uvs[i * 2] = 0.5 + x / (width || 1);
      uvs[i * 2 + 1] = 0.5 - y / (height || 1);
      positions[i * 2] = uvs[i * 2]! * width;
      positions[i * 2 + 1] = uvs[i * 2 + 1]! * height;
    }
    this.geometry.getBuffer('aPosition').update();
    this.geometry.getBuffer('aUV').update();
    this._onUpdate();
  }
}

/** Points on the edge of a box about (0, 0), from the sector's start to its end; y points up. */
function sectorOutline(width: number, height: number, start: number, share: number): [number, number][] {
  const from = start * TURN;
  const to = from + Math.min(1, Math.max(0, share)) * TURN;
  const corner = Math.atan2(height, width);
  const corners = [corner, Math.PI - corner, Math.PI + corner, TURN - corner];
  const angles = [from];
  for (let turn = Math.floor(from / TURN) * TURN; turn < to; turn += TURN) {
    for (const angle of corners) if (turn + angle > from && turn + angle < to) angles.push(turn + angle);
  }
  angles.push(to);
  return angles.map((angle) => {
    const x = Math.cos(angle);
    const y = Math.sin(angle);
    const reach = Math.min(width / 2 / Math.abs(x), height / 2 / Math.abs(y));
    return [x * reach, y * reach];
  });
}
