import { WebGLRenderer } from 'pixi.js';
import 'pixi.js/graphics';
import 'pixi.js/mesh';
import 'pixi.js/sprite-nine-slice';
// The other way round than its name says: pixi then makes no code from texts, which strict sites forbid.
import 'pixi.js/unsafe-eval';
import type { DrawStats } from '../backend';
import { render } from '../core/loop';
import type { DrawGroup } from '../drawList';
import { obeyBatchSwitch } from './batchSwitch';
import { countDraws } from './drawCounter';
import { glyphAtlas } from './glyphs';
import { Layer, Views } from './layer';
import { teachLooks } from './looks';
import { takeComing } from './pictures';
import { forgetCard, makeRoom } from './pixels';
import { changes } from './quad';
import type { Surface } from './view';

const SWEEP_FRAMES = 300;
const LIMIT_FRAMES = 20;

/** Whether the browser draws without a graphics card. */
function drawsInSoftware(): boolean {
  const gl = document.createElement('canvas').getContext('webgl2');
  const info = gl?.getExtension('WEBGL_debug_renderer_info');
  const name = info ? String(gl!.getParameter(info.UNMASKED_RENDERER_WEBGL)) : '';
  gl?.getExtension('WEBGL_lose_context')?.loseContext();
  return /swiftshader|llvmpipe|software/i.test(name);
}

/** Draws the engine's list with WebGL: pixi's WebGPU renderer has no draw calls that could be counted. */
export class Screen {
  readonly surface: Surface = { height: 720, density: 1 };
  private readonly stats: DrawStats = { drawCalls: 0, triangles: 0 };
  private readonly views = new Views();
  private readonly root = new Layer();
  private isBatching = render.batching;
  /** Whether the last frame stays on the screen until the next one's pictures are decoded. */
  private isWaiting = false;
  private hasWaited = false;

  private constructor(private readonly renderer: WebGLRenderer) {
    countDraws(renderer.gl, this.stats);
    obeyBatchSwitch(renderer);
    teachLooks(renderer);
    this.root.container.enableRenderGroup();
    // pixi uploads everything again, but believes that texture units above the 16th still have their old textures.
    renderer.canvas.addEventListener('webglcontextrestored', () => {
      renderer.resetState();
      forgetCard();
      this.hurry();
    });
  }

  static async open(canvas: HTMLCanvasElement): Promise<Screen> {
    const renderer = new WebGLRenderer();
    await renderer.init({
      canvas,
      // Smooths round masks and turned edges. Dense displays don't need it, and it halves a slow machine's frames.
      antialias: window.devicePixelRatio < 2 && !drawsInSoftware(),
      backgroundColor: '#16282b',
      // pixi's own input and accessibility layers stay out.
      manageImports: false,
    });
    return new Screen(renderer);
  }

  /** Takes the visible size and what shows above and below it, in design units, and the canvas pixels for each unit. */
  resize(width: number, height: number, bleed: number, density: number): void {
    this.surface.height = height + bleed;
    this.surface.density = density;
    this.renderer.resize(width, height + 2 * bleed, density);
    this.hurry();
  }

  draw(list: DrawGroup): DrawStats {
    this.stats.drawCalls = 0;
    this.stats.triangles = 0;
    // Nothing can be drawn until the browser gives the graphics card back. pixi then uploads everything again.
    if (this.renderer.context.isLost || this.isWaiting) return this.stats;
    this.views.frame++;
    this.root.sync(list.items, this.views, this.surface);
    if (this.waitForPictures()) return this.stats;
    glyphAtlas.upload();
    this.applyChanges();
    this.renderer.render(this.root.container);
    if (this.views.frame % SWEEP_FRAMES === 0) this.views.sweep();
    if (this.views.frame % LIMIT_FRAMES === 0) makeRoom(this.views.shownTextures());
    return this.stats;
  }

  /**
   * Decodes pictures that are not on the card, while the game goes on and the last frame stays. The frame after that is
   * drawn in any case, even if a picture could not be decoded in this way. What only the last frame has shown may leave
   * the card first: a phone has no room for two full screens.
   */
  private waitForPictures(): boolean {
    const coming = takeComing();
    if (coming.length > 0) makeRoom(this.views.shownTextures(), coming);
    const missing = coming.filter(({ isReady }) => !isReady);
    this.isWaiting = missing.length > 0 && !this.hasWaited;
    this.hasWaited = this.isWaiting;
    if (this.isWaiting) {
      void Promise.all(missing.map((file) => file.prepare())).finally(() => {
        this.isWaiting = false;
      });
    }
    return this.isWaiting;
  }

  /** The canvas is empty now, so the next frame is drawn without waiting for pictures, even if that takes long. */
  private hurry(): void {
    this.isWaiting = false;
    this.hasWaited = true;
  }

  /** Writes moved quads into the present draw calls, unless these are put together again anyway. */
  private applyChanges(): void {
    const group = this.root.container.renderGroup;
    group.structureDidChange ||= changes.regroup || render.batching !== this.isBatching;
    this.isBatching = render.batching;
    for (const quad of changes.moved) {
      if (group.structureDidChange) quad.forget();
      else quad.update();
    }
    changes.moved.length = 0;
    changes.regroup = false;
  }
}
