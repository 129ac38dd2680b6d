/** What a shop asks of a buyer besides the price. What is missing is told at the tap, before anybody is asked to pay. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesGuildConfig } from '../../config/analysesGuildConfig';
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { battleServerData } from '../../data/battleServerData';
import { guildServerData } from '../../data/guildServerData';
import { roleValue, vipLevel } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ROLE_BASE_ID, SHOP_VERIFY_TYPE } from '../../define';

type Term = [isMet: (goal: number) => boolean, words: (goal: number) => string];

/** Any month card will do here: which of them opens which shelf is the server's to say. */
const hasMonthCard = () =>
  Object.values(DIST_MONTH_CARD_LEVEL).some(({ baseId }) => roleValue(baseId) >= systemTimeMgr.systemTime);

/** A guild that has outgrown the table has all of its levels. */
function guildLevel(): number {
  const guild = guildServerData.getGuildData();
  if (!guild) return 0;
  return analysesGuildConfig.getGuildContributionLevel(guild.contribution)?.level ?? Number.POSITIVE_INFINITY;
}

/** The server judges all others by itself. */
const TERMS: Partial<Record<number, Term>> = {
  [SHOP_VERIFY_TYPE.MAGIC_TOWER]: [
    (goal) => roleValue(ROLE_BASE_ID.MAGIC_TOWER_CHAPTER_INDEX) >= goal,
    (goal) => `魔塔通关${goal}层`,
  ],
  [SHOP_VERIFY_TYPE.PVP]: [
    (goal) => analysesMatchConfig.getRolePvpLevelByPoint(roleValue(ROLE_BASE_ID.PVP_POINT)) >= goal,
    (goal) => `竞技等级达到${goal}级`,
  ],
  [SHOP_VERIFY_TYPE.GUILD]: [(goal) => guildLevel() >= goal, (goal) => `公会等级达到${goal}级`],
  [SHOP_VERIFY_TYPE.MOUTH_CARD]: [hasMonthCard, () => '拥有周卡、月卡、季卡或年卡'],
  [SHOP_VERIFY_TYPE.VIP]: [(goal) => vipLevel() >= goal, (goal) => `vip等级达到${goal}级`],
  [SHOP_VERIFY_TYPE.PASS_MAP]: [
    (mapId) => battleServerData.getMapStarById(mapId) > 0,
    (mapId) => `通关“${analysesChapterConfig.getMapInfoById(mapId)?.mapName ?? mapId}”`,
  ],
};

/** Nothing when the player may buy it. */
export function missingTerms({ distVerifyType }: ShopPropInfo): string | undefined {
  const missing = Object.entries(distVerifyType).flatMap(([type, goal]) => {
    const [isMet, words] = TERMS[Number(type)] ?? [];
    return goal > 0 && isMet && !isMet(goal) ? words!(goal) : [];
  });
  return missing.length ? `${missing.join('，')}才能购买` : undefined;
}
