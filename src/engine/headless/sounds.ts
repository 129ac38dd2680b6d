import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import { type LoopMarks, Playhead } from '../playhead';
import type { Clock } from './clock';

/** One sound that was started. Nothing is heard, but it ends when its time has passed. */
export class PlayedSound implements SoundVoice {
  volume: number;
  playing = true;
  /** Seconds in which the sound fades in or, once it was stopped, fades out. */
  fade: number;
  readonly rate: number;
  private readonly head: Playhead;
  private cancelEnd: () => void = () => {};

  constructor(
    readonly url: string,
    private readonly clip: SoundClip & { loop: LoopMarks },
    private readonly options: SoundOptions,
    private readonly clock: Clock,
  ) {
    this.volume = options.volume;
    this.fade = options.fade;
    this.rate = options.rate;
    this.head = new Playhead(options.from, () => clock.now() / 1000);
    this.setLoop(options.loop);
    this.resume();
  }

  get currentTime(): number {
    return Math.min(this.head.seconds, this.clip.duration);
  }

  get loop(): boolean {
    return this.head.loop !== null;
  }

  setVolume(volume: number): void {
    this.volume = volume;
  }

  setLoop(loop: boolean): void {
    this.head.loop = loop ? this.clip.loop : null;
    this.planEnd();
  }

  seek(seconds: number): void {
    this.head.seconds = seconds;
    this.planEnd();
  }

  pause(): void {
    this.head.halt();
    this.playing = false;
    this.cancelEnd();
  }

  resume(): void {
    this.head.run();
    this.playing = true;
    this.planEnd();
  }

  stop(fade: number): void {
    this.pause();
    this.fade = fade;
  }

  private planEnd(): void {
    this.cancelEnd();
    if (this.loop || !this.playing) return;
    this.cancelEnd = this.clock.after((this.clip.duration - this.currentTime) * 1000, () => {
      this.pause();
      this.options.onEnd();
    });
  }
}

export function makeClip(
  url: string,
  bytes: Uint8Array,
  clock: Clock,
  log: PlayedSound[],
  marks?: LoopMarks,
): SoundClip {
  const duration = Math.max(waveDuration(bytes), marks?.[1] ?? 0);
  const clip = {
    duration,
    loop: marks ?? ([0, duration] as const),
    play(options: SoundOptions) {
      const sound = new PlayedSound(url, clip, options, clock);
      log.push(sound);
      return sound;
    },
    unload() {},
  };
  return clip;
}

/** The length of a plain wave file in seconds. Any other file counts as one second, since nothing is decoded here. */
function waveDuration(bytes: Uint8Array): number {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const isWave = bytes.length > 44 && view.getUint32(0) === 0x52494646;
  return isWave ? (bytes.length - 44) / view.getUint32(28, true) : 1;
}
