import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { FormPath } from '../../../src/define/client';
import { game, type Point, view } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { Ledger } from '../../chance/Ledger';
import { nextMove, nextStep } from '../../play/beginner';
import type { Session } from '../../play/openAs';
import { PageEnds } from '../../play/PageEnds';
import { comeBack, inTown } from '../../town/fixture';

const [FIRST_MAP_ID, LAST_MAP_ID] = [10101, 10110];
/** Enough for several dozen battles, since a player who taps at random loses one now and then. */
const TURNS_FOR_A_STAGE = 1000;
const SHARE_BY_CHANCE = 0.25;
/** How likely his page ends where he is for the first time. */
const ODDS_OF_END = 1 / 15;

/** `tools/newcomers.ts` runs this with many newcomers, and reads how often each of them has fought each stage. */
const { NEWCOMERS = '1', NEWCOMER_REPORTS } = process.env;

const RENAME = 300;
const MICE = [305, 306, 307, 308, 309, 310, 311, 312];
const FEATURES = [414, 401, 417, 427, 424, 403, 402];
const LESSONS = [414, 1, 700, 701, 401, 2, 600, 601, 602, 603];
/**
 * Nobody misses an explanation of a mouse, or the lesson in the compose house, which two rows can begin. What only
 * announces a feature is lost if the page ends there.
 */
const NEVER_MISSED = [...MICE.map((row) => [row]), [401, 600]];
/**
 * Warnings about a screen that doesn't exist or is opened twice, which random taps may cause, and about the lost
 * connections of a page that has ended.
 */
const HARMLESS = /未加载|正在加载中|断开\w+服务器|Failed to connect/;

const nextMapId = ({ player }: Session) => FIRST_MAP_ID + player.maps.size;

/** On the chapter map without a guide. Random taps there lead to other chapters, from which he can't go back. */
const isFreeOnMap = (me: Session) =>
  me.screens().includes('ChapterForm') && !me.screens().includes('BeginnerGuideForm');

/** Where a player taps who follows the guide and wants to play the next stage. */
function onward(): Point | null | undefined {
  const step = nextStep({ game, formMgr, roleServerData });
  return step === 'led' ? nextMove({ game, formMgr })?.at : step;
}

/** A new player whose page ends now and then. He opens the game again on the same device, and goes on. */
class Newcomer {
  /** The rows of the guide that he has met. */
  readonly met = new Set<number | undefined>();
  /** How often he has tapped since his page was opened, or since he has passed a stage. */
  private turns = 0;
  private readonly pageEnds = new PageEnds(ODDS_OF_END);
  private readonly ledger = new Ledger({}, () => this.turns);
  /** What the pages that have ended can no longer tell. */
  private readonly earlier = { begun: [] as number[], faults: [] as string[] };

  constructor(public me: Session) {
    this.pageEnds.watch(me.line);
    onTestFinished(() => this.ledger.close());
  }

  /** Plays until `isDone`, or until he is stuck. */
  async play(isDone: () => boolean): Promise<void> {
    this.turns = 0;
    while (this.turns < TURNS_FOR_A_STAGE && !isDone()) await this.turn();
    this.earlier.faults.push(...this.ledger.lostWins());
  }

  private async turn(): Promise<void> {
    const { me, pageEnds } = this;
    this.turns += 1;
    const isByChance = Math.random() < SHARE_BY_CHANCE && !isFreeOnMap(me);
    const target = isByChance ? { x: Math.random() * view.width, y: Math.random() * view.height } : onward();
    if (target) tap(target);
    await me.wait();
    this.met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
    pageEnds.look(me);
    if (pageEnds.stored) await this.comeBack(pageEnds.stored);
  }

  private async comeBack(stored: Record<string, unknown>): Promise<void> {
    Object.assign(this.earlier, { begun: this.begun, faults: this.faults });
    this.ledger.endPage();
    this.turns = 0;
    ({ me: this.me } = await comeBack(this.me, 'fresh', stored));
    this.pageEnds.watch(this.me.line);
  }

  get begun(): number[] {
    const latest = this.me.line.calls('logic/battle/GetBattlePlayerData').map(({ mapId }) => mapId);
    return [...this.earlier.begun, ...latest];
  }

  get faults(): string[] {
    return [...this.earlier.faults, ...this.me.faults().filter((fault) => !HARMLESS.test(fault))];
  }

  /** How far he is, what went wrong, what he sees, and where his pages have ended. */
  get report() {
    const { me, begun, faults, pageEnds } = this;
    const missed = NEVER_MISSED.filter((rows) => !rows.some((row) => this.met.has(row)));
    const seen = { screens: me.screens(), texts: me.texts() };
    return { begun, passed: me.player.maps.size, missed, faults, ...seen, ends: pageEnds.places };
  }
}

test.each(NEWCOMERS.split(' '))('newcomer %s passes the first chapter, though he taps by chance', async (name) => {
  const newcomer = new Newcomer((await inTown('fresh')).me);
  for (let mapId = FIRST_MAP_ID; mapId <= LAST_MAP_ID; mapId++) {
    const isDone = () =>
      nextMapId(newcomer.me) > mapId && (mapId < LAST_MAP_ID || newcomer.me.screens().includes('TownForm'));
    await newcomer.play(isDone);
    const { report } = newcomer;
    if (NEWCOMER_REPORTS) writeFileSync(join(NEWCOMER_REPORTS, name), JSON.stringify(report));
    expect(isDone(), `Stuck at ${mapId}: ${JSON.stringify(report)}`).toBe(true);
  }
  expect(newcomer.report).toMatchObject({ missed: [], faults: [] });
});

test('a new player whom nothing interrupts hears of all features, and goes through the lessons of tasks and compose house', async () => {
  const { me } = await inTown('fresh');
  const met = new Set<number | undefined>();
  const isDone = () => nextMapId(me) > LAST_MAP_ID && me.screens().includes('TownForm');
  for (let turn = 0; turn < 3 * TURNS_FOR_A_STAGE && !isDone(); turn++) {
    met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
    const target = onward();
    if (target) tap(target);
    await me.wait();
  }
  expect([...met].filter((id) => id && LESSONS.includes(id))).toEqual(LESSONS);
  expect([...met]).toEqual(expect.arrayContaining([RENAME, ...FEATURES]));
  expect({ isDone: isDone(), levelUps: me.line.calls('logic/card/CardLevelUp').length, faults: me.faults() }).toEqual({
    isDone: true,
    levelUps: 1,
    faults: [],
  });
});
