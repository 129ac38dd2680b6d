/** Team members whom the server plays, so that somebody who plays alone can try what takes several players. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { CARD_BASE_TYPE, MATCH_TYPE, SYNCHRO_TYPE } from '../../src/define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_GRID_ITEM_WIDTH, BATTLE_MAP_START } from '../../src/define/battle';
import type { BattleCardInfo, SynchroBattleData } from '../../src/protocols/records';
import { battleCardsOf, battlePlayerOf } from '../logic/battle';
import { deckOf } from '../logic/game';
import type { Player } from '../Player';
import type { BattleSetup } from './Team';

/** Seconds of battle time between two cards of a helper. */
const SECONDS_PER_CARD = 8;
/** The columns in which helpers place cards. The two rear columns are left to the player. */
const COLUMNS = [2, 3, 4];
const STARS = 8;
/** The slowest member sets a battle's speed. With the highest value this is never a bot. */
const ANY_SPEED = 9;

export interface Move {
  /** When the move is made, in the battle's own time. */
  second: number;
  command: SynchroBattleData;
}

/** What a bot brings to a battle on a map, and what it will do there, in the order of time. */
export type Bot = (mapId: number) => { setup: BattleSetup; moves: Move[] };

const setupOf = (player: Player, hand: BattleCardInfo[]): BattleSetup => ({
  player: battlePlayerOf(player),
  cards: battleCardsOf(player, hand),
  speedValue: ANY_SPEED,
  maxSpeedValue: ANY_SPEED,
});

/** An opponent who brings a deck and never acts. */
export const silentOpponent =
  (player: Player): Bot =>
  () => {
    const deck = deckOf(player, MATCH_TYPE.SINGLE_MATCH).flatMap((uniqueId): BattleCardInfo[] => {
      const card = player.cards.get(uniqueId);
      return card ? [{ cardId: card.cardId, uniqueId, star: card.level, cardCount: -1 }] : [];
    });
    return { setup: setupOf(player, deck), moves: [] };
  };

/** A helper who places a recommended shooter in his share of the lanes. On a taken cell he loses a move. */
export const helper =
  (player: Player, place = 0, helpers = 1): Bot =>
  (mapId) => {
    const map = analysesChapterConfig.getMapInfoById(mapId);
    const shooter = map?.arrRecommendCardList.find(({ cardID }) => shootsStraight(cardID));
    const corner = map && BATTLE_MAP_START[`${map.mapRowCount}-${map.mapColumnCount}`];
    if (!shooter || !corner) return { setup: setupOf(player, []), moves: [] };

    const id = MathUtil.hex2int(shooter.cardID);
    const lanes = Array.from({ length: map.mapRowCount }, (_, row) => row).filter((row) => row % helpers === place);
    const points = COLUMNS.flatMap((column) =>
      lanes.map((row) => ({
        x: corner.x + (column + 0.5) * BATTLE_MAP_GRID_ITEM_WIDTH,
        y: corner.y + (row + 0.5) * BATTLE_MAP_GRID_ITEM_HEIGHT,
      })),
    );
    return {
      setup: setupOf(player, [{ cardId: id, uniqueId: '', star: STARS, cardCount: -1 }]),
      moves: points.map((point, i) => ({
        second: (i + 1) * SECONDS_PER_CARD,
        command: { type: SYNCHRO_TYPE.CARD, uin: player.uin, id, ...point },
      })),
    };
  };

const shootsStraight = (cardID: string) =>
  analysesCardConfig.getCardInfoByID(cardID)?.baseType === CARD_BASE_TYPE.LINEAR_ATTACK;
