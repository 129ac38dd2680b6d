/**
 * `npx tsx tools/battles/campaign.ts`: the automatic battle plays the first two chapters as a new player would, and tells how
 * each stage went. With a number it begins every stage of all five on a bare field, with cards of so many stars.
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
import { loadDemoTables } from './demoTables';
import { newPlayer } from './players';
import { runLogicFrame, startBattle } from './stage';

/** What the screen sets while the battle plays itself. */
const FIRE_COLLECT_TIME = 50;
const MAX_TICKS = 15 * 60 * GAME_FRAME;
/** The cards that the guide gives. */
const FIRST_CARDS = [FOOD_IDS.stove, FOOD_IDS.xiaolong, FOOD_IDS.flourBag];

export async function playByItself(battle: BattleLogicControl): Promise<BattleLogicControl> {
  const player = new BattleAIControl();
  player.initBattleAIData(battle.mapId, battle);
  battle.updateFireCollectTime(FIRE_COLLECT_TIME);
  while (battle.battleState === BATTLE_STATE.PLAYING && battle.battleGameFrames < MAX_TICKS) {
    runLogicFrame(battle);
    await player.updateBattleAiFrame();
  }
  return battle;
}

export const stagesOf = (chapterId: number) => analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, chapterId);
export const handOf = ({ arrRecommendCardList }: MapInfo) => arrRecommendCardList.map(({ cardID }) => cardID);

/** Every stage with the recommended cards that he has won by then, on the field that the stage before has left. */
export async function playInOrder(): Promise<BattleLogicControl[]> {
  const stars: Record<string, number> = Object.fromEntries(FIRST_CARDS.map((id) => [id, 0]));
  const battles: BattleLogicControl[] = [];
  for (const chapterId of [CHAPTER_ID.COCOA_CITY, CHAPTER_ID.TOAST_CONTINENT]) {
    let layout: BattleGridData[] = [];
    for (const map of stagesOf(chapterId)) {
      const player = newPlayer(1, { cardIDs: handOf(map).filter((id) => id in stars), stars });
      const battle = await playByItself(startBattle(map.mapId, [player], 1, undefined, layout));
      battles.push(battle);
      if (battle.battleState === BATTLE_STATE.SUCCESS) layout = battle.getBattleGameOverCardGridDataList();
      const prizes = map.arrFirstPassPropList.flatMap(
        ({ propID }) => tables.giftInfos[propID]?.arrGiftContentList ?? [],
      );
      for (const prize of prizes) {
        if ('star' in prize) stars[prize.modelID] = Math.max(prize.star, stars[prize.modelID] ?? 0);
      }
    }
  }
  return battles;
}

export const playAfresh = (map: MapInfo, star: number) =>
  playByItself(startBattle(map.mapId, [newPlayer(1, { cardIDs: handOf(map), star })]));

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  loadDemoTables();
  const star = Number(process.argv[2]);
  const battles = Number.isNaN(star) ? await playInOrder() : [];
  if (star >= 0) for (const map of [1, 2, 3, 4, 5].flatMap(stagesOf)) battles.push(await playAfresh(map, star));
  console.table(
    battles.map((battle) => ({
      map: battle.mapId,
      end: battle.battleState,
      seconds: Math.round(battle.battleGameFrames / GAME_FRAME),
      lost: battle.battleGameOverData.arrDieCardInfoList.length,
      standing: battle.getBattleGameOverCardGridDataList().length,
      fire: battle.getSurplusFireValue(1),
    })),
  );
}
