/** Which buttons lead on from a stage's result, and what may forbid the next battle. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { TimeUtil } from '../../../core/timeUtil';
import { baseData } from '../../../data/baseData';
import { battleServerData } from '../../../data/battleServerData';
import { guildServerData } from '../../../data/guildServerData';
import { ownedCount } from '../../../data/ownedCount';
import { roleServerData, roleValue } from '../../../data/roleServerData';
import { GAME_CODE, GUILD_BUILDING_ID, MAGIC_TOWER_MAX_COUNT, MAP_TYPE, ROLE_BASE_ID } from '../../../define';
import { FormPath } from '../../../define/client';
import { logicClient } from '../../../net/LogicClient';

const { BASE, HELL, NIGHTMARE, SNOW, VOLCANO, MAGIC_TOWER, CHALLENGE, FUSION, GODDESS_COPY, GUILD_EXPEDITION } =
  MAP_TYPE;

/** Kinds of maps whose next stage may still be locked, and kinds where it never is. */
const LEADS_ON_WHEN_OPEN: number[] = [BASE, HELL, NIGHTMARE];
const LEADS_ON: number[] = [SNOW, VOLCANO, MAGIC_TOWER, CHALLENGE, FUSION, GODDESS_COPY, GUILD_EXPEDITION];
/**
 * Winning takes away the button for another try at these.
 */
const WON_ONCE: number[] = [SNOW, VOLCANO];
/** The role values that count the tickets for a kind of map. */
const TICKETS: Partial<Record<number, ROLE_BASE_ID>> = {
  [VOLCANO]: ROLE_BASE_ID.DAILY_VOLCANO_COUNT,
  [SNOW]: ROLE_BASE_ID.DAILY_SNOW_COUNT,
  [FUSION]: ROLE_BASE_ID.DAILY_FUSION_COUNT,
};
/**
 * Ends an automatic run whatever the kind of map, since only chapter and index are compared.
 */
const LAST_STAGE = { chapterId: 10, index: 10 };

/**
 * Both flags can be false at once, as after a win that used up the last ticket.
 */
export interface Exits {
  again: boolean;
  next: boolean;
}

export const nextMapOf = (mapId: number): MapInfo | null =>
  analysesChapterConfig.getNextMapInfoByMapId(mapId, roleServerData.getChapterIndexInfoList());

/**
 * A chapter that can't be found counts as not containing the map.
 */
export const isOnChapterMap = ({ mapId, chapterId, mapType }: MapInfo): boolean =>
  analysesChapterConfig.getChapterInfoByIdType(chapterId, mapType)?.some((point) => point.mapId === mapId) ?? false;

/** The buttons after a stage that the player has won alone. */
export function exitsAfterWin(map: MapInfo | null | undefined): Exits {
  // An unknown map or one under test keeps this default, and no ticket is looked at.
  const exits = { again: true, next: false };
  if (!map || battleServerData.isMapTest) return exits;
  const { mapId, mapType } = map;
  // Holds only while the pass count is still zero and the role's sea god map has a higher id than
  // the one just won.
  const hasNewSeaGod =
    roleValue(ROLE_BASE_ID.SEA_GOD_PASS_COUNT) === 0 && roleValue(ROLE_BASE_ID.SEA_GOD_MAP_ID) > mapId;
  if (mapType === MAP_TYPE.SEA_GOD && hasNewSeaGod) Object.assign(exits, { again: false, next: true });

  const next = nextMapOf(mapId);
  if (next) {
    // `||=` keeps a `next` that the sea god rule has already set. A kind in neither list gets no
    // `next` from here.
    exits.next ||= LEADS_ON_WHEN_OPEN.includes(mapType)
      ? battleServerData.checkMapOpenStatus(next)
      : LEADS_ON.includes(mapType);
    // Applies to the sea god's `next` as well, but only if a following map was found at all.
    exits.next &&= isOnChapterMap(next);
    if (mapType === GUILD_EXPEDITION) exits.again = false;
  }
  if (WON_ONCE.includes(mapType)) exits.again = false;
  // A missing ticket overrules everything above. After a win on VOLCANO whose next map is on the
  // chapter map, one ticket left gives only `next`, and none left gives neither button.
  return hasTicket(mapType) ? exits : { again: false, next: false };
}

/** Whether the player can pay for another map of this kind, if such maps cost a ticket. */
export function hasTicket(mapType: number): boolean {
  // Compared with `undefined`, because a kind without an entry costs nothing, while an entry whose
  // role value is 0 must refuse.
  const tickets = TICKETS[mapType];
  return tickets === undefined || roleValue(tickets) > 0;
}

export const hasFusionUpgrade = (): boolean => baseData.dottedPlaces(FormPath.FUSION_MODEL_FORM).length > 0;

/** Moves an automatic run on to its next map, or ends it. True while it goes on. */
export function advanceAutoRun(isStageWon: boolean): boolean {
  const { autoRun } = battleServerData;
  // A lost stage, no run, a run with a task and the end of the maps all give a falsy value here,
  // and each of them clears the run below. The step starts from the run's own map, not from the
  // result's.
  const next = isStageWon && autoRun && !autoRun.task && mapAfterRun(autoRun.mapId);
  battleServerData.autoRun = next ? { mapId: next.mapId } : null;
  return Boolean(next);
}

function mapAfterRun(mapId: number): MapInfo | null {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  // An unknown map matches neither end, so the decision is then left to `nextMapOf`.
  const isLast = map?.chapterId === LAST_STAGE.chapterId && map.index === LAST_STAGE.index;
  const isTop = map?.mapType === MAGIC_TOWER && map.index >= MAGIC_TOWER_MAX_COUNT;
  return isLast || isTop ? null : nextMapOf(mapId);
}

// ---------------------------------------------------------------- the guild's battles

export interface Verdict {
  code: GAME_CODE;
  desc: string;
}

const ALLOWED: Verdict = { code: GAME_CODE.SUCCESS, desc: '' };
const refused = (label: string): Verdict => ({ code: GAME_CODE.FAILED, desc: analysesConfig.getLabelById(label) });
/**
 * Holding exactly the required number is enough.
 */
const canPay = (entry: { propID: string; propCount: number }) => ownedCount(entry.propID) >= entry.propCount;

/** Whether the guild's boss can be fought anew. */
export async function checkBattleBossInfo(): Promise<Verdict> {
  const boss = await logicClient.ApiRequestStartGuildBossBattle();
  // `null` is told apart from other empty answers: it means that there is no such activity, and
  // the rest count as an error.
  if (!boss) return refused(boss === null ? 'activity_id_not_exist' : 'error');
  const now = systemTimeMgr.systemTime;
  // Adds a time of day to the start of the current day, so both limits fall on the same day as
  // `now`. With limits of 20:00 and 21:00, a battle may still start at exactly 21:00.
  const today = (time: string) => TimeUtil.systemZeroTime(0, now) + TimeUtil.formatHourTimeStr(time);
  if (now < today(boss.startData) || now > today(boss.endData)) return refused('activity_time_end');
  // Payment is checked ahead of the remaining bosses, so a player short of both is told about the
  // prop.
  if (!canPay(boss)) return refused('battle_prop_not_enough');
  return guildServerData.getGuildBossCountById(boss.uniqueId) > 0 ? ALLOWED : refused('activity_time_end');
}

export function checkGuildExpeditionInfo(map: MapInfo | null | undefined): Verdict {
  if (!map) return ALLOWED;
  // The lookup takes the chapter's id here, despite its name.
  const expedition = analysesGuildConfig.getGuildExpeditionInfoByMapId(map.chapterId);
  if (!expedition) return refused('activity_id_not_exist');
  if (!canPay(expedition)) return refused('battle_prop_not_enough');
  const building = guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.EXPEDITION);
  const reach = building && analysesGuildConfig.getGuildExpeditionInfoByLevel(building.level);
  // Without the building or an entry for its level there is no limit. Otherwise the chapter must
  // be listed for that level.
  const isInReach = !reach || reach.arrChapterIdList.some(({ chapterId }) => chapterId === map.chapterId);
  return isInReach ? ALLOWED : refused('battle_map_not_exist');
}
