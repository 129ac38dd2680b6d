/** Whole chapters, played in order by a beginner or by the automatic battle. */
import { FOOD_IDS } from '../../content/cast';
import { tables } from '../../content/tables';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MAP_TYPE } from '../../src/define';
import type { BattleGridData } from '../../src/protocols/records';
import { BattleAIControl } from '../../src/scene/battle/auto/BattleAIControl';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { fieldToKeep } from '../../src/scene/battle/rules/layout';
import { obey, pickFire } from '../../tools/battles/commands';
import { newPlayer } from '../../tools/battles/players';
import { isRunning, isWon, runLogicFrame, startBattle } from '../../tools/battles/stage';
import type { Strategy } from '../../tools/battles/strategies';

/** Logic frames after which fires collect themselves, as the screen sets it for the automatic battle. */
const FIRE_COLLECT_TIME = 50;
/** The cards that the guide gives. */
const FIRST_CARDS = [FOOD_IDS.stove, FOOD_IDS.xiaolong, FOOD_IDS.flourBag];

type Play = (battle: BattleLogicControl) => Promise<BattleLogicControl>;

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

/** @param watch is called after each logic frame */
export const playBy =
  (player: (seed: number) => Strategy, seed: number, watch?: (battle: BattleLogicControl) => void): Play =>
  async (battle) => {
    const decide = player(seed);
    while (isRunning(battle)) {
      pickFire(battle);
      const move = decide(battle);
      if (move) obey(battle, move);
      runLogicFrame(battle);
      watch?.(battle);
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

/**
 * Plays stages in order, each on the field that the last one left, with the recommended cards that were won by then.
 */
export async function playInOrder(maps: readonly MapInfo[], play: Play): Promise<Trial[]> {
  const stars: Record<string, number> = Object.fromEntries(FIRST_CARDS.map((id) => [id, 0]));
  const trials: Trial[] = [];
  let layout: BattleGridData[] = [];
  for (const map of maps) {
    const cardIDs = handOf(map).filter((id) => id in stars);
    const begin = () => startBattle(map.mapId, [newPlayer(1, { cardIDs, stars })], 1, undefined, [...layout]);
    const trial = { alone: await leaveAlone(begin()), played: await play(begin()) };
    trials.push(trial);
    if (isWon(trial.played)) layout = fieldToKeep(trial.played);
    takePrizes(map, stars);
  }
  return trials;
}

export const playAfresh = (map: MapInfo, star: number) =>
  playByItself(startBattle(map.mapId, [newPlayer(1, { cardIDs: handOf(map), star })]));
