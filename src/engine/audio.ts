import type { SoundAsset } from './assets/kinds';
import type { SoundVoice } from './backend';
import { Component } from './core/component';
import { register } from './core/registry';

export const audio = {
  /** How many sounds the device plays at once. Where it claims 100 or more it mixes badly: games then play no effects. */
  maxChannels: 24,
};

/** Seconds that a stopped effect takes to fade out. */
const EFFECT_FADE = 0.3;

/** Plays one clip at a time, and many effects over it. All sound ends with the node. A copied source is silent. */
export class AudioSource extends Component {
  loop = false;
  /** Seconds in which a stopped clip fades out. A clip that does not begin at its start fades in for as long. */
  fade = 0;
  private ownClip: SoundAsset | null = null;
  private ownVolume = 1;
  #voice: SoundVoice | null = null;
  #isPaused = false;
  /** Where the next `play` begins. */
  #from = 0;
  readonly #effects = new Set<SoundVoice>();

  get clip(): SoundAsset | null {
    return this.ownClip;
  }

  set clip(clip: SoundAsset | null) {
    if (clip === this.ownClip) return;
    this.stopClip();
    this.ownClip = clip;
  }

  get volume(): number {
    return this.ownVolume;
  }

  /** Also changes the volume of the clip that is playing. */
  set volume(volume: number) {
    this.ownVolume = Math.min(1, Math.max(0, volume || 0));
    this.#voice?.setVolume(this.ownVolume);
  }

  get playing(): boolean {
    return this.#voice !== null && !this.#isPaused;
  }

  /** Seconds from the clip's start. */
  get currentTime(): number {
    return this.#voice?.currentTime ?? this.#from;
  }

  set currentTime(seconds: number) {
    if (this.#voice) this.#voice.seek(seconds);
    else this.#from = seconds;
  }

  /** Begins the clip, or goes on after a pause. A clip that is playing just plays on. */
  play(): void {
    if (!this.ownClip || !this.isValid) return;
    if (this.#voice) {
      this.#voice.setLoop(this.loop);
      if (this.#isPaused) this.#voice.resume();
    } else {
      this.#voice = this.begin(this.ownClip);
      this.#from = 0;
    }
    this.#isPaused = false;
  }

  pause(): void {
    if (!this.playing) return;
    this.#isPaused = true;
    this.#voice?.pause();
  }

  /** Ends the clip and all effects. */
  stop(): void {
    this.stopClip();
    for (const effect of this.#effects) effect.stop(EFFECT_FADE);
    this.#effects.clear();
  }

  /** Plays an effect, unless as many effects are playing already as the device can play at once. */
  playOnce(clip: SoundAsset, volume = 1): void {
    if (!this.isValid || this.#effects.size >= audio.maxChannels) return;
    const rate = 1 + clip.stray * (2 * Math.random() - 1);
    const onEnd = () => this.#effects.delete(effect);
    const effect = clip.clip.play({ loop: false, volume, from: 0, rate, fade: 0, onEnd });
    this.#effects.add(effect);
  }

  override onEnded(): void {
    this.stop();
  }

  private begin(clip: SoundAsset): SoundVoice {
    const voice = clip.clip.play({
      loop: this.loop,
      volume: this.ownVolume,
      from: this.#from,
      rate: 1,
      fade: this.#from ? this.fade : 0,
      onEnd: () => {
        if (this.#voice === voice) this.#voice = null;
      },
    });
    return voice;
  }

  private stopClip(): void {
    this.#voice?.stop(this.fade);
    this.#voice = null;
    this.#isPaused = false;
    this.#from = 0;
  }
}

register('AudioSource', AudioSource);
