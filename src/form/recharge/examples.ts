/*
 * Offers the gallery an example that opens a first-recharge form with argument 2.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  FirstRechargeForm: () => formMgr.openFormPath(FormPath.FIRST_RECHARGE_FROM, 2),
} satisfies Examples;
