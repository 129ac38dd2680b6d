import { register } from '../core/registry';
import { UIRenderer } from '../ui/renderer';
import type { SkeletonAnimation, SkeletonData } from './skeletonData';
import { SkeletonPose } from './skeletonPose';

interface Run {
  animation: SkeletonAnimation;
  loop: boolean;
  onPass: (() => void) | undefined;
  time: number;
  ended: boolean;
}

/** Sums of frame times miss whole durations by less than this. */
const ROUNDING = 1e-6;

/** A figure of moving parts. Its `name` is free: screens keep there which model it shows. */
export class Skeleton extends UIRenderer {
  paused = false;
  /** Stored marks: how the pictures keep their alpha, and whether the figure may share draw calls. */
  straightAlpha = false;
  batched = false;

  private _data: SkeletonData | null = null;
  private _pose: SkeletonPose | null = null;
  private run: Run | null = null;

  get data(): SkeletonData | null {
    return this._data;
  }

  /** New data stops the animation. */
  set data(data: SkeletonData | null) {
    if (data === this._data) return;
    this._data = data;
    this._pose = null;
    this.run = null;
  }

  /** The animation begun last, or null; one that does not loop stays at its end. */
  get playing(): string | null {
    return this.run?.animation.name ?? null;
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
    this.run = { animation, loop, onPass, time: 0, ended: false };
    return true;
  }

  override onAnimate(dt: number): void {
    const { run } = this;
    if (!run || run.ended || this.paused) return;
    const { duration } = run.animation;
    run.time += dt;
    if (run.time < duration - ROUNDING) return;
    run.ended = !run.loop;
    // One pass a frame at most, however short the animation.
    run.time = run.loop && duration > dt ? run.time - duration : duration;
    run.onPass?.();
  }

  /** Where the visible parts stand now, computed when the renderer asks; null without data. */
  get pose(): SkeletonPose | null {
    if (!this._data) return null;
    this._pose ??= new SkeletonPose(this._data);
    this._pose.compute(this.run?.animation ?? null, this.run?.time ?? 0);
    return this._pose;
  }
}

register('Skeleton', Skeleton);
