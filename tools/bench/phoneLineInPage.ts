/** Runs in the page before its own scripts. The function is sent there alone, so it uses nothing outside of itself. */
import type { BattleWaveScene } from '../../src/scene/battle/scenes/BattleWaveScene';

/** What has happened since the page was opened, until something is seen for the first time. Times are in seconds. */
export interface Moment {
  time: number;
  /** How long the loading screen with its bar has been shown, and how long the turning ring alone. */
  bar: number;
  ring: number;
  files: number;
  bytes: number;
}
type Sight = 'login' | 'town' | 'battle' | 'fight';

declare global {
  var moments: Partial<Record<Sight, Moment>>;
}

/** Looks at each frame for what the player waits for, and for how far he has come. */
export function noteMoments(): void {
  globalThis.moments = {};
  performance.setResourceTimingBufferSize(5000);
  const waited = { bar: 0, ring: 0 };
  let sign: keyof typeof waited | undefined;
  let lastFrame = 0;

  const shows = (path: string) => dev.formMgr.checkFormIsShowing(path);
  const isFighting = () =>
    dev.find('Canvas/BattleSceneNode')?.components.some((scene) => (scene as BattleWaveScene).isPlaying);
  const sights: [Sight, () => boolean | undefined][] = [
    ['login', () => shows('prefabs/form/login/LoginForm')],
    ['town', () => shows('prefabs/form/town/TownForm')],
    ['battle', () => shows('prefabs/form/battle/BattleForm')],
    ['fight', isFighting],
  ];
  const momentAt = (time: number): Moment => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const bytes = files.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
    return { time, ...waited, files: files.length, bytes };
  };
  const look = () => {
    requestAnimationFrame(look);
    if (!globalThis.dev) return;
    const now = performance.now() / 1000;
    if (sign) waited[sign] += now - lastFrame;
    lastFrame = now;
    const { loadingScene, loadingForm } = dev.formMgr;
    sign = loadingScene?.node.active ? 'bar' : loadingForm?.node.active ? 'ring' : undefined;
    if (sign !== 'bar') for (const [sight, isSeen] of sights) if (isSeen()) moments[sight] ??= momentAt(now);
  };
  look();
}
