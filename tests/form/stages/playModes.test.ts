/** Each mode from the town to its result and back. `tests/battle/everyMap.test.ts` shows that its maps can be won. */
import { expect, test } from 'vitest';
import { GOLEMS } from '../../../content/tables/golems';
import { TOWN_HOUSES } from '../../../content/tables/town';
import type { Player } from '../../../sandbox/Player';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { guideData } from '../../../src/data/guide';
import { roleValue } from '../../../src/data/roleServerData';
import { MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { FormPath } from '../../../src/define/client';
import { DOORS, TAPS } from '../../../src/scene/town/buildings';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { fillTeam } from '../goddess/fixture';
import { beginBattle, endBattle, leaveResult, tapInTown } from './journey';

/**
 * One row of the MODES table. The shared test calls `enter`, plays the battle to a win, and then
 * holds the outcome against the other three members.
 */
interface Mode {
  /** What the player does in the town, up to the tap that begins the battle. */
  enter(me: Session): Promise<unknown>;
  /** The screen that is open after the battle; null for the town alone. */
  backTo: string | null;
  /** A number that the stand-in keeps, and that a win changes by `by`. */
  counts(player: Player): number;
  by: number;
}

/** One win gives less experience than this, even to a player with a high level. */
const MOST_EXP = 1000;

/**
 * Filtered out before the open screens are compared, so that `backTo: null` can mean an empty
 * list.
 */
const ALWAYS_THERE = ['TownForm', 'CurrencyView'];

const counter = (id: ROLE_BASE_ID) => (player: Player) => player.value(id);
const visit = (me: Session, house: string) => me.finish(TAPS[house]!(house));

/**
 * The keys must be names of MAP_TYPE, because the test compares them with the type of the map that
 * really starts. Adding a row is enough to have a mode tested.
 */
const MODES: Partial<Record<keyof typeof MAP_TYPE, Mode>> = {
  GODDESS_COPY: {
    // The team has to be filled before the battle is asked for. A win here adds 1 << 3 = 8 to the
    // stored number and not 1.
    async enter(me) {
      await tapInTown(me, 'goddessNode');
      await fillTeam(me);
      await me.tap('开始战斗');
    },
    backTo: null,
    counts: counter(ROLE_BASE_ID.GODDESS_PROGRESS_DATA),
    by: 1 << 3,
  },
  BASE: {
    async enter(me) {
      await me.finish(formMgr.openFormPath(FormPath.CHAPTER_FORM));
      await me.finish(formMgr.openFormPath(FormPath.MAP_START_FORM, analysesChapterConfig.getMapInfoById(10502)!));
      await me.tap('开始游戏');
    },
    backTo: 'ChapterForm',
    counts: counter(ROLE_BASE_ID.COPY_CHAPTER_INDEX),
    by: 1,
  },
  ELITE: {
    enter: (me) => tapInTown(me, 'eliteNode').then(() => me.tap('开始游戏')),
    backTo: 'EliteForm',
    counts: counter(ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT),
    by: 1,
  },
  DEMONIC: {
    // The handler of a house is looked up by its asset name and also receives that name.
    enter: (me) => visit(me, TOWN_HOUSES.golem.assetName).then(() => me.tap('开始游戏')),
    backTo: null,
    // Counts tickets, not wins: a won battle leaves one fewer, hence the -1 below.
    counts: (player) => player.propCount(Number(GOLEMS[0]!.ticket)),
    by: -1,
  },
  CHALLENGE: {
    async enter(me) {
      await tapInTown(me, 'challengeNode');
      // No stage begins with an empty hand, so the first card of the bag is laid before the start.
      await me.tap(me.findAll('CardGrid', me.find('cardBagListNode'))[0]!);
      await me.tap('开始挑战');
    },
    backTo: 'ChallengeForm',
    counts: counter(ROLE_BASE_ID.CHALLENGE_INDEX),
    by: 1,
  },
  HERO_COPY: {
    async enter(me) {
      await tapInTown(me, 'trailPassNode');
      await me.tap('开始挑战');
    },
    backTo: null,
    // The size grows only if the won map has no entry yet, so this row needs a player who has not
    // passed it before.
    counts: (player) => player.maps.size,
    by: 1,
  },
  SEA_GOD: {
    async enter(me) {
      await tapInTown(me, 'seaGodNode');
      await me.tap('开始挑战');
    },
    backTo: 'SeaGodForm',
    counts: counter(ROLE_BASE_ID.SEA_GOD_PASS_COUNT),
    by: 1,
  },
  MAGIC_TOWER: {
    async enter(me) {
      await me.finish(guideData.checkOpenForm(...DOORS[TOWN_HOUSES.tower.assetName]!));
      await me.tap('开始挑战');
    },
    backTo: 'MagicTowerForm',
    counts: counter(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX),
    by: 1,
  },
  FUSION: {
    async enter(me) {
      await tapInTown(me, 'activityPassNode');
      await me.tap('开始游戏');
    },
    backTo: 'FusionForm',
    counts: counter(ROLE_BASE_ID.FUSION_PASS_INDEX),
    by: 1,
  },
  VOLCANO: {
    async enter(me) {
      await visit(me, TOWN_HOUSES.volcano.assetName);
      await me.tap('开始挑战');
    },
    backTo: 'VolcanoForm',
    counts: counter(ROLE_BASE_ID.VOLCANO_INDEX),
    by: 1,
  },
  SNOW: {
    // The snow castle shares its form with the volcano but counts under its own id, so `backTo` is
    // the same there and `counts` is not.
    async enter(me) {
      await visit(me, TOWN_HOUSES.snowCastle.assetName);
      await me.tap('开始挑战');
    },
    backTo: 'VolcanoForm',
    counts: counter(ROLE_BASE_ID.SNOW_CASTLE_INDEX),
    by: 1,
  },
};

test.each(['ELITE', 'HERO_COPY', 'MAGIC_TOWER', 'FUSION'] as const)(
  '%s is swept once it has its three stars',
  async (kind) => {
    const { me } = await inTown();
    await MODES[kind]!.enter(me);
    // Taken while the battle stands, because leaving the result removes the scene, and the award
    // form needs the id afterwards.
    const { mapId } = (await beginBattle(me)).battle.mapInfo!;
    await endBattle(me);
    await leaveResult(me);
    await me.finish(formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, mapId));
    await me.tap('领取');
    await me.wait(0.5);
    expect(me.texts()).toContain('三星自动奖励');
    expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
  },
);

test.each(Object.entries(MODES))(
  '%s is entered from the town, won, counted and left',
  async (kind, { enter, backTo, counts, by }) => {
    const { me } = await inTown();
    // Read before `enter`, so that a cost paid on the way in, and not only at the win, is part of
    // the difference.
    const before = counts(me.player);
    const exp = me.player.value(ROLE_BASE_ID.EXP);
    await enter(me);
    const { battle } = await beginBattle(me);
    // The enum is read backwards, from number to name, to make sure that the taps led to the
    // intended mode and not just to some battle.
    expect(MAP_TYPE[battle.mapInfo!.mapType]).toBe(kind);

    await endBattle(me);
    await leaveResult(me);
    expect(counts(me.player) - before).toBe(by);
    expect(me.player.value(ROLE_BASE_ID.EXP) - exp).toBeLessThan(MOST_EXP);
    // Compares the whole remaining list, so a dialog left open fails the test just as a missing
    // form does.
    expect(me.screens().filter((screen) => !ALWAYS_THERE.includes(screen))).toEqual(backTo ? [backTo] : []);
    expect(me.faults()).toEqual([]);
  },
);

test.each([
  ['CHALLENGE', ROLE_BASE_ID.CHALLENGE_INDEX],
  ['MAGIC_TOWER', ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX],
] as const)(
  'a won %s map is behind the player when he sees its result, whenever the server tells so',
  async (kind, id) => {
    const { me } = await inTown();
    await MODES[kind]!.enter(me);
    await beginBattle(me);
    const told: number[] = [];
    const listener = {};
    // Stores what the client believes at the very moment the result is announced. A value that is
    // put right later would still be caught.
    EventListener.on(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, () => told.push(roleValue(id)), listener);
    // Set only once the battle runs, so that the way into it is not affected.
    me.line.manner = 'lateMessages';
    await endBattle(me);
    EventListener.targetOff(listener);
    // A list with one entry proves two things: the result was announced exactly once, and the
    // client's value already equalled the sandbox player's.
    expect(told).toEqual([me.player.value(id)]);
  },
);
