/** Stages without a screen: begun, fought and reported as the client does it. */
import { FOOD_IDS, type FoodName } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MathUtil } from '../../src/core/mathUtil';
import { baseData } from '../../src/data/baseData';
import { battleServerData } from '../../src/data/battleServerData';
import { BATTLE_CODE, BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_FRAME } from '../../src/define';
import { getBattleCardList, slotCountOf } from '../../src/form/battle/hud/deckRules';
import { uploadResult } from '../../src/form/battle/report/uploadResult';
import { logicClient } from '../../src/net/LogicClient';
import type { BattleCardData, BattleGridData, CardData } from '../../src/protocols/records';
import type { BattleOutside } from '../../src/scene/battle/control/BattleBaseControl';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { fieldToKeep } from '../../src/scene/battle/rules/layout';
import { addCardToHand } from '../../src/scene/battle/scenes/droppedCards';
import { type Fighter, fetchFighter } from '../../src/scene/battle/scenes/fighter';
import { FULL_GROWN, growthIn, ownCardAt } from '../../src/scene/battle/scenes/fusion';
import { fetchSavedLayout } from '../../src/scene/battle/scenes/savedLayout';
import { average, HABITS, type Habit } from '../../tools/battles/average';
import { obey, pickFire } from '../../tools/battles/commands';
import {
  foremostColumn,
  isRunning,
  isWon,
  miceOf,
  randomFrom,
  runLogicFrame,
  startBattle,
} from '../../tools/battles/stage';
import type { Session } from '../play/Session';
import { act } from './act';

/** The cards that the player takes along beside the recommended ones, the most wanted first. */
const FAVOURITES: FoodName[] = [
  ...(['stove', 'xiaolong', 'egg', 'mooncake', 'hotpot', 'flourBag', 'ice', 'bun', 'chestnut', 'zongzi'] as const),
];

/** A stage with all that its battle begins with: the player's fighter, and the cards that still stand on the field. */
export interface Entry {
  map: MapInfo;
  fighter: Fighter;
  cells: BattleGridData[];
  /** Gives the values of cards that stand on the field and aren't in the player's hand. */
  ownCardAt?: BattleOutside['ownCardAt'];
}

const kindOf = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;

/** The cards that the player takes along: the recommended ones that he owns, then others, as many as he has slots. */
export function handFor(map: MapInfo): CardData[] {
  const held = getBattleCardList();
  const wanted = [...map.arrRecommendCardList.map(({ cardID }) => cardID), ...FAVOURITES.map((food) => FOOD_IDS[food])];
  const kinds = [...new Set(wanted.map(kindOf))];
  const hand = kinds.flatMap((kind) => held.find(({ cardId }) => kindOf(MathUtil.dec2hex(cardId)) === kind) ?? []);
  return hand.slice(0, slotCountOf(map));
}

export async function enter(me: Session, map: MapInfo): Promise<Entry> {
  const { cells } = await me.finish(fetchSavedLayout(map));
  const hand = handFor(map).map(({ uniqueId, cardId, level }) => ({ uniqueId, cardId, star: level, cardCount: -1 }));
  const fighter = await me.finish(fetchFighter(map.mapId, hand));
  if (!fighter) throw new Error(`${map.mapId} refused him`);
  return { map, fighter, cells, ownCardAt };
}

/** The same stage with cards that have never been improved. */
export function ungrown({ map, fighter, cells }: Entry): Entry {
  const plain = (card: BattleCardData) => {
    const { uin, uniqueId } = card;
    return { ...(analysesCardConfig.getBattleCardData(card.modelID, 0) ?? card), star: 0, uin, uniqueId };
  };
  const cards = Object.fromEntries(Object.entries(fighter.cards).map(([modelID, card]) => [modelID, plain(card)]));
  return { map, fighter: { ...fighter, cards }, cells: cells.map((cell) => ({ ...cell, level: 0 })) };
}

function begin({ map, fighter, cells, ownCardAt }: Entry, seed: number): BattleLogicControl {
  const { player, cards, passUniqueId } = fighter;
  const outside = { emit: () => {}, localRandom: randomFrom(seed), ownCardAt };
  const battle = startBattle(map.mapId, [{ data: player, cards }], player.uin, outside, structuredClone(cells));
  battle.setCurrentMapData(battleServerData.getMapDataById(map.mapId) ?? null);
  battle.setEnemyGroupCheckData(map.mapId, baseData.distChapterTypeStarCounts);
  battle.addToRecord({ passUniqueId });
  return battle;
}

/** Picks up fire, and cards and equipment that mice have dropped for this battle. Prizes count anyway. */
function sweep(battle: BattleLogicControl): void {
  pickFire(battle);
  for (const drop of [...battle.drops.arrBattleDropModelList]) {
    const { battleDropCard: card, battleDropInfo: equipment, battleDropData, uniqueId } = drop;
    if (card) addCardToHand(battle, card);
    if (equipment) battle.updateBattlePlayerEquip(battle.currentUin, { modelID: battleDropData?.modelID ?? '' });
    if (card || equipment) battle.pickDropPropModel(uniqueId);
  }
}

/** Logic frames between two looks at how far the mice have come. */
const LOOKOUT = 5;

/** With more fire than this, the player raises cards on the field. */
const PLENTY = 400;

/** Raises a card on the field: one from the hand, of the same kind and with at least as many stars, is put onto it. */
function raise(battle: BattleLogicControl): void {
  if (fireLeft(battle) < PLENTY) return;
  const ready = battle.arrBattleCardMenuModelList.filter((slot) => slot.isCanUseCard());
  for (const { battleCardData: card } of ready) {
    const isWeaker = ({ modelData, ownCardData }: EntityModel) =>
      modelData.modelID === card.modelID && (ownCardData?.star ?? Number.POSITIVE_INFINITY) <= card.star;
    const weaker = battle.lists.arrCardMiddleModelList.find(isWeaker);
    const growth = weaker && growthIn(battle, card, weaker);
    if (!growth || growth === FULL_GROWN) continue;
    const { x, y } = weaker.position;
    const { code } = battle.useMenuCard(battle.currentUin, card, x, y, true);
    if (code !== BATTLE_CODE.FUSION_CARD) continue;
    battle.growCard(growth);
    battle.updateBattleCardCdTime(card);
    return;
  }
}

interface Fight {
  battle: BattleLogicControl;
  /** The nearest column to the player that a mouse has come to. */
  reached: number;
}

/**
 * @param habit how the player fights. With null, the cards on the field fight alone.
 * @param raises whether he spends spare fire on raising cards on the field, as players do after a loss
 */
export function fight(
  entry: Entry,
  seed: number,
  habit: Habit | null,
  { breached = [], raises = false }: { breached?: readonly number[]; raises?: boolean } = {},
): Fight {
  const battle = begin(entry, seed);
  const decide = habit && average(seed, habit, breached);
  let reached = battle.grid.mapColumnCount;
  for (let frame = 0; isRunning(battle); frame++) {
    if (habit && frame % HABITS[habit].sweeps === 0) sweep(battle);
    const move = decide?.(battle);
    if (move) obey(battle, move);
    else if (habit && raises && frame % HABITS[habit].sweeps === 0) raise(battle);
    runLogicFrame(battle);
    if (frame % LOOKOUT === 0) reached = Math.min(reached, foremostColumn(battle));
  }
  // An ended battle writes its record in the next tick.
  if (battle.battleState !== BATTLE_STATE.PLAYING) battle.updateBattleFrame();
  return { battle, reached };
}

/** The lanes in which mice have got through, or nearly. */
export const breachedIn = (battle: BattleLogicControl): number[] =>
  miceOf(battle)
    .filter(({ position }) => battle.grid.getMapColumnByX(position.x) < 1)
    .map(({ position }) => battle.grid.rowAt(position.y));

export const secondsOf = ({ battleGameFrames }: BattleLogicControl) => battleGameFrames / GAME_FRAME;
export const fireLeft = (battle: BattleLogicControl) => battle.getSurplusFireValue(battle.currentUin);

/** Reports the result to the server. After a win, the field is kept for the next stage. */
export async function report(me: Session, { chapterId }: MapInfo, battle: BattleLogicControl): Promise<void> {
  const record = Object.assign(battle.battleGameOverData, {
    battleResult: isWon(battle) ? BATTLE_RESULT_TYPE.SUCCESS : BATTLE_RESULT_TYPE.FAILED,
    totalFireValue: battle.getTotalFireValue(),
    surplusFireValue: fireLeft(battle),
    time: secondsOf(battle),
    speedValue: 1,
    waveSkipTimes: battle.enemyWaveControl.getWaveSkipTimes(),
  });
  const reply = await me.finish(uploadResult(record));
  if (!reply?.battleGameResultData) throw new Error(`the result of ${record.mapId} was refused`);
  if (!isWon(battle)) return;
  const field = fieldToKeep(battle);
  await act(me, 'saving the field', logicClient.ApiSaveChapterBattleGridDataList(chapterId, 0, field, []));
}
