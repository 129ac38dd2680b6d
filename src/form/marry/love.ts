/** Marriage, love levels and the costs of a wedding, as the screens for couples need them. */
import { analysesGameConfig } from '../../config/analysesGameConfig';
import type { LovePassMapInfo, WeddingInfo } from '../../config/records/game';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { DAY, dateText } from '../../core/timeUtil';
import { roleValue } from '../../data/roleServerData';
import { DIST_COST_TYPE_NAME, ROLE_BASE_ID } from '../../define';

const { MARRY_LOVE_UIN, MARRY_LOVE_POINT, MARRY_WEDDING_TIME } = ROLE_BASE_ID;

export const isMarried = () => roleValue(MARRY_LOVE_UIN) !== 0;

export const loveLevel = () => analysesGameConfig.getLoveLevelInfoByPoint(roleValue(MARRY_LOVE_POINT));

/** Whether the couple's love level is high enough for this dungeon. */
export const isDungeonOpen = ({ passLoveLevel }: LovePassMapInfo) => (loveLevel()?.loveLevel ?? 0) >= passLoveLevel;

export const gradeOf = (type: number | undefined) =>
  analysesGameConfig.getWeddingInfoList().find(({ weddingType }) => weddingType === type);

/**
 * The price of a wedding: one text for each currency. Each text begins with a space, so that they can just be joined.
 */
export const costsOf = ({ distCostCurrency }: WeddingInfo): string[] =>
  Object.entries(distCostCurrency).map(
    ([type, amount]) => ` ${DIST_COST_TYPE_NAME[Number(type)]}:${MathUtil.formatMoney(amount)}`,
  );

/**
 * The notice that a player sees for a day after his divorce. The server stores the time of the divorce in the field for
 * the time of the wedding.
 */
export function divorceNotice(): string | undefined {
  const time = roleValue(MARRY_WEDDING_TIME);
  if (isMarried() || !time || systemTimeMgr.systemTime >= time + DAY) return undefined;
  return `离婚24小时内不能结婚,离婚时间:${dateText(time)}`;
}
