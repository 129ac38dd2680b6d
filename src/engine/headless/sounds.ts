import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import type { Clock } from './clock';

/** One sound that was asked for; it "plays" by the clock alone. */
export class PlayedSound implements SoundVoice {
  loop: boolean;
  volume: number;
  playing = true;
  private startedAt: number;
  private position: number;
  private cancelEnd: () => void = () => {};

  constructor(
    readonly url: string,
    private readonly duration: number,
    private readonly options: SoundOptions,
    private readonly clock: Clock,
  ) {
    this.loop = options.loop;
    this.volume = options.volume;
    this.position = options.from;
    this.startedAt = clock.now();
    this.planEnd();
  }

  get currentTime(): number {
    if (!this.playing) return this.position;
    const time = this.position + (this.clock.now() - this.startedAt) / 1000;
    return this.loop ? time % this.duration : Math.min(time, this.duration);
  }

  setVolume(volume: number): void {
    this.volume = volume;
  }

  setLoop(loop: boolean): void {
    this.seek(this.currentTime);
    this.loop = loop;
    this.planEnd();
  }

  seek(seconds: number): void {
    this.position = seconds;
    this.startedAt = this.clock.now();
    this.planEnd();
  }

  pause(): void {
    this.position = this.currentTime;
    this.playing = false;
    this.cancelEnd();
  }

  resume(): void {
    this.playing = true;
    this.seek(this.position);
  }

  stop(): void {
    this.pause();
  }

  private planEnd(): void {
    this.cancelEnd();
    if (this.loop || !this.playing) return;
    this.cancelEnd = this.clock.after((this.duration - this.position) * 1000, () => {
      this.pause();
      this.options.onEnd();
    });
  }
}

export function makeClip(url: string, bytes: Uint8Array, clock: Clock, log: PlayedSound[]): SoundClip {
  const duration = waveDuration(bytes);
  return {
    duration,
    play(options) {
      const sound = new PlayedSound(url, duration, options, clock);
      log.push(sound);
      return sound;
    },
    unload() {},
  };
}

/** Seconds of a plain wave file; any other kind counts as one second, since nothing is decoded here. */
function waveDuration(bytes: Uint8Array): number {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const isWave = bytes.length > 44 && view.getUint32(0) === 0x52494646;
  return isWave ? (bytes.length - 44) / view.getUint32(28, true) : 1;
}
