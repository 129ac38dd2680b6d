import { RANDOM_TABLE } from './randomTable';

/** In a demonstration (MINI_BATTLE_MODE), every chance is 50 per cent. */
export enum RANDOM_MODE {
  BATTLE_MODE = 0,
  MINI_BATTLE_MODE = 1,
}

const COUNTER_MAX = 100;

/**
 * The dice of a battle. Clients that fight the same battle begin with the same seed and roll in the same order. So
 * every roll counts, also one whose result is not used. A tag names the caller: it helps to find where two battles
 * diverged.
 */
export class BattleRandom {
  battleIndex = 0;
  /** For rolls on which the clients need not agree. */
  commonIndex = 0;
  activityDropIndex = 0;
  battleDropIndex = 0;
  randomRowIndex = 0;
  randomCostFireIndex = 0;
  randomMusicIndex = 0;
  randomMode = RANDOM_MODE.BATTLE_MODE;
  /** The battle's tick, for diagnostics. */
  battleGameFrames = 0;

  setRandomSeed(seed: number): void {
    this.battleIndex = seed % RANDOM_TABLE.length;
    this.activityDropIndex = this.battleIndex;
    this.battleDropIndex = this.battleIndex;
    this.randomRowIndex = seed || 1;
  }

  /** Lets only the dice of `battleRandom` begin anew. */
  rewind(): void {
    this.battleIndex = 0;
  }

  setRandomMode(mode: RANDOM_MODE): void {
    this.randomMode = mode;
  }

  battleRandom(_tag?: string): number {
    this.battleIndex = nextIndex(this.battleIndex);
    return this.currentRandom(this.battleIndex);
  }

  commonRandom(): number {
    this.commonIndex = nextIndex(this.commonIndex);
    return this.currentRandom(this.commonIndex);
  }

  /** Spare. */
  activityDropRandom(): number {
    this.activityDropIndex = nextIndex(this.activityDropIndex);
    return this.currentRandom(this.activityDropIndex);
  }

  /** Spare. */
  battleDropRandom(): number {
    this.battleDropIndex = nextIndex(this.battleDropIndex);
    return this.currentRandom(this.battleDropIndex);
  }

  /** The next number from 1 to 100; after 100 comes 1. */
  randomRow(_tag?: string): number {
    this.randomRowIndex = nextCount(this.randomRowIndex);
    return this.randomRowIndex;
  }

  /**
   * The next number from 1 to 100; after 100 comes 1. In a match, the numbers differ between clients, since each client
   * only counts the payments of its own player.
   */
  randomCostFire(_tag?: string): number {
    this.randomCostFireIndex = nextCount(this.randomCostFireIndex);
    return this.randomCostFireIndex;
  }

  randomPlayMusic(_tag?: string): number {
    this.randomMusicIndex = nextCount(this.randomMusicIndex);
    return this.randomMusicIndex;
  }

  /** Rolls for a chance in per cent. */
  isBattleMode(percent: number, tag?: string): boolean {
    const roll = this.battleRandom(tag);
    return this.randomMode === RANDOM_MODE.BATTLE_MODE ? roll % 100 < percent : roll % 2 === 0;
  }

  currentRandom(index: number): number {
    return RANDOM_TABLE[index]!;
  }
}

const nextIndex = (index: number) => (index + 1) % RANDOM_TABLE.length;
const nextCount = (count: number) => (count >= COUNTER_MAX ? 1 : count + 1);

/** The dice of the battles that are played; a demonstration beside them has its own. */
export const battleRandom = new BattleRandom();
