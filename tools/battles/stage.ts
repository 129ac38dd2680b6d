/** Sets up battles as their scenes do, but without a scene. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { BATTLE_STATE, CHALLENGE_INIT_CARD_COUNT, GAME_FRAME } from '../../src/define';
import type { BattleGridData } from '../../src/protocols/records';
import {
  type BattleBaseControl,
  type BattleOutside,
  TICKS_PER_FRAME,
} from '../../src/scene/battle/control/BattleBaseControl';
import { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { BattleRandom } from '../../src/scene/battle/control/battleRandom';
import { MatchLogicControl } from '../../src/scene/battle/control/MatchLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import type { HeadlessPlayer } from './players';

/** A random generator for simulated players and tests. Battles use another one. */
export function randomFrom(seed: number): () => number {
  let state = seed | 0;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** The demo maps that comparisons play. */
export const SAMPLE_MAPS = [10107, 10131, 10207, 10007, 10101, 10210];

export function runLogicFrame(battle: BattleBaseControl): void {
  for (let tick = 0; tick < TICKS_PER_FRAME; tick++) battle.updateBattleFrame();
}

/** After so long a simulated player gives up. */
const MAX_TICKS = 15 * 60 * GAME_FRAME;

export const isRunning = ({ battleState, battleGameFrames }: BattleLogicControl): boolean =>
  battleState === BATTLE_STATE.PLAYING && battleGameFrames < MAX_TICKS;
export const isWon = ({ battleState }: BattleLogicControl): boolean => battleState === BATTLE_STATE.SUCCESS;

export const miceOf = ({ lists }: BattleLogicControl): EntityModel[] =>
  [lists.arrEnemyCommonModelList, lists.arrEnemyPriorityModelList].flat().filter((mouse) => !mouse.isDie());

/** The column of the mouse that has come nearest to the players, who stand in column 0. */
export const foremostColumn = (battle: BattleLogicControl): number =>
  Math.min(
    battle.grid.mapColumnCount,
    ...miceOf(battle).map(({ position }) => battle.grid.getMapColumnByX(position.x)),
  );

const silent = (seed: number): BattleOutside => ({ emit: () => {}, localRandom: randomFrom(seed) });

function seat(battle: BattleBaseControl, players: readonly HeadlessPlayer[]): void {
  for (const { data, cards } of players) {
    battle.setBattlePlayerData(data.uin, data);
    // A copy, since matches change the cards.
    battle.setPlayerBattleCardData(data.uin, structuredClone(cards));
  }
}

/** A battle of one player or of a team, as the client of `uin` runs it. */
export function startBattle(
  mapId: number,
  players: readonly HeadlessPlayer[],
  uin = players[0]!.data.uin,
  outside = silent(uin),
  layout: BattleGridData[] = [],
): BattleLogicControl {
  const battle = new BattleLogicControl(outside, new BattleRandom());
  battle.updateBattleGridDataList(0, layout);
  battle.initBattleData(uin, mapId);
  seat(battle, players);
  const hand = Object.values(players.find(({ data }) => data.uin === uin)!.cards);
  battle.initBattleMenuCardData(hand.map(({ modelID, uniqueId, star }) => chosen(modelID, uniqueId, star)));
  battle.initMapFixedModelData(players[0]!.data.uin);
  battle.initModelRecyclePoolList(
    Object.keys(battle.getBattleUseModelIDList()).flatMap((id) => analysesCardConfig.getModelInfoByID(id) ?? []),
  );
  battle.initBattleCardMenuModelList(battle.mapInfo?.mapType ?? 0);
  battle.populate();
  battle.startLogicBattle();
  return battle;
}

const chosen = (modelID: string, uniqueId: string, star: number) => ({
  cardId: MathUtil.hex2int(modelID),
  uniqueId,
  star,
  cardCount: CHALLENGE_INIT_CARD_COUNT,
});

/** A match as one of its sides sees it. */
export function startMatch(
  mapId: number,
  players: readonly HeadlessPlayer[],
  uin: number,
  outside = silent(uin),
): MatchLogicControl {
  const battle = new MatchLogicControl(outside, new BattleRandom());
  battle.initBattleData(uin, mapId);
  seat(battle, players);
  battle.initBattleMatchMenuCardData();
  battle.initBattleMenuCardModel();
  battle.startLogicBattle();
  return battle;
}
