/*
 * Gives the gallery named ways to open the goddess screens, mostly GoddessForm with a given menu
 * and sub menu index.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath, GODDESS_TAB } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  'GoddessForm.challenge': () => formMgr.openFormPath(FormPath.GODDESS_FORM),
  'GoddessForm.wishes': () => formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.WISHES, 1),
  'GoddessForm.mantras': () => formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.WISHES, 2),
  async GoddessSelectCardForm() {
    // GoddessForm fetches the goddess cards when it opens, and the card form has no fetch of its
    // own, so it comes second.
    await formMgr.openFormPath(FormPath.GODDESS_FORM);
    return formMgr.openFormPath(FormPath.GODDESS_SELECT_CARD_FORM);
  },
  'GoddessForm.forge': () => formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.FORGE, 0),
  'GoddessForm.refine': () => formMgr.openFormPath(FormPath.GODDESS_FORM, GODDESS_TAB.REFINE, 1),
} satisfies Examples;
