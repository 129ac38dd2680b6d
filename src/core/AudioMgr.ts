import { AudioSource, assets, audio, game, Node, platform, type SoundAsset, timers } from '../engine';
import { untilLoaded } from './loader';

/** Devices with this many channels or more mix sound effects badly, so they play none. */
const TOO_MANY_CHANNELS = 100;
/** Seconds that it takes to fade from one piece of music to the next. */
const MUSIC_FADE = 0.6;
/** An effect is not played again for this long: shots in every frame would sound like a buzz. */
const REST_MS = 80;
/** When more effects wait, the oldest are dropped. The player could not tell them apart, and would hear them late. */
const MOST_WAITING = 6;
/** An effect that would come later than this is not played: what it belongs to has left the screen. */
const LATE_SECONDS = 1;

/** Plays the music, and sound effects, of which at most one starts in each frame. */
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
  /** The volume of other players' voices: 0 or 100. */
  audioVolume = 100;

  /** The path of the music that was asked for last. Music that has loaded too late for it is not played. */
  private wantedMusic: string | null = null;
  /** Whether the music is paused: then music that has just loaded does not start before the pause ends. */
  private isPaused = false;
  /** The second at which each piece of music goes on, after other music was played. */
  private readonly places = new Map<SoundAsset, number>();
  /** Effects that began less than `REST_MS` ago. */
  private readonly resting = new Set<string>();

  static instance(): AudioMgr {
    AudioMgr.shared ??= new AudioMgr();
    return AudioMgr.shared;
  }

  /** The sources of music and of effects outlive changes of scene. */
  init(): void {
    this.musicSource = makeSource('MusicNode');
    this.musicSource.fade = MUSIC_FADE;
    this.soundSource = makeSource('SoundNode');
  }

  async startMusic(path: string): Promise<void> {
    this.wantedMusic = path;
    this.isPaused = false;
    const isWanted = () => this.wantedMusic === path;
    const clip = this.distAudioClips.get(path) ?? (await untilLoaded(() => assets.load(path, 'sound'), isWanted));
    if (clip) this.distAudioClips.set(path, clip);
    if (!isWanted() || !this.musicSource) return;
    // If the new music cannot be loaded, the old one plays on. Paused music must not come back after the pause.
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

  /** Goes on where the music was paused, with the current volume. Music that plays already does not jump. */
  palyMusic(): void {
    if (!this.musicSource) return;
    this.isPaused = false;
    if (this.currentTime !== 0) this.musicSource.currentTime = this.currentTime;
    this.currentTime = 0;
    this.musicSource.play();
    this.musicSource.volume = this.musicVolume;
  }

  /** Ends the music; only `startMusic` brings it back. */
  stopMusic(): void {
    this.wantedMusic = null;
    this.changeTo(null);
  }

  /** Plays an effect, unless the same one already waits or has just begun. */
  playSound(path: string): void {
    const { arrPlayAudioPathList: waiting } = this;
    if (audio.maxChannels >= TOO_MANY_CHANNELS || waiting.includes(path) || this.resting.has(path)) return;
    waiting.push(path);
    if (waiting.length > MOST_WAITING) waiting.shift();
  }

  /** Called every frame. */
  update(_dt?: number): void {
    // A frame this long means that the page was hidden. The effects of that time would all be heard at once.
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
