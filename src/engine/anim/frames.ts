import type { SpriteFrame } from '../assets/kinds';
import { Component } from '../core/component';
import { register } from '../core/registry';
import { ROUNDING } from '../core/updates';
import { Sprite } from '../ui/sprite';

/** One named animation of single pictures. */
export interface Clip {
  frames: readonly (SpriteFrame | null)[];
  fps: number;
  loop: boolean;
}

/** The state of one clip on one node. */
export class ClipState {
  isPaused = false;
  /** Stays true during a pause, or callers would start a paused figure anew in every frame. */
  isPlaying = false;
  time = 0;

  constructor(
    readonly name: string,
    private readonly clip: Clip,
  ) {}

  get duration(): number {
    return this.clip.frames.length / this.clip.fps;
  }

  /** The picture of this moment. */
  get frame(): SpriteFrame | null {
    const { frames, fps } = this.clip;
    return frames[Math.min(Math.floor((this.time + ROUNDING) * fps), frames.length - 1)] ?? null;
  }

  pause(): void {
    this.isPaused = true;
  }

  resume(): void {
    this.isPaused = false;
  }

  restart(): void {
    this.isPlaying = true;
    this.isPaused = false;
    this.time = 0;
  }

  advance(dt: number): void {
    if (!this.isPlaying || this.isPaused) return;
    this.time += dt;
    if (this.time < this.duration - ROUNDING) return;
    this.isPlaying = this.clip.loop;
    this.time = this.clip.loop ? Math.max(0, this.time - this.duration) : this.duration;
  }
}

/** Plays named clips; the pictures go to the node's sprite, which also carries the tint. */
export class FrameAnimation extends Component {
  private _clips: Readonly<Record<string, Clip>> = {};
  #states = new Map<string, ClipState>();
  #current: ClipState | null = null;

  get clips(): Readonly<Record<string, Clip>> {
    return this._clips;
  }

  /** Setting new clips stops the one that plays. */
  set clips(clips: Readonly<Record<string, Clip>>) {
    this._clips = clips;
    this.#states.clear();
    this.#current = null;
  }

  state(name: string): ClipState | null {
    const clip = this._clips[name];
    if (clip && !this.#states.has(name)) this.#states.set(name, new ClipState(name, clip));
    return this.#states.get(name) ?? null;
  }

  /** Starts a clip from its beginning; without a name, the first one. An unknown name changes nothing. */
  play(name = Object.keys(this._clips)[0] ?? ''): void {
    const next = this.state(name);
    if (!next) return;
    if (this.#current) this.#current.isPlaying = false;
    this.#current = next;
    next.restart();
    this.show(next);
  }

  /** Does the same as `play`, since single pictures have nothing between them. */
  crossFade(name?: string): void {
    this.play(name);
  }

  override onAnimate(dt: number): void {
    if (!this.#current?.isPlaying) return;
    this.#current.advance(dt);
    this.show(this.#current);
  }

  private show(state: ClipState): void {
    const sprite = this.node.getComponent(Sprite);
    if (sprite) sprite.frame = state.frame;
  }
}

register('FrameAnimation', FrameAnimation);
