import { vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { guideData } from '../../src/data/guide';
import { game, type Point } from '../../src/engine';
import { device, tap } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { GameMainScene } from '../../src/scene/town/GameMainScene';
import { TOWN_PHASE } from '../../src/scene/town/phase';
import { amiss, pressStart, startPage } from '../net/wholeGame';
import { nextMove } from '../play/beginner';
import { CALM_AFTER } from '../play/faults';
import { MANNERS, type Manner } from '../play/manners';
import { MOODS, type Mood } from '../play/moods';
import { openLoggedOut, reloadLoggedOut, type Session } from '../play/openAs';
import { PageEnds } from '../play/PageEnds';
import { dice } from '../scenes/dice';
import { cached, mistakes } from './caches';
import { Ledger } from './Ledger';
import { findTargets, isGround, pointOf, type Target } from './reach';
import { trouble } from './trouble';
import { MISSING_BY_HIM, Wanderer } from './Wanderer';

/** The longest time that the simulation takes in one frame. */
const FRAME_MS = 100;
/** How many of the latest inputs are reported with a fault. */
const TRAIL = 30;
/** After about so many inputs the player goes back to the town. */
const OUTING = 40;
/** After about so many inputs in a battle, the player leaves it for the town. */
const BATTLE = 300;
/** The share of inputs on the screens before the game. */
const SHARE_AT_THE_DOOR = 0.02;
/** The share of inputs that a beginner makes as he likes while the guide speaks. */
const SHARE_IN_LESSONS = 0.6;
/** The share of a beginner's other taps that follows the guide. With the rest he looks for a way out of the lesson. */
const SHARE_LED = 0.7;
const SHARE_OF_TROUBLE = 1 / 50;
/** How likely the page ends where the player is for the first time. */
const ODDS_OF_END = 1 / 25;
/** Seconds after which the town and the chat have connected, and the town has sent what an earlier page has left. */
const SETTLING = 5;
/** A fact of `amiss` that holds only for players who have kept their first friends. */
const MAY_CHANGE = 'friends';

/** The most taps on the way to the town. A beginner has to fight his first battle before he gets there. */
const TAPS_TO_GET_HOME = 600;
/** Names of buttons that lead out of screens and battles, the best first. */
const WAYS_OUT = [/close|pause/i, /endBattle|leave|exit|quit/i, /sure|continue|next|skip|back/i, /cancel/i];
/** After so many taps on a way out, the next best is tried. */
const PATIENCE = 4;
/** Screens that are always open. None of their buttons leads out of another screen. */
const ALWAYS_THERE = ['SystemMessageForm', 'MainScene', 'TownForm', 'CurrencyView'];

/** What the client logs when its connection is lost, or when a screen is asked for twice. */
const HARMLESS = /正在加载中|断开\w+服务器|Failed to connect|Heartbeat timeout/;

export interface Fault {
  what: string;
  /** The inputs that led to the fault, the latest last. */
  trail: string[];
}

export interface RunLog {
  account: string;
  inputs: number;
  faults: Fault[];
  /** For each screen, the number of inputs after which it was open. */
  screens: Record<string, number>;
  calls: Record<string, number>;
  battles: number;
  /** In which order the server sends the changes that a call makes and its reply. */
  mood: Mood;
  /** How the server uses what the protocol leaves to it. */
  manner: Manner;
  /** What went wrong on the line, and how often. */
  troubles: Record<string, number>;
  /** Where the page has ended, the latest last. */
  ends: readonly string[];
}

/** Plays the whole game at random as one player, and collects everything that goes wrong. */
export class Journey {
  readonly log: RunLog;
  private readonly wanderer: Wanderer;
  private readonly ledger: Ledger;
  private readonly pageEnds = new PageEnds(ODDS_OF_END);
  private me!: Session;
  private restarts = 0;
  /** How many complaints of the page have been examined. */
  private heard = 0;
  private battle: BattleBaseScene | null = null;

  /** The same seed and account always play the same way. `report` is called before every step. */
  constructor(
    seed: number,
    account: string,
    private readonly report: (log: RunLog) => void,
  ) {
    const mood = MOODS[seed % MOODS.length]!;
    const manner = MANNERS[Math.floor(seed / MOODS.length) % MANNERS.length]!;
    const ends = this.pageEnds.places;
    this.log = { account, inputs: 0, faults: [], screens: {}, calls: {}, battles: 0, mood, manner, troubles: {}, ends };
    this.wanderer = new Wanderer(() => this.reportStep());
    this.ledger = new Ledger(this.log.calls, () => this.log.inputs);
    vi.spyOn(Math, 'random').mockImplementation(dice(seed + 1));
  }

  async run(inputs: number): Promise<RunLog> {
    const onRejection = (error: unknown) => this.blame(`nobody caught ${describe(error)}`);
    process.on('unhandledRejection', onRejection);
    try {
      await this.loadPage(() => openLoggedOut(this.log.account));
      while (this.log.inputs < inputs * SHARE_AT_THE_DOOR) await this.step();
      await this.enter();
      while (this.log.inputs < inputs) {
        await this.step();
        if (Math.random() < 1 / (this.battle?.isPlaying ? BATTLE : OUTING)) await this.goHome();
      }
      await this.compareWithServer();
    } catch (error) {
      this.blame(`the journey broke off: ${describe(error)}`);
    } finally {
      process.off('unhandledRejection', onRejection);
      this.ledger.close();
    }
    this.report(this.log);
    return this.log;
  }

  // ---------------------------------------------------------------- on the way

  private async step(): Promise<void> {
    const { wanderer, me, log } = this;
    if (Math.random() < SHARE_OF_TROUBLE) this.meetTrouble();
    log.inputs += 1;
    if (!this.isInLesson || Math.random() < SHARE_IN_LESSONS || !this.headHome(new Map()))
      this.ledger.follow(log.inputs, () => wanderer.act());
    await me.wait(this.pause());
    await this.look();
  }

  private meetTrouble(): void {
    const { calls, troubles } = this.log;
    const [what, detail] = trouble(this.me.line, Object.keys(calls));
    troubles[what] = (troubles[what] ?? 0) + 1;
    this.wanderer.note(`the line ${what} ${detail}`);
  }

  /** Mostly the player goes on at once. Now and then, and more often in a battle, he watches for some seconds. */
  private pause(): number {
    const roll = Math.random();
    if (this.battle?.isPlaying) return roll < 0.3 ? 5 : 0;
    if (roll < 0.02) return 12;
    return roll < 0.15 ? 1 : 0;
  }

  private async look(): Promise<void> {
    const { me, log } = this;
    for (const screen of me.screens()) log.screens[screen] = (log.screens[screen] ?? 0) + 1;
    for (const fault of me.faults(this.heard))
      if (!HARMLESS.test(fault) && !MISSING_BY_HIM.test(fault)) this.blame(fault);
    this.heard = me.complaints.length;
    const battle = game.root.findComponent(BattleBaseScene);
    if (battle && battle !== this.battle) log.battles += 1;
    this.battle = battle;
    this.pageEnds.look(me);
    if (this.pageEnds.stored || device().restarts > this.restarts) await this.enter();
    for (const fault of this.ledger.twice()) this.blame(fault);
  }

  /** Reports each fault once, with the inputs that led to it the first time. */
  private blame(what: string): void {
    const { faults } = this.log;
    if (!faults.some((fault) => fault.what === what)) faults.push(this.fault(what));
  }

  private fault(what: string): Fault {
    return { what, trail: this.wanderer.steps.slice(-TRAIL) };
  }

  /** Reports the game as stuck in this step, before it is taken: if that comes true, nothing more can be reported. */
  private reportStep(): void {
    const { log } = this;
    this.report({ ...log, faults: [...log.faults, this.fault('the game gets no further')] });
  }

  // ---------------------------------------------------------------- home

  private async loadPage(open: () => Promise<Session>): Promise<void> {
    this.wanderer.note('he loads the page');
    this.me = await startPage(open);
    Object.assign(this.me.line, { mood: this.log.mood, manner: this.log.manner });
    this.restarts = device().restarts;
    this.heard = 0;
    (device().clock as TestClock).frameMs = FRAME_MS;
  }

  /** Loads the page anew on the same device and enters the town, whatever state the old page was in. */
  private async enter(): Promise<void> {
    const { pageEnds } = this;
    const isInTown = () => game.root.findComponent(GameMainScene)?.intervalFrame === TOWN_PHASE.RUNNING;
    do {
      if (pageEnds.stored) this.wanderer.note(`the page ends at ${pageEnds.places.at(-1)}`);
      this.ledger.endPage();
      await this.loadPage(() => reloadLoggedOut(this.me, pageEnds.stored ?? local.jsonData));
      pageEnds.watch(this.me.line, (route) => this.ledger.hasJustCharged(route));
      await pressStart(this.me);
      await this.me.until(() => pageEnds.stored || isInTown());
      await this.me.wait(SETTLING);
    } while (pageEnds.stored);
    for (const fact of amiss(this.me).filter((one) => one !== MAY_CHANGE))
      this.blame(`after a new start, the client is wrong about: ${fact}`);
  }

  private get isHome(): boolean {
    const town = game.root.findComponent(GameMainScene);
    return town?.intervalFrame === TOWN_PHASE.RUNNING && this.me.screens().join() === 'TownForm';
  }

  /** Goes back to the town. With a working line, that must be possible from everywhere. */
  private async goHome(): Promise<void> {
    this.wanderer.note('the line is sound, and he goes home');
    await this.calmDown();
    const tried = new Map<string, number>();
    for (let taps = 0; !this.isHome; taps++) {
      if (taps > TAPS_TO_GET_HOME) {
        this.blame(`there is no way out of ${this.me.screens()}: ${this.me.texts().slice(-20).join(' | ')}`);
        return this.enter();
      }
      await this.me.wait(this.headHome(tried) ? 0.5 : 3);
      await this.look();
    }
    for (const fault of this.ledger.lostWins()) this.blame(fault);
  }

  private get isInLesson(): boolean {
    const isInBattle = this.battle?.isPlaying === true && guideData.isFirstBattleGuide;
    return isInBattle || this.me.screens().includes('BeginnerGuideForm');
  }

  /**
   * Taps once on the way to the town, if there is anything to tap. A beginner gets away from the guide only by
   * following it, after closing what lies in front of it.
   */
  private headHome(tried: Map<string, number>): boolean {
    const isLed = this.isInLesson && Math.random() < SHARE_LED;
    const led = isLed ? nextMove({ game, formMgr })?.at : undefined;
    const [way, at] = (!isLed && this.wayOut(tried)) || [];
    if (led) {
      this.wanderer.note('tap where the guide points');
      tap(led);
    }
    if (way) {
      tried.set(way.name, (tried.get(way.name) ?? 0) + 1);
      this.wanderer.use(way, at!);
    }
    return Boolean(led || way);
  }

  /** The target that looks most like a way out, or the next one if that didn't help. Of equal ones, the foremost. */
  private wayOut(tried: ReadonlyMap<string, number>): [Target, Point] | undefined {
    const rank = (way: Target) => {
      const place = isGround(way) ? 0 : WAYS_OUT.findIndex((words) => words.test(way.name.split(' ')[1]!));
      return (place < 0 ? WAYS_OUT.length : place) + (tried.get(way.name) ?? 0) / PATIENCE;
    };
    const ways = findTargets()
      .filter(({ screen }) => !ALWAYS_THERE.includes(screen))
      .reverse()
      .toSorted((a, b) => rank(a) - rank(b));
    for (const way of ways) {
      const point = pointOf(way);
      if (point) return [way, point];
    }
    return undefined;
  }

  /** Ends all faults of the line, and waits until the connections are back that the game can't do without. */
  private async calmDown(): Promise<void> {
    const { me } = this;
    me.line.calm();
    const isBack = () => logicClient.connected && roomClient.connected && !me.screens().includes('ReconnectForm');
    for (let seconds = 0; seconds < CALM_AFTER && !isBack(); seconds += 5) await me.wait(5);
    await this.look();
  }

  // ---------------------------------------------------------------- at the end

  /** Logs in again, which brings the server's data. The client must have known the same before. */
  private async compareWithServer(): Promise<void> {
    await this.goHome();
    const before = cached();
    await this.enter();
    // A page that ended now would tell nothing of what the client knows.
    this.me.line.endsAt = () => false;
    await this.me.wait(CALM_AFTER);
    for (const mistake of mistakes(before, cached())) this.blame(`the client knew ${mistake}`);
  }
}

const describe = (error: unknown) => (error instanceof Error ? (error.stack ?? error.message) : String(error));
