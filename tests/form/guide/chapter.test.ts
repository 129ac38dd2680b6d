import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { roleServerData } from '../../../src/data/roleServerData';
import { FormPath } from '../../../src/define/constant';
import { game, type Point, view } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { nextMove, nextStep } from '../../play/beginner';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

const [FIRST_MAP_ID, LAST_MAP_ID] = [10101, 10110];
/** Enough for several dozen battles, since a player who taps at random loses one now and then. */
const TURNS_FOR_A_STAGE = 1000;
const SHARE_BY_CHANCE = 0.25;

/** `tools/newcomers.ts` runs this with many newcomers, and reads how often each of them has fought each stage. */
const { NEWCOMERS = '1', NEWCOMER_REPORTS } = process.env;

const RENAME = 300;
const MICE = [305, 306, 307, 308, 309, 310, 311, 312];
const FEATURES = [414, 401, 417, 427, 424, 403, 402];
const LESSONS = [414, 1, 700, 701, 401, 2, 600, 601, 602, 603];
/** Warnings about a screen that doesn't exist or is opened twice. Random taps may cause them. */
const HARMLESS = /未加载|正在加载中/;

const nextMapId = ({ player }: Session) => FIRST_MAP_ID + player.maps.size;

/** On the chapter map without a guide. Random taps there lead to other chapters, from which he can't go back. */
const isFreeOnMap = (me: Session) =>
  me.screens().includes('ChapterForm') && !me.screens().includes('BeginnerGuideForm');

/** Where a player taps who follows the guide and wants to play the next stage. */
function onward(): Point | null | undefined {
  const step = nextStep({ game, formMgr, roleServerData });
  return step === 'led' ? nextMove({ game, formMgr })?.at : step;
}

function report(newcomer: string, me: Session): void {
  if (!NEWCOMER_REPORTS) return;
  const begun = me.line.calls('logic/battle/GetBattlePlayerData').map(({ mapId }) => mapId);
  writeFileSync(
    join(NEWCOMER_REPORTS, newcomer),
    JSON.stringify({ begun, passed: me.player.maps.size, screens: me.screens() }),
  );
}

test.each(NEWCOMERS.split(' '))('newcomer %s passes the first chapter, though he taps by chance', async (newcomer) => {
  const { me } = await inTown('fresh');
  const met = new Set<number | undefined>();
  for (let mapId = FIRST_MAP_ID; mapId <= LAST_MAP_ID; mapId++) {
    const isDone = () => nextMapId(me) > mapId && (mapId < LAST_MAP_ID || me.screens().includes('TownForm'));
    for (let turn = 0; turn < TURNS_FOR_A_STAGE && !isDone(); turn++) {
      met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
      const isByChance = Math.random() < SHARE_BY_CHANCE && !isFreeOnMap(me);
      const target = isByChance ? { x: Math.random() * view.width, y: Math.random() * view.height } : onward();
      if (target) tap(target);
      await me.wait();
    }
    report(newcomer, me);
    expect(isDone(), `Stuck at ${mapId} in ${me.screens()}: ${me.texts().slice(-20).join(' | ')}`).toBe(true);
  }
  expect([...met]).toEqual(expect.arrayContaining([RENAME, ...MICE, ...FEATURES]));
  expect(me.faults().filter((fault) => !HARMLESS.test(fault))).toEqual([]);
});

test('with what his first stages have brought, a new player goes through the lessons of tasks and compose house', async () => {
  const { me } = await inTown('fresh');
  const met = new Set<number | undefined>();
  const isDone = () => met.has(LESSONS.at(-1)) && me.screens().includes('ChapterForm');
  for (let turn = 0; turn < TURNS_FOR_A_STAGE && !isDone(); turn++) {
    met.add(formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM)?.guideMissInfo?.id);
    const target = onward();
    if (target) tap(target);
    await me.wait();
  }
  expect([...met].filter((id) => id && LESSONS.includes(id))).toEqual(LESSONS);
  expect({ isDone: isDone(), levelUps: me.line.calls('logic/card/CardLevelUp').length, faults: me.faults() }).toEqual({
    isDone: true,
    levelUps: 1,
    faults: [],
  });
});
