/** The words and lists of a result. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { MathUtil } from '../../../core/mathUtil';
import { minutesAndSeconds } from '../../../core/timeUtil';
import { guildServerData } from '../../../data/guildServerData';
import { heldCount, type PropRecord, propNameOf, propRecord } from '../../../data/items';
import { GAME_PROP_ID, MAP_TYPE, PROP_SUBTYPE } from '../../../define';
import type { BattleGameResultData } from '../../../protocols/records';
import { guildBossOn } from '../../../scene/battle/scenes/fighter';

const PRECIOUS_PROPS: string[] = [GAME_PROP_ID.BROKEN_GOLD, '0x12502059'];
const PRECIOUS_KINDS: number[] = [PROP_SUBTYPE.GIFT_BAG, PROP_SUBTYPE.SKILL_BOOK];
/** Smaller ids are currencies. */
const FIRST_PROP_ID = 100;

export const levelUpText = (level: number): string => `恭喜您角色升级到Lv.${level}级`;

export function starConditionsText([, seconds, losses]: readonly number[]): string {
  const inTime = seconds === undefined ? '' : `2.通关时间小于${minutesAndSeconds(seconds)}`;
  const unharmed = losses === undefined ? '' : `3.损失卡牌不超过${losses}`;
  return `1.胜利通关${inTime}${unharmed}`;
}

/** Which conditions of the stars are met. The server sends only their number. The time tells which ones they are. */
export function metConditions(
  { passStar, passTime }: Pick<BattleGameResultData, 'passStar' | 'passTime'>,
  [, seconds = 0]: readonly number[],
): boolean[] {
  const isInTime = passStar > 2 || (passStar === 2 && passTime <= seconds);
  return [true, isInTime, passStar > (isInTime ? 2 : 1)];
}

/** Precious props come first, the others in the order of their kinds. */
export function sortedDrops(drops: Record<string, number>): PropRecord[] {
  return Object.entries(drops)
    .sort(([a], [b]) => rankOf(a) - rankOf(b))
    .map(([propID, count]) => propRecord(propID, count));
}

function rankOf(propID: string): number {
  const kind = analysesPropConfig.getPropInfoByID(propID)?.subType ?? 0;
  const isPrecious = PRECIOUS_PROPS.includes(propID) || PRECIOUS_KINDS.includes(kind);
  return isPrecious || MathUtil.hex2int(propID) < FIRST_PROP_ID ? 0 : kind;
}

/** What the guild has left for further battles. Empty on maps that are not the guild's. */
export function guildStockText({ mapType, mapId }: BattleGameResultData): string {
  const boss = mapType === MAP_TYPE.GUILD_BOSS && guildBossOn(mapId);
  if (boss) {
    // Who has lost his guild during the battle has none left.
    const left = Math.max(0, guildServerData.getGuildBossCountById(boss.uniqueId));
    return `${boss.startData} - ${boss.endData} ${leftText(boss.propID)}, 剩余BOSS:x${left}`;
  }
  const map = mapType === MAP_TYPE.GUILD_EXPEDITION && analysesChapterConfig.getMapInfoById(mapId);
  const expedition = map && analysesGuildConfig.getGuildExpeditionInfoByMapId(map.chapterId);
  return expedition ? leftText(expedition.propID) : '';
}

const leftText = (propID: string) => `剩余:${propNameOf(propID)}x${heldCount(propID)}`;
