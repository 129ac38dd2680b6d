/**
 * What a shop demands besides the price, such as a VIP level, and what a player has no use for. Players hear of it before
 * they are asked to pay. Whether they get the goods is for the server to say: it may look at other values than the tables.
 */
import { analysesMatchConfig } from '../../config/analysesMatchConfig';
import type { ShopPropInfo } from '../../config/records/game';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { guildLevel } from '../../data/guildLevels';
import { roleValue, vipLevel } from '../../data/roleServerData';
import { DIST_MONTH_CARD_LEVEL, ROLE_BASE_ID, SHOP_VERIFY_TYPE } from '../../define';
import { ask } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { uselessness } from './bagRoom';

type Term = [isMet: (goal: number) => boolean, words: (goal: number) => string];

/** True for any month card. The server checks whether it is the right one for these goods. */
const hasMonthCard = () =>
  Object.values(DIST_MONTH_CARD_LEVEL).some(({ baseId }) => roleValue(baseId) >= systemTimeMgr.systemTime);

/** Terms that are missing here are only checked by the server. */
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
};

/** What the player lacks for the goods, as far as the tables tell. Undefined if he lacks nothing. */
function missingTerms({ distVerifyType }: ShopPropInfo): string | undefined {
  const missing = Object.entries(distVerifyType).flatMap(([type, goal]) => {
    const [isMet, words] = TERMS[Number(type)] ?? [];
    return goal > 0 && isMet && !isMet(goal) ? words!(goal) : [];
  });
  return missing.length ? `${missing.join('，')}才能购买` : undefined;
}

/**
 * Calls `offer`, which asks the player to pay, unless he has no use for the goods. If he lacks something for them, he reads
 * what, and can go on all the same.
 */
export function offerOnTerms(goods: ShopPropInfo, offer: () => unknown): unknown {
  const useless = uselessness(goods.propID);
  if (useless) return baseTips.openView(useless);
  const missing = missingTerms(goods);
  return missing ? ask(missing, offer) : offer();
}
