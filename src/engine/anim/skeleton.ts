import { register } from '../core/registry';
import { ROUNDING } from '../core/updates';
import { UIRenderer } from '../ui/renderer';
import type { SkeletonAnimation, SkeletonData } from './skeletonData';
import { SkeletonPose } from './skeletonPose';

/** A figure of moving parts. Its `name` is free: screens keep there which model it shows. */
export class Skeleton extends UIRenderer {
  paused = false;
  /** Whether the figure is drawn as brown lines on paper, as `Sprite.sketched` does it. */
  sketched = false;
  /** Two settings that the engine only stores: how pictures keep their alpha, and whether draw calls may be shared. */
  straightAlpha = false;
  batched = false;

  private _data: SkeletonData | null = null;
  private _animation: SkeletonAnimation | null = null;
  private _loop = false;
  #time = 0;
  #ended = false;
  #onPass: (() => void) | undefined;
  #pose: SkeletonPose | null = null;

  get data(): SkeletonData | null {
    return this._data;
  }

  /** Setting new data stops the animation. */
  set data(data: SkeletonData | null) {
    if (data === this._data) return;
    this._data = data;
    this._animation = null;
    this.#pose = null;
  }

  /** The animation begun last, or null; one that does not loop stays at its end. */
  get playing(): string | null {
    return this._animation?.name ?? null;
  }

  get names(): string[] {
    return [...(this._data?.animations.keys() ?? [])];
  }

  find(name: string): { readonly name: string; readonly duration: number } | null {
    return this._data?.animations.get(name) ?? null;
  }

  /**
   * Starts from the beginning; false, and nothing changes, when there is no such animation.
   * `onPass` is called at the end of every pass, of looping ones too, until the next `play`.
   */
  play(name: string, loop: boolean, onPass?: () => void): boolean {
    const animation = this._data?.animations.get(name);
    if (!animation) return false;
    this._animation = animation;
    this._loop = loop;
    this.#time = 0;
    this.#ended = false;
    this.#onPass = onPass;
    return true;
  }

  override onAnimate(dt: number): void {
    if (!this._animation || this.#ended || this.paused) return;
    const { duration } = this._animation;
    this.#time += dt;
    if (this.#time < duration - ROUNDING) return;
    this.#ended = !this._loop;
    // At most one pass in each frame, however short the animation is.
    this.#time = this._loop && duration > dt ? this.#time - duration : duration;
    this.#onPass?.();
  }

  /** Where the visible parts stand now, computed when the renderer asks; null without data. */
  get pose(): SkeletonPose | null {
    if (!this._data) return null;
    this.#pose ??= new SkeletonPose(this._data);
    this.#pose.compute(this._animation, this.#time);
    return this.#pose;
  }
}

register('Skeleton', Skeleton);
