import { Container, Sprite, WebGLRenderer } from 'pixi.js';
import type { Picture } from '../backend';
import type { ScreenPicture } from './pictures';

/** How one sprite moves in the measurement, with y pointing down. */
export type Motion = (index: number, time: number) => { x: number; y: number; angle: number };

/** To compare the engine's speed with: the same sprites, moved directly in pixi.js on a canvas of their own. */
export class PlainSprites {
  private readonly stage = new Container();

  private constructor(
    private readonly renderer: WebGLRenderer,
    private readonly motion: Motion,
  ) {}

  static async open(pictures: Picture[], count: number, scale: number, motion: Motion): Promise<PlainSprites> {
    const renderer = new WebGLRenderer();
    await renderer.init({ width: 400, height: 180, manageImports: false });
    const plain = new PlainSprites(renderer, motion);
    for (let i = 0; i < count; i++) {
      const { texture } = pictures[i % pictures.length]!.handle as ScreenPicture;
      plain.stage.addChild(new Sprite({ texture, anchor: 0.5, scale }));
    }
    return plain;
  }

  draw(time: number): void {
    this.stage.children.forEach((sprite, i) => {
      const { x, y, angle } = this.motion(i, time);
      sprite.position.set(x, y);
      sprite.angle = angle;
    });
    this.renderer.render(this.stage);
  }

  close(): void {
    this.stage.destroy({ children: true });
    // pixi's shared pools are kept, since the engine goes on drawing with them.
    this.renderer.destroy({ removeView: true });
  }
}
