/*
 * Gives the gallery functions that open the wheel screens, one of them with a wish already made.
 */
import { formMgr } from '../../core/formMgr';
import { WISH_AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  HappyAwardForm: () => formMgr.openFormPath(FormPath.HAPPY_AWARD_FORM),
  HappyAwardHelpForm: () => formMgr.openFormPath(FormPath.HAPPY_AWARD_HELP_FORM),
  HappyExchangeForm: () => formMgr.openFormPath(FormPath.HAPPY_EXCHANGE_FORM),
  WishAwardForm: () => formMgr.openFormPath(FormPath.WISH_AWARD_FORM),
  // Calls the button's handler directly, so it goes through the same checks and request as a tap.
  // If no form was opened, nothing is wished.
  async 'WishAwardForm.tenWishes'() {
    const form = await formMgr.openFormPath(FormPath.WISH_AWARD_FORM, WISH_AWARD_TYPE.SUPPER);
    await form?.onClickWishTenCount();
  },
} satisfies Examples;
