/** After a battle the server saves the player's deck for the next one, and on some maps the field as well. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, DIST_CHAPTER_GRID_MAP_TYPE, MAP_TYPE } from '../../../define';
import { timers } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { patiently } from '../../../net/patiently';
import type { CallResult } from '../../../net/rpc/frames';
import type {
  BattleGameOverData,
  BattleGameResultData,
  BattleGridData,
  BattleSelectCardData,
  CardData,
  MapData,
} from '../../../protocols/records';

const [MAX_FAILURES, RETRY_MS] = [3, 3000];

/** What the next stage begins with, on maps that keep the field. The device may store it, so it is plain data. */
export interface LeftField {
  /** The saved field with which this battle began. */
  before: readonly BattleGridData[];
  /** The cards left on the field, and the avatar's place. */
  grids: BattleGridData[];
  avatar?: { row: number; column: number } | null;
  /** The cards of an endless run, with the uses that are left. */
  hand: BattleSelectCardData[];
}

export interface EndedBattle {
  record: BattleGameOverData;
  field: LeftField;
  /** The player's best on this map before this battle. */
  mapData: MapData | undefined;
  /** The connection of the login in which the battle was fought. Each login has its own. */
  connection: typeof logicClient.wsClient;
}

/** The cards of the endless run, as they are after a battle. Those without a count were not in the hand. */
export const handAfter = (counts: ReadonlyMap<string, number>): BattleSelectCardData[] =>
  cardServerData
    .getBattleSelectCardDataList()
    .map((card) => ({ ...card, cardCount: counts.get(card.uniqueId) ?? card.cardCount }));

type Outcome = Pick<BattleGameResultData, 'battleType' | 'resultType'>;
type Save = () => Promise<CallResult<unknown>>;

/**
 * Saves everything at once, since the page may end at any moment: cards that are saved as placed belong to the field on
 * which they stand.
 *
 * @param deck null if the map has brought the deck, which must not replace the player's own
 */
export async function handOver(battle: EndedBattle, result: Outcome, deck: CardData[] | null): Promise<void> {
  const { mapId, teamData } = battle.record;
  // The field of a test in the editor must not replace the player's own.
  const isOwnField = !teamData && !battleServerData.isMapTest && result.battleType === BATTLE_TYPE.PASS;
  const saves: Save[] = [
    ...(deck ? [() => logicClient.ApiSaveBattleRecordCardUniqueIdList(mapId, deck)] : []),
    ...(isOwnField ? savesOfField(battle, result) : []),
  ];
  await Promise.all(saves.map((send) => save(battle, send)));
}

/** On some kinds of maps the next stage begins with the field of this one. */
function savesOfField({ record, field }: EndedBattle, { resultType }: Outcome): Save[] {
  const map = analysesChapterConfig.getMapInfoById(record.mapId);
  if (!map) return [];
  const { mapType, chapterId } = map;
  const fire = record.surplusFireValue;
  const { grids, avatar, hand } = field;
  if (mapType === MAP_TYPE.GUILD_EXPEDITION)
    return [() => logicClient.ApiSaveGuildExpeditionCardList(chapterId, fire, grids)];
  if (resultType !== BATTLE_RESULT_TYPE.SUCCESS) return [];

  const cells = withAvatar(grids, avatar);
  if (mapType === MAP_TYPE.CHALLENGE) {
    cardServerData.setBattleSelectCardDataList(hand);
    return [
      () => logicClient.ApiSaveChallengeSelectCardUidList(hand),
      () => logicClient.ApiSaveChallengeBattleCardList(fire, cells),
    ];
  }
  if (!(mapType in DIST_CHAPTER_GRID_MAP_TYPE)) return [];
  const keptFire = mapType === MAP_TYPE.FUSION ? fire : 0;
  return [() => logicClient.ApiSaveChapterBattleGridDataList(chapterId, keptFire, cells, [])];
}

/**
 * Sends a record, several times if needed. Sending it twice does no harm, since each record replaces the one before.
 * After another login it is not sent any more: the player may have played on another device, or another player may have
 * logged in.
 */
async function save({ connection }: EndedBattle, send: Save): Promise<void> {
  let failures = 0;
  while (failures < MAX_FAILURES && connection === logicClient.wsClient) {
    // The next battle waits for this.
    if ((await patiently(send())).isSucc) return;
    // Without a connection the failure says nothing about the server.
    if (logicClient.connected) failures++;
    await new Promise<void>((resolve) => timers.after(RETRY_MS, resolve));
  }
}

/** Adds the avatar to the cards, with the player's number as its model. */
function withAvatar(grids: readonly BattleGridData[], avatar: LeftField['avatar']): BattleGridData[] {
  const uin = String(roleServerData.getCurrentUin());
  const place = { row: avatar?.row ?? 0, column: avatar?.column ?? 0, modelID: avatar ? uin : '', level: 0 };
  return [...grids.filter(({ modelID }) => modelID !== uin), place];
}
