/** Players can lock a card, so that it is never used up or sold. */
import { analysesConfig } from '../../config/analysesConfig';
import { roleServerData } from '../../data/roleServerData';
import { FormPath, MONTH_CARD_TAB } from '../../define/client';
import { ask } from '../../dialog/ask';
import { bringTo } from '../../dialog/leadTo';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardData } from '../../protocols/records';

const [UNLOCKED, LOCKED] = [0, 2];
const NEEDS_MONTH_CARD = '周/月/季/年卡用户才能使用此功能,强化卡牌,自动强化将不显示,是否购买月卡?';

export const isLocked = ({ setTradeFlag }: CardData) => setTradeFlag === LOCKED;

/** Call this before a card is given away. If it is locked, it stays, and the player is told. */
export function keepsLocked(card: CardData | undefined): boolean {
  const isKept = card !== undefined && isLocked(card);
  if (isKept) slideTips.addTips('这张卡牌锁定了，先解除锁定吧');
  return isKept;
}

export const offerMonthCard = (question: string) => ask(question, () => bringTo(FormPath.SHOP_FROM, MONTH_CARD_TAB));

/** Locks or unlocks a card. Only players with a month card can lock; everybody can unlock. */
export function toggleLock(button: Button | null, card: CardData): unknown {
  const isLocking = !isLocked(card);
  if (isLocking && roleServerData.getMonthLevel() <= 0) return offerMonthCard(NEEDS_MONTH_CARD);
  return request(button, () => logicClient.ApiLockCardData(card.uniqueId, isLocking ? LOCKED : UNLOCKED), {
    as: 'toast',
    lost: null,
    granted: () => slideTips.addTips(analysesConfig.getLabelById(isLocking ? 'card_lock' : 'card_un_lock')),
  });
}
