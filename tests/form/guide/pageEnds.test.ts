/*
 * Ends a player's page at chosen moments after a win and opens the game again, to check that
 * prizes and lessons are neither lost nor given twice. A player is set up just before a stage,
 * wins it, and is played on until a certain screen or row is up. A second session then takes over
 * from what the first has left, and the tests compare the rows it meets, its screens and its
 * faults.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { handlers } from '../../../sandbox/serve';
import { analysesAwardConfig } from '../../../src/config/analysesAwardConfig';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { BEGINNER_GUIDE_PROGRESS as PROGRESS } from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import { BATTLE_STATE, GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { enterTown } from '../../../src/gallery/enterTown';
import { nextMove, nextStep } from '../../play/beginner';
import { reload, type Session } from '../../play/openAs';
import { after } from '../../play/progress';
import { comeBack } from '../../town/fixture';
import { fromTown } from '../battle/fixture';
import { atProgress } from './fixture';

// One test replaces the `run` of a server handler that the whole file shares, so it is put back
// after each test.
afterEach(() => vi.restoreAllMocks());

const FIRST_MAP_ID = 10101;
/** Enough for three battles. */
const MOST_TURNS = 300;
const TASK_TALK = 700;
const SEND = 'logic/battle/SendBattleGameOver';

/** A beginner who has won so many stages, with the cards that the guide and these stages have given him. */
const beginnerAfter = (wins: number, progress: PROGRESS) => (player: Player) => {
  after(1, wins)(player);
  atProgress(progress)(player);
  // Two wins, for example, give the maps 10101 and 10102, and the player gets what each pays for
  // its first pass.
  const maps = Array.from({ length: wins }, (_, i) => analysesChapterConfig.getMapInfoById(FIRST_MAP_ID + i)!);
  player.award([
    analysesAwardConfig.getBeginnerGuideAwardByIndex(1)!,
    ...maps.flatMap(({ arrFirstPassPropList }) => arrFirstPassPropList),
  ]);
};

/**
 * Undefined while no guide is up. `playUntil` collects that too, so its callers filter the rows or
 * only ask whether some are among them.
 */
const shownRow = () => formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id;

/** Plays on as somebody who does what the guide says, and wants to win. Returns the rows of the guide on the way. */
async function playUntil(me: Session, isDone: () => boolean): Promise<(number | undefined)[]> {
  const met = new Set<number | undefined>();
  // The end is checked before the row is noted, so the row at which he stops is not in the result.
  // Running out of turns throws nothing; it shows in what the caller expects afterwards.
  for (let turn = 0; turn < MOST_TURNS && !isDone(); turn++) {
    met.add(shownRow());
    const step = nextStep({ game, formMgr, roleServerData });
    // When the step is `led`, the guide's own next move says where to tap. Otherwise the step is
    // that place itself, or there is nothing to tap in this turn.
    const target = step === 'led' ? nextMove({ game, formMgr })?.at : step;
    if (target) tap(target);
    await me.wait();
  }
  return [...met];
}

test.each([
  [2, 'battleAwardNode', PROGRESS.END_BATTLE_GUIDE, [TASK_TALK]],
  [2, 'FirstPassAwardForm', PROGRESS.END_BATTLE_GUIDE, [TASK_TALK]],
  [2, 'BattleGameOverForm', PROGRESS.END_BATTLE_GUIDE, [TASK_TALK]],
  [2, 'openFormNode', PROGRESS.END_BATTLE_GUIDE, [TASK_TALK]],
  [5, 'battleAwardNode', PROGRESS.END_COMPOSE_GUIDE, []],
])(
  'whose page ends after 1-%i, at %s, still wins the next stage and is taught',
  async (stage, place, progress, lesson) => {
    // Stage 2 is map 10102, and the player set up for it has won one stage, so it is the next he
    // can play.
    const mapId = FIRST_MAP_ID + stage - 1;
    const { me, win, dropPrize } = await fromTown(mapId, 'fresh', beginnerAfter(stage - 1, progress));
    dropPrize();
    await win();
    await playUntil(me, () => me.findAll(place).length > 0);
    const { me: later } = await comeBack(me, 'fresh');
    // Winning the following stage shows more than a clean start: after stage 2, the new page has
    // to lead him on until 10103 is among his maps.
    const met = await playUntil(later, () => later.player.maps.has(mapId + 1));
    expect({ hasWon: later.player.maps.has(mapId + 1), met, faults: later.faults() }).toEqual({
      hasWon: true,
      met: expect.arrayContaining(lesson),
      faults: [],
    });
  },
);

/** The lessons that follow a stage: the row with the news, the prompt for the button, and what the guide then says. */
const LESSONS = [
  { stage: 2, progress: PROGRESS.END_BATTLE_GUIDE, news: 414, prompt: 1, talks: [TASK_TALK, 701] },
  { stage: 4, progress: PROGRESS.END_TASK_GUIDE, news: 401, prompt: 2, talks: [600, 601, 602, 603] },
];
const placesIn = ({ news, prompt, talks }: (typeof LESSONS)[number]) => [news, prompt, ...talks];

// The server counts a lesson as given from its first talk on.
test.each(LESSONS.flatMap((lesson) => placesIn(lesson).map((place) => ({ place, ...lesson }))))(
  'whose page ends at row $place is asked to open the lesson, or left alone if it had begun',
  async ({ place, ...lesson }) => {
    const { stage, progress, prompt, talks } = lesson;
    const { me, win } = await fromTown(FIRST_MAP_ID + stage - 1, 'fresh', (player) => {
      beginnerAfter(stage - 1, progress)(player);
      player.award([{ propID: PROPS.flour, propCount: 50 }]);
    });
    await win();
    await playUntil(me, () => shownRow() === place);
    const { me: later } = await comeBack(me, 'fresh');
    const met = await playUntil(later, () => later.screens().includes('BattleForm'));
    // A page that ends at 414 or 1 comes before the first talk, so 1, 700 and 701 must follow on
    // the next page. One that ends at 700 or 701 is within the talks, and none of the four rows
    // may come again.
    expect({ met: met.filter((row) => row && placesIn(lesson).includes(row)), faults: later.faults() }).toEqual({
      met: talks.includes(place) ? [] : [prompt, ...talks],
      faults: [],
    });
  },
);

test('a lesson that a late win has opened follows its prizes, however slow the line is', async () => {
  const { me, scene } = await fromTown(FIRST_MAP_ID + 1, 'fresh', beginnerAfter(1, PROGRESS.END_BATTLE_GUIDE));
  // The report of the win is dropped on its way up, so the win is known only from the local data,
  // which is handed to the reloaded page below.
  me.line.tamper('up', SEND, () => null);
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.line.calls(SEND).length);
  const later = await reload(me, 'fresh', local.jsonData);
  later.line.slow(1);
  await later.finish(enterTown());
  await later.until(() => later.screens().includes('AwardTipForm'));
  // The prizes have to be seen first. The guide may speak only after they are closed, even if its
  // lesson is already due.
  expect(later.screens()).not.toContain('BeginnerGuideForm');
  await later.wait(1);
  await later.tap('点击空白区域关闭');
  await later.until(() => later.texts().some((text) => text.startsWith('恭喜你开启任务！')));
});

test('who has skipped the guide hears of a lesson once, also at a server whose progress never falls', async () => {
  const update = handlers.get('logic/game/UpdateBeginnerGuideProgress')!;
  // The server now reports success without running the update, so the progress it keeps doesn't
  // change.
  vi.spyOn(update, 'run').mockReturnValue(GAME_CODE.SUCCESS);
  const { me, win } = await fromTown(FIRST_MAP_ID + 1, 'fresh', beginnerAfter(1, PROGRESS.END_GUIDE));
  await win();
  await me.until(() => me.texts().some((text) => text.startsWith('恭喜你开启任务！')));
  await me.wait(3);
  await me.tap('立即前往');
  await me.until(() => me.texts().includes('点击收下'));
  await me.wait(3);
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  const { me: later } = await comeBack(me, 'fresh');
  // Three seconds give a repeated lesson time to show itself; only the town may be there
  // afterwards.
  await later.wait(3);
  expect({ screens: later.screens(), faults: later.faults() }).toEqual({ screens: ['TownForm'], faults: [] });
});
