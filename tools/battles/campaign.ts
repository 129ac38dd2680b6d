/**
 * `npx tsx tools/battles/campaign.ts`: a beginner and the automatic battle play all chapters in order, from several seeds.
 * Tells how often each stage was won, also by the field alone that the stage before has left: then it asks for nothing.
 * With a number it begins every stage on a bare field instead, with cards of so many stars.
 */
import { fileURLToPath } from 'node:url';
import { FOOD_IDS } from '../../content/cast';
import { tables } from '../../content/tables';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { BATTLE_STATE, CHAPTER_ID, GAME_FRAME, MAP_TYPE } from '../../src/define';
import type { BattleGridData } from '../../src/protocols/records';
import { BattleAIControl } from '../../src/scene/battle/auto/BattleAIControl';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { beginner } from './beginner';
import { obey, pickFire } from './commands';
import { loadDemoTables } from './demoTables';
import { newPlayer } from './players';
import { runLogicFrame, startBattle } from './stage';

/** What the screen sets while the battle plays itself. */
const FIRE_COLLECT_TIME = 50;
const MAX_TICKS = 15 * 60 * GAME_FRAME;
/** The cards that the guide gives. */
const FIRST_CARDS = [FOOD_IDS.stove, FOOD_IDS.xiaolong, FOOD_IDS.flourBag];
/** From the third chapter on everybody has raised his cards. */
const RAISED = { chapterId: CHAPTER_ID.EGG_TART_PLAIN, star: 7 };
const SEEDS = 5;

type Play = (battle: BattleLogicControl) => Promise<BattleLogicControl>;

const isRunning = (battle: BattleLogicControl) =>
  battle.battleState === BATTLE_STATE.PLAYING && battle.battleGameFrames < MAX_TICKS;
export const isWon = ({ battleState }: BattleLogicControl) => battleState === BATTLE_STATE.SUCCESS;

export const playByItself: Play = async (battle) => {
  const player = new BattleAIControl();
  player.initBattleAIData(battle.mapId, battle);
  battle.updateFireCollectTime(FIRE_COLLECT_TIME);
  while (isRunning(battle)) {
    runLogicFrame(battle);
    await player.updateBattleAiFrame();
  }
  return battle;
};

export const playAsBeginner =
  (seed: number): Play =>
  async (battle) => {
    const decide = beginner(seed);
    while (isRunning(battle)) {
      pickFire(battle);
      const move = decide(battle);
      if (move) obey(battle, move);
      runLogicFrame(battle);
    }
    return battle;
  };

const leaveAlone: Play = async (battle) => {
  while (isRunning(battle)) runLogicFrame(battle);
  return battle;
};

export const stagesOf = (chapterId: number) => analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, chapterId);
export const handOf = ({ arrRecommendCardList }: MapInfo) => arrRecommendCardList.map(({ cardID }) => cardID);

function takePrizes({ arrFirstPassPropList }: MapInfo, stars: Record<string, number>): void {
  for (const prize of arrFirstPassPropList.flatMap(
    ({ propID }) => tables.giftInfos[propID]?.arrGiftContentList ?? [],
  )) {
    if ('star' in prize) stars[prize.modelID] = Math.max(prize.star, stars[prize.modelID] ?? 0);
  }
}

/** A stage as it was played, and what the field that it began on does without its player. */
interface Trial {
  alone: BattleLogicControl;
  played: BattleLogicControl;
}

/** Every stage with the recommended cards that he has won by then, on the field that the stage before has left. */
export async function playInOrder(chapterIds: number[], play: Play, seed = 0): Promise<Trial[]> {
  const stars: Record<string, number> = Object.fromEntries(FIRST_CARDS.map((id) => [id, 0]));
  const trials: Trial[] = [];
  for (const chapterId of chapterIds) {
    if (chapterId === RAISED.chapterId) for (const id of Object.values(FOOD_IDS)) stars[id] = RAISED.star;
    let layout: BattleGridData[] = [];
    for (const map of stagesOf(chapterId)) {
      const cardIDs = handOf(map).filter((id) => id in stars);
      const begin = () => {
        const battle = startBattle(map.mapId, [newPlayer(1, { cardIDs, stars })], 1, undefined, [...layout]);
        battle.random.setRandomSeed(seed);
        return battle;
      };
      const trial = { alone: await leaveAlone(begin()), played: await play(begin()) };
      trials.push(trial);
      if (isWon(trial.played)) layout = trial.played.getBattleGameOverCardGridDataList();
      takePrizes(map, stars);
    }
  }
  return trials;
}

export const playAfresh = (map: MapInfo, star: number) =>
  playByItself(startBattle(map.mapId, [newPlayer(1, { cardIDs: handOf(map), star })]));

const secondsOf = ({ battleGameFrames }: BattleLogicControl) => battleGameFrames / GAME_FRAME;
const mean = (battles: BattleLogicControl[], value: (battle: BattleLogicControl) => number) =>
  Math.round(battles.reduce((sum, battle) => sum + value(battle), 0) / battles.length);
const summary = (battles: BattleLogicControl[]) => ({
  won: `${battles.filter(isWon).length}/${battles.length}`,
  seconds: mean(battles, secondsOf),
  lost: mean(battles, (battle) => battle.battleGameOverData.arrDieCardInfoList.length),
  fire: mean(battles, (battle) => battle.getSurplusFireValue(1)),
});

async function tellCampaign(name: string, playOf: (seed: number) => Play): Promise<void> {
  const runs: Trial[][] = [];
  // The dice are read from a table, so neighbouring seeds would roll nearly alike.
  for (let seed = 0; seed < SEEDS; seed++) runs.push(await playInOrder(CAMPAIGN, playOf(seed), 37 * seed));
  console.log(name);
  console.table(
    runs[0]!.map(({ played }, i) => {
      const trials = runs.map((run) => run[i]!);
      const alone = trials.filter((trial) => isWon(trial.alone)).length;
      return { map: played.mapId, alone: `${alone}/${SEEDS}`, ...summary(trials.map((trial) => trial.played)) };
    }),
  );
}

const CAMPAIGN = [1, 2, 3, 4, 5];

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  loadDemoTables();
  const star = Number(process.argv[2]);
  if (star >= 0) {
    const battles: BattleLogicControl[] = [];
    for (const map of CAMPAIGN.flatMap(stagesOf)) battles.push(await playAfresh(map, star));
    console.table(battles.map((battle) => ({ map: battle.mapId, ...summary([battle]) })));
  } else {
    await tellCampaign('a beginner', playAsBeginner);
    await tellCampaign('the automatic battle', () => playByItself);
  }
}
