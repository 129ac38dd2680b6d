import { AudioSource, assets, audio, game, Node, platform, type SoundAsset } from '../engine';

/** From this many channels on, a device mixes effects so badly that it gets none. */
const TOO_MANY_CHANNELS = 100;

/** The music, and sound effects that start one a frame. */
export class AudioMgr {
  private static shared: AudioMgr | null = null;

  musicSource: AudioSource | null = null;
  soundSource: AudioSource | null = null;
  /** Music loaded so far, by path. */
  readonly distAudioClips = new Map<string, SoundAsset>();
  /** Effects waiting for their frame, the newest last. */
  arrPlayAudioPathList: string[] = [];
  /** Where the music was paused, in seconds. */
  currentTime = 0;
  musicVolume = 0.5;
  soundVolume = 0.5;
  enableMic = false;
  /** Of voices: 0 or 100. */
  audioVolume = 100;

  /** The music asked for last; one that arrives later than a newer wish or a stop stays silent. */
  private wantedMusic: string | null = null;

  static instance(): AudioMgr {
    AudioMgr.shared ??= new AudioMgr();
    return AudioMgr.shared;
  }

  /** Both sources outlive changes of scene. */
  init(): void {
    this.musicSource = makeSource('MusicNode');
    this.soundSource = makeSource('SoundNode');
  }

  async startMusic(path: string): Promise<void> {
    this.wantedMusic = path;
    const clip = this.distAudioClips.get(path) ?? (await loadSound(path));
    if (clip) this.distAudioClips.set(path, clip);
    if (this.wantedMusic !== path || !this.musicSource) return;
    // A missing one interrupts nothing, but the end of a pause must not bring back the music that was stopped for it.
    if (!clip && this.musicSource.playing) return;
    this.musicSource.clip = clip;
    this.musicSource.loop = true;
    this.musicSource.play();
    this.musicSource.volume = this.musicVolume;
  }

  pauseMusic(): void {
    if (!this.musicSource) return;
    this.currentTime = this.musicSource.currentTime;
    this.musicSource.pause();
  }

  /** Goes on where the music was paused, and takes up the volume. Music that plays already does not jump. */
  palyMusic(): void {
    if (!this.musicSource) return;
    if (this.currentTime !== 0) this.musicSource.currentTime = this.currentTime;
    this.currentTime = 0;
    this.musicSource.play();
    this.musicSource.volume = this.musicVolume;
  }

  stopMusic(): void {
    this.wantedMusic = null;
    this.musicSource?.stop();
  }

  /** Asked for again while it waits, an effect is played once. */
  playSound(path: string): void {
    if (audio.maxChannels >= TOO_MANY_CHANNELS || this.arrPlayAudioPathList.includes(path)) return;
    this.arrPlayAudioPathList.push(path);
  }

  /** Called every frame. */
  update(_dt?: number): void {
    const path = this.arrPlayAudioPathList.pop();
    if (path) this.startSound(path);
  }

  stopSound(): void {
    this.soundSource?.stop();
  }

  private async startSound(path: string): Promise<void> {
    const clip = await loadSound(path);
    if (!clip) return;
    const hostAudio = platform.native?.innerAudio;
    if (hostAudio) hostAudio.play(clip.path, this.soundVolume);
    else this.soundSource?.playOnce(clip, this.soundVolume);
  }
}

const loadSound = (path: string): Promise<SoundAsset | null> => assets.load(path, 'sound').catch(() => null);

function makeSource(name: string): AudioSource {
  const node = new Node(name);
  game.persist(node);
  return node.addComponent(AudioSource);
}
