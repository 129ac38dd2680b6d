/*
 * Shows a sprite as one of three things: a flat quad, a nine-slice picture, or a sector of a
 * picture for partial fills. On each sync the view picks one, puts it in `parts[0]` and passes on
 * texture, tint, opacity and place. The last two kinds are pixi objects that live on between
 * frames, so they compare new values with the old ones and rebuild only what differs.
 */
import { Mesh, MeshGeometry, NineSliceSprite, Texture } from 'pixi.js';
import type { Border } from '../assets/kinds';
import type { DrawItem } from '../drawList';
import type { Sprite } from '../ui/sprite';
import { LOOK, type Look } from './looks';
import type { ScreenPicture } from './pictures';
import { Quad } from './quad';
import { place, placeable, type Surface, type Tint, tintOf, View } from './view';

export class SpriteView extends View<Sprite> {
  private readonly quad = new Quad();
  // `sliced` and `sector` are kept once they are made, although a sprite rarely changes from one kind to another.
  private sliced: SlicedSprite | null = null;
  private sector: SectorMesh | null = null;
  private look: Look = LOOK.PLAIN;
  private color = '#ffffff';
  private tint: Tint = tintOf(this.color);

  sync(item: DrawItem, surface: Surface): void {
    const sprite = this.component;
    const { frame, node, color } = sprite;
    this.count = frame ? 1 : 0;
    if (!frame) return;
    if (color !== this.color) {
      this.color = color;
      this.tint = tintOf(color);
    }
    const { tint } = this;
    const alpha = item.opacity * tint.alpha;
    const texture = (frame.picture.handle as ScreenPicture).show();
    const look = sprite.sketched ? LOOK.SKETCH : sprite.grey ? LOOK.GREY : LOOK.PLAIN;
    const { width, height } = node;
    const left = -node.anchorX * width;
    // The y axis points up here: with height 100, an `anchorY` of 0 puts the upper edge at 100,
    // and 1 puts it at 0.
    const top = (1 - node.anchorY) * height;

    // Compares with null because a share of 0 is a real value: it leads to a sector without area.
    // A set share also wins over the sprite's kind.
    if (sprite.fillShare === null && sprite.kind === 'plain') {
      this.parts[0] = this.quad;
      this.quad.show(texture, look);
      this.quad.dye(tint.rgb, alpha);
      this.quad.place(item.matrix, left, top, width, height, surface.height);
      return;
    }
    // The look is fixed when these objects are constructed, so another look needs new ones, which
    // `??=` makes below.
    if (look !== this.look) this.destroy();
    this.look = look;
    let part: SlicedSprite | SectorMesh;
    if (sprite.fillShare === null) {
      part = this.sliced ??= placeable(new SlicedSprite(look));
      part.show(texture, width, height, frame.border);
    } else {
      part = this.sector ??= placeable(new SectorMesh(look));
      part.show(texture, width, height, sprite.fillStart, sprite.fillShare);
    }
    this.parts[0] = part;
    if (part.tint !== tint.rgb) part.tint = tint.rgb;
    if (part.alpha !== alpha) part.alpha = alpha;
    place(part, item.matrix, left, top, surface.height);
  }

  override destroy(): void {
    this.sliced?.destroy();
    this.sector?.destroy();
    this.sliced = this.sector = null;
  }
}

class SlicedSprite extends NineSliceSprite {
  private border: Border | null = null;

  constructor(look: Look) {
    super({ texture: Texture.EMPTY });
    // The look travels in pixi's field for pixel rounding. The cast only satisfies the type and
    // changes no value.
    this._roundPixels = look as 0 | 1;
  }

  show(texture: Texture, width: number, height: number, border: Border | null): void {
    // Borders are compared by identity, so one that is changed in place goes unnoticed. Without a
    // border the picture is cut in thirds: 90 pixels become 30, 30 and 30.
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

const TURN = Math.PI * 2;
/** The most points that a sector has: its centre, both ends of its arc, and four corners. */
const POINTS = 7;

/** The part of a picture that lies in a sector around its centre. */
class SectorMesh extends Mesh<MeshGeometry> {
  /**
   * Size and sector of the present geometry. The texture is not part of it, since the uvs are
   * shares of whatever picture is shown.
   */
  private shown = '';

  constructor(look: Look) {
    const indices = new Uint32Array((POINTS - 2) * 3);
    // A fan of five triangles around point 0: (0, 1, 2), (0, 2, 3) and so on.
    for (let i = 0; i < POINTS - 2; i++) indices.set([0, i + 1, i + 2], i * 3);
    const positions = new Float32Array(POINTS * 2);
    super({ geometry: new MeshGeometry({ positions, uvs: new Float32Array(POINTS * 2), indices }) });
    this._roundPixels = look as 0 | 1;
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
      // The outline's y points up but v runs down, hence the minus: the upper edge, y = height /
      // 2, gets v = 0.
      uvs[i * 2] = 0.5 + x / (width || 1);
      uvs[i * 2 + 1] = 0.5 - y / (height || 1);
      positions[i * 2] = uvs[i * 2]! * width;
      positions[i * 2 + 1] = uvs[i * 2 + 1]! * height;
    }
    // The arrays were changed in place, so pixi has to be told.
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
  // A sector may run past a full turn, so corners of the next turn count too. In a square, start
  // 0.9 and share 0.3 span 324° to 432° and take in the corner at 405°. Strict comparison leaves
  // out corners that coincide with an end, which keeps the outline within six points.
  for (let turn = Math.floor(from / TURN) * TURN; turn < to; turn += TURN) {
    for (const angle of corners) if (turn + angle > from && turn + angle < to) angles.push(turn + angle);
  }
  angles.push(to);
  return angles.map((angle) => {
    const x = Math.cos(angle);
    const y = Math.sin(angle);
    // The ray stops at whichever side it meets first. In a box of 200 by 100, 45° gives min(141.4,
    // 70.7), so the point (50, 50).
    const reach = Math.min(width / 2 / Math.abs(x), height / 2 / Math.abs(y));
    return [x * reach, y * reach];
  });
}
