import { AudioSource, assets, audio, game, Node, platform, type SoundAsset, timers } from '../engine';

/** From this many channels on, a device mixes effects so badly that it gets none. */
const TOO_MANY_CHANNELS = 100;
/** Seconds in which one tune gives way to the next. */
const MUSIC_FADE = 0.6;
/** Shots that come in every frame would buzz. */
const REST_MS = 80;
/** More than this can't be told apart, and would go on after what it belongs to. */
const MOST_WAITING = 6;
/** What waited so long, or was so long on its way, belongs to nothing on the screen any more. */
const LATE_SECONDS = 1;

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
  /** What arrives during a pause waits for its end. */
  private isPaused = false;
  /** Where each tune goes on, in seconds, after others were played. */
  private readonly places = new Map<SoundAsset, number>();
  /** Effects that have just begun. */
  private readonly resting = new Set<string>();

  static instance(): AudioMgr {
    AudioMgr.shared ??= new AudioMgr();
    return AudioMgr.shared;
  }

  /** Both sources outlive changes of scene. */
  init(): void {
    this.musicSource = makeSource('MusicNode');
    this.musicSource.fade = MUSIC_FADE;
    this.soundSource = makeSource('SoundNode');
  }

  async startMusic(path: string): Promise<void> {
    this.wantedMusic = path;
    this.isPaused = false;
    const clip = this.distAudioClips.get(path) ?? (await loadSound(path));
    if (clip) this.distAudioClips.set(path, clip);
    if (this.wantedMusic !== path || !this.musicSource) return;
    // A missing one interrupts nothing, but the end of a pause must not bring back the music that was stopped for it.
    if (!clip && this.musicSource.playing) return;
    this.changeTo(clip);
    this.musicSource.loop = true;
    this.musicSource.volume = this.musicVolume;
    if (!this.isPaused) this.musicSource.play();
  }

  pauseMusic(): void {
    if (!this.musicSource) return;
    this.isPaused = true;
    this.currentTime = this.musicSource.currentTime;
    this.musicSource.pause();
  }

  /** Goes on where the music was paused, and takes up the volume. Music that plays already does not jump. */
  palyMusic(): void {
    if (!this.musicSource) return;
    this.isPaused = false;
    if (this.currentTime !== 0) this.musicSource.currentTime = this.currentTime;
    this.currentTime = 0;
    this.musicSource.play();
    this.musicSource.volume = this.musicVolume;
  }

  /** Nothing brings it back but a new `startMusic`. */
  stopMusic(): void {
    this.wantedMusic = null;
    this.changeTo(null);
  }

  /** Asked for again while it waits or has just begun, an effect is played once. */
  playSound(path: string): void {
    const { arrPlayAudioPathList: waiting } = this;
    if (audio.maxChannels >= TOO_MANY_CHANNELS || waiting.includes(path) || this.resting.has(path)) return;
    waiting.push(path);
    if (waiting.length > MOST_WAITING) waiting.shift();
  }

  /** Called every frame. */
  update(_dt?: number): void {
    // The page was hidden: what servers told meanwhile would all be heard at once.
    if (game.realDelta > LATE_SECONDS) this.arrPlayAudioPathList.length = 0;
    const path = this.arrPlayAudioPathList.pop();
    if (!path) return;
    this.resting.add(path);
    timers.after(REST_MS, () => this.resting.delete(path));
    void this.startSound(path);
  }

  stopSound(): void {
    this.soundSource?.stop();
  }

  private changeTo(clip: SoundAsset | null): void {
    const { musicSource, places } = this;
    if (!musicSource) return;
    this.currentTime = 0;
    if (musicSource.clip && musicSource.currentTime) places.set(musicSource.clip, musicSource.currentTime);
    if (musicSource.clip === clip) return;
    musicSource.clip = clip;
    musicSource.currentTime = (clip && places.get(clip)) ?? 0;
  }

  private async startSound(path: string): Promise<void> {
    let isLate = false;
    const forget = timers.after(LATE_SECONDS * 1000, () => {
      isLate = true;
    });
    const clip = await loadSound(path);
    forget();
    if (!clip || isLate) return;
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
