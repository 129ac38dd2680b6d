import { vi } from 'vitest';
import type { MapInfo } from '../../src/config/records/chapter';
import { HOUR, TimeUtil } from '../../src/core/timeUtil';
import { BEGINNER_GUIDE_PROGRESS } from '../../src/data/guide/enums';
import { sum } from '../../src/data/lists';
import { roleValue } from '../../src/data/roleServerData';
import { BATTLE_STATE, ROLE_BASE_ID } from '../../src/define';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { logicClient } from '../../src/net/LogicClient';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { Habit } from '../../tools/battles/average';
import { loadDemoBattles } from '../../tools/battles/demoTables';
import { isWon } from '../../tools/battles/stage';
import { openAt, reload, type Session } from '../play/openAs';
import { dice } from '../scenes/dice';
import { act } from './act';
import { breachedIn, type Entry, enter, fight, fireLeft, handFor, report, secondsOf, ungrown } from './battles';
import { grow } from './growth';
import { takePrizes } from './prizes';
import { coins, nextStarPrice } from './stars';

const ACCOUNT = 'average';
/** When the player sits down every day, in seconds after midnight. */
const EVENING = 18 * HOUR;
/**
 * The first evening begins a little earlier than the others. Otherwise offers that last some days would end at the very
 * moment when the player comes to take them.
 */
const FIRST_EVENING = '2026-03-02T17:50:00+08:00';
/** How many seconds the player plays in an evening. */
const SITTING = HOUR;
/** Seconds between two battles, for prizes and cards. */
const BREAK = 30;
/** At this try the stage counts as won in any case, as if a friend had helped. */
const MOST_TRIES = 6;
/**
 * Before the next try the player repeats easy stages. For each loss so far he plays at most `MOST_REPLAYS`, and stops
 * as soon as his cards have `WANTED_STARS` more.
 */
const MOST_REPLAYS = 24;
const WANTED_STARS = 3;

/** How a stage went. Facts about the battle are those of the last try. */
export interface Stage {
  mapId: number;
  tries: number;
  isWon: boolean;
  seconds: number;
  fireLeft: number;
  cardsLost: number;
  /** The nearest column to the player that a mouse has come to. He stands in column 0. */
  reached: number;
  /** Stars of the cards that the player takes along, on average and before the first try. */
  stars: number;
  coins: number;
  /** How the stage would have gone otherwise. Missing unless the campaign `compares`. */
  compared?: Comparison;
}

interface Comparison {
  /** Whether the cards that stand on the field from the beginning would have won alone. */
  isWonAlone: boolean;
  /** Whether the player would have won with cards that had never been improved. */
  isWonUngrown: boolean;
}

export interface RunLog {
  stages: Stage[];
  coinsEarned: number;
  coinsLeft: number;
  /** The price of one more star, on average over the cards that the player takes along. */
  nextStar: number;
  days: number;
  /** What the client has complained of, and why the campaign broke off, if it did. */
  faults: string[];
}

const clock = () => device().clock as TestClock;
const now = () => clock().date() / 1000;
function setTime(seconds: number): void {
  clock().setDate(1000 * seconds);
  // The server's clock follows only with the next frame, and the player may log in before.
  vi.setSystemTime(clock().date());
}

/** A new player on his way through the stages, who has only what he earns. The same seed always goes the same way. */
export class Campaign {
  readonly log: RunLog = { stages: [], coinsEarned: 0, coinsLeft: 0, nextStar: 0, days: 1, faults: [] };
  private me!: Session;
  private bedtime = 0;
  private battles = 0;
  private readonly won: MapInfo[] = [];

  /**
   * @param report is called after every stage
   * @param compares fights each stage twice more, for `Stage.compared`. That changes nothing for the player.
   */
  constructor(
    private readonly habit: Habit,
    private readonly seed: number,
    private readonly report: (log: RunLog) => void,
    private readonly compares: boolean,
  ) {}

  /** @param mapsOf is called when the tables are loaded */
  async run(mapsOf: () => readonly MapInfo[]): Promise<RunLog> {
    const { log } = this;
    this.me = await openAt(FIRST_EVENING, ACCOUNT);
    vi.spyOn(Math, 'random').mockImplementation(dice(this.seed + 1));
    try {
      await this.begin();
      for (const map of mapsOf()) {
        log.stages.push(await this.pass(map));
        this.report(log);
      }
    } catch (error) {
      log.faults.push(String(error));
    }
    log.faults.push(...this.me.faults());
    this.report(log);
    return log;
  }

  /** Starts where the guide's tour through the town has ended, with the first cards that it gives. */
  private async begin(): Promise<void> {
    loadDemoBattles();
    this.bedtime = now() + SITTING;
    await act(this.me, 'the first cards', logicClient.ApiGetBeginnerGuideAward(1));
    await this.me.finish(logicClient.ApiUpdateBeginnerGuideProgress(BEGINNER_GUIDE_PROGRESS.END_GUIDE));
    await takePrizes(this.me);
    this.log.coinsLeft = coins();
  }

  private async pass(map: MapInfo): Promise<Stage> {
    const before = this.before(await this.enter(map));
    const breached: number[] = [];
    for (let tries = 1; ; tries++) {
      const entry = await this.enter(map);
      const { battle, reached } = fight(entry, this.nextSeed(), this.habit, { breached, raises: tries > 1 });
      const stage = { ...before, tries, reached, ...outcomeOf(battle) };
      // From here on the battle counts as won, as if a friend had helped.
      if (tries === MOST_TRIES) battle.battleState = BATTLE_STATE.SUCCESS;
      await this.end(battle, map, map);
      if (isWon(battle)) {
        this.won.push(map);
        return stage;
      }
      breached.push(...breachedIn(battle));
      await this.growOn(map, tries);
    }
  }

  /**
   * After a loss the player repeats an easy stage, the first of the chapter with as many lanes. That fills his field,
   * raises the cards on it to the stars of those in his hand, and pays for new stars. The more often he has lost, the
   * more he prepares.
   */
  private async growOn(map: MapInfo, losses: number): Promise<void> {
    const own = this.won.filter(({ chapterId }) => chapterId === map.chapterId);
    const easy = own.find(({ mapRowCount }) => mapRowCount === map.mapRowCount) ?? own[0] ?? this.won.at(-1);
    const stars = () => sum(handFor(map).map(({ level }) => level));
    const wanted = stars() + WANTED_STARS * losses;
    for (let replays = 0; easy && replays < MOST_REPLAYS * losses && stars() < wanted; replays++) {
      const { battle } = fight(await this.enter(easy), this.nextSeed(), this.habit, { raises: true });
      await this.end(battle, easy, map);
    }
  }

  /** Reports the battle, lets its time and a break pass, and prepares for the next map. */
  private async end(battle: BattleLogicControl, map: MapInfo, next: MapInfo): Promise<void> {
    await report(this.me, map, battle);
    setTime(now() + secondsOf(battle) + BREAK);
    await this.prepare(next);
  }

  private async enter(map: MapInfo): Promise<Entry> {
    while (roleValue(ROLE_BASE_ID.PASS_VITALITY) < map.costVitality || now() > this.bedtime) await this.sleep();
    return enter(this.me, map);
  }

  private before(entry: Entry) {
    const hand = handFor(entry.map);
    return {
      mapId: entry.map.mapId,
      stars: sum(hand.map(({ level }) => level)) / hand.length,
      coins: coins(),
      ...(this.compares && { compared: this.compare(entry) }),
    };
  }

  private compare(entry: Entry): Comparison {
    return {
      isWonAlone: isWon(fight(entry, this.seed, null).battle),
      isWonUngrown: isWon(fight(ungrown(entry), this.seed, this.habit).battle),
    };
  }

  /** Takes all prizes, and spends the coins on the cards that suit this map. */
  private async prepare(map: MapInfo): Promise<void> {
    const { log } = this;
    await takePrizes(this.me);
    log.coinsEarned += coins() - log.coinsLeft;
    await grow(this.me, map);
    log.coinsLeft = coins();
    log.nextStar = nextStarPrice(this.me, handFor(map));
  }

  /** Lets the time pass until the next evening. */
  private async sleep(): Promise<void> {
    this.log.days += 1;
    this.log.faults.push(...this.me.faults());
    setTime(TimeUtil.systemZeroTime(1, now()) + EVENING);
    this.bedtime = now() + SITTING;
    this.me = await reload(this.me, ACCOUNT);
    await takePrizes(this.me);
  }

  private nextSeed = () => 1000 * this.seed + this.battles++;
}

const outcomeOf = (battle: BattleLogicControl) => ({
  isWon: isWon(battle),
  seconds: secondsOf(battle),
  fireLeft: fireLeft(battle),
  cardsLost: battle.battleGameOverData.arrDieCardInfoList.length,
});
