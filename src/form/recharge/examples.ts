import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

export default {
  FirstRechargeForm: () => formMgr.openFormPath(FormPath.FIRST_RECHARGE_FROM, 2),
} satisfies Examples;
