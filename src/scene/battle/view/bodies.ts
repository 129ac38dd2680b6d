import { SkeletonView } from '../../../components/base';
import { GAME_FRAME, MODEL_ACTION_FRAME } from '../../../define';
import { type AssetKinds, type ClipState, FrameAnimation, instantiate, Node, Sprite } from '../../../engine';

export type SkeletonData = AssetKinds['skeleton'];

/** The animated picture of a model: a skeleton, or clips of single pictures. */
export interface Body {
  readonly node: Node;
  /** The model that the body was made for. */
  readonly modelID: string;
  /** The shortest stun, in logic frames, for which the picture stops. */
  readonly shortestStun: number;
  paused: boolean;
  tint(color: string): void;
  runs(name: string): boolean;
  /**
   * Plays an animation. One that is already running goes on, unless `isAnew`. False if it is missing, which the view
   * reports.
   * @param isLast the animation does not repeat, but stays on its last picture
   */
  play(name: string, isAnew?: boolean, isLast?: boolean): boolean;
  /**
   * The length of an animation: in logic frames for skeletons, in ticks of 1/60 s for clips, as the editor counts them.
   */
  totalFrame(name: string): number;
}

export class SkeletonBody implements Body {
  readonly node: Node;
  readonly skeleton: SkeletonView;
  readonly shortestStun = 1;

  constructor(name: string) {
    this.node = new Node(name);
    this.skeleton = this.node.addComponent(SkeletonView);
  }

  get modelID(): string {
    return this.skeleton.name;
  }

  get paused(): boolean {
    return this.skeleton.paused;
  }

  set paused(paused: boolean) {
    this.skeleton.paused = paused;
  }

  tint(color: string): void {
    this.skeleton.color = color;
  }

  runs(name: string): boolean {
    return this.skeleton.playing === name;
  }

  play(name: string, isAnew = false, isLast = false): boolean {
    return (!isAnew && this.runs(name)) || this.skeleton.play(name, !isLast);
  }

  totalFrame(name: string): number {
    return Math.floor(MODEL_ACTION_FRAME * (this.skeleton.find(name)?.duration ?? 0) + ROUNDING);
  }
}

/** Tolerance, because durations are stored in milliseconds and may be a little less than a whole number of frames. */
const ROUNDING = 0.01;

export class ClipBody implements Body {
  readonly node: Node;
  readonly shortestStun = 2;
  private readonly animation: FrameAnimation | null;
  private readonly sprite: Sprite | null;
  private state: ClipState | null = null;

  constructor(
    template: Node,
    readonly modelID: string,
  ) {
    this.node = instantiate(template);
    this.node.name = modelID;
    this.animation = this.node.getComponent(FrameAnimation);
    this.sprite = this.node.getComponent(Sprite);
  }

  get paused(): boolean {
    return this.state?.isPaused ?? false;
  }

  set paused(paused: boolean) {
    if (this.state) this.state.isPaused = paused;
  }

  tint(color: string): void {
    if (this.sprite) this.sprite.color = color;
  }

  runs(name: string): boolean {
    return this.state?.name === name && this.state.isPlaying;
  }

  /** Many actions of a bullet share one clip: if an action has none of its own, the running clip goes on. */
  play(name: string, isAnew = false, isLast = false): boolean {
    const isShown = this.state?.name === name;
    const state = isShown ? this.state : this.animation?.state(name);
    if (!state) return true;
    this.state = state;
    if (isAnew || !(state.isPlaying || (isShown && isLast))) this.animation?.play(name);
    return true;
  }

  totalFrame(name: string): number {
    const state = this.animation?.state(name);
    if (!state) {
      console.warn(`Animation state for "${name}" not found.`);
      return 0;
    }
    this.play(name);
    return Math.max(1, Math.floor(GAME_FRAME * state.duration + ROUNDING));
  }
}
