import { formMgr } from '../../core/formMgr';
import { heldCount, propNameOf } from '../../data/items';
import { ROLE_BASE_ID } from '../../define';
import { FormPath } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';

/**
 * Refills a counter that battles use up, whose number is also the id of a prop. Some servers put that prop into the bag:
 * the player is offered what he has there before anything is sold to him for real money.
 */
export const refill = (counter: ROLE_BASE_ID, buy: () => unknown): unknown =>
  heldCount(counter) > 0 ? formMgr.openFormPath(FormPath.GIFT_USE_FORM, `开启${propNameOf(counter)} `, counter) : buy();

export const refillVitality = (): unknown =>
  refill(ROLE_BASE_ID.PASS_VITALITY, () => leadTo(FormPath.DAILY_RECHARGE_FROM));
