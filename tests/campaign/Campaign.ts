import { vi } from 'vitest';
import type { MapInfo } from '../../src/config/records/chapter';
import { HOUR, TimeUtil } from '../../src/core/timeUtil';
import { roleValue } from '../../src/data/roleServerData';
import { BATTLE_STATE, ROLE_BASE_ID } from '../../src/define';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { logicClient } from '../../src/net/LogicClient';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { Habit } from '../../tools/battles/average';
import { loadDemoBattles } from '../../tools/battles/demoTables';
import { openAs, reload, type Session } from '../play/openAs';
import { dice } from '../scenes/dice';
import { act } from './act';
import { type Entry, enter, fight, fireLeft, handFor, isWon, report, secondsOf, ungrown } from './battles';
import { grow } from './growth';
import { takePrizes } from './prizes';

const ACCOUNT = 'average';
const GUIDE_ENDED = 10;
/** When he has come home from work. */
const EVENING = 18 * HOUR;
/** After so many losses a friend helps him over the stage. */
const MOST_TRIES = 6;

/** How a stage went. What is told of its battle is told of the last try. */
export interface Stage {
  mapId: number;
  tries: number;
  isWon: boolean;
  seconds: number;
  fireLeft: number;
  cardsLost: number;
  /** Before the first try, the mean over his hand. */
  stars: number;
  coins: number;
  /** Whether the field that he came with would have won without a player. */
  isWonAlone: boolean;
  /** Whether he would have won with cards that were never bettered. */
  isWonUngrown: boolean;
}

export interface Course {
  habit: Habit;
  seed: number;
  stages: Stage[];
  coinsEarned: number;
  coinsLeft: number;
  days: number;
}

const coins = () => roleValue(ROLE_BASE_ID.COIN);
const vitality = () => roleValue(ROLE_BASE_ID.PASS_VITALITY);
const clock = () => device().clock as TestClock;

/** A new player on his way through the stages, who has only what he earns. The same seed always goes the same way. */
export class Campaign {
  private me!: Session;
  private coinsSpent = 0;
  private days = 1;
  private battles = 0;

  constructor(
    private readonly habit: Habit,
    private readonly seed: number,
  ) {}

  /** @param mapsOf asked once the tables are there */
  async run(mapsOf: () => readonly MapInfo[]): Promise<Course> {
    vi.spyOn(Math, 'random').mockImplementation(dice(this.seed + 1));
    await this.begin();
    const coinsAtFirst = coins();
    const stages: Stage[] = [];
    for (const map of mapsOf()) stages.push(await this.pass(map));
    const { habit, seed, days, coinsSpent } = this;
    return { habit, seed, stages, days, coinsLeft: coins(), coinsEarned: coins() + coinsSpent - coinsAtFirst };
  }

  /** The guide has led him through the town, and given him his first cards. */
  private async begin(): Promise<void> {
    this.me = await openAs(ACCOUNT);
    loadDemoBattles();
    await act(this.me, 'the first cards', logicClient.ApiGetBeginnerGuideAward(1));
    await this.me.finish(logicClient.ApiUpdateBeginnerGuideProgress(GUIDE_ENDED));
    await takePrizes(this.me);
  }

  private async pass(map: MapInfo): Promise<Stage> {
    const before = this.compare(await this.enter(map));
    for (let tries = 1; ; tries++) {
      const battle = fight(await this.enter(map), this.nextSeed(), this.habit);
      const stage = { ...before, tries, ...outcomeOf(battle) };
      if (tries === MOST_TRIES) battle.battleState = BATTLE_STATE.SUCCESS;
      await this.comeHome(map, battle);
      if (isWon(battle)) return stage;
    }
  }

  private async enter(map: MapInfo): Promise<Entry> {
    while (vitality() < map.costVitality) await this.sleep();
    return enter(this.me, map);
  }

  private compare(entry: Entry) {
    const hand = handFor(entry.map);
    return {
      mapId: entry.map.mapId,
      stars: hand.reduce((sum, { level }) => sum + level, 0) / hand.length,
      coins: coins(),
      isWonAlone: isWon(fight(entry, this.seed, null)),
      isWonUngrown: isWon(fight(ungrown(entry), this.nextSeed(), this.habit)),
    };
  }

  /** Whoever has lost comes back stronger, if he can. */
  private async comeHome(map: MapInfo, battle: BattleLogicControl): Promise<void> {
    await report(this.me, map, battle);
    clock().setDate(clock().date() + 1000 * secondsOf(battle));
    await takePrizes(this.me);
    const before = coins();
    await grow(this.me, map);
    this.coinsSpent += before - coins();
  }

  /** Until the next evening. */
  private async sleep(): Promise<void> {
    this.days += 1;
    clock().setDate(1000 * (TimeUtil.systemZeroTime(1, clock().date() / 1000) + EVENING));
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
