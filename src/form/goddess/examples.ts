import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

export default {
  'GoddessForm.challenge': () => formMgr.openFormPath(FormPath.GODDESS_FORM),
  'GoddessForm.wishes': () => formMgr.openFormPath(FormPath.GODDESS_FORM, 4, 1),
  'GoddessForm.mantras': () => formMgr.openFormPath(FormPath.GODDESS_FORM, 4, 2),
  GoddessSelectCardForm: () => formMgr.openFormPath(FormPath.GODDESS_SELECT_CARD_FORM),
  'GoddessForm.forge': () => formMgr.openFormPath(FormPath.GODDESS_FORM, 2, 0),
  'GoddessForm.refine': () => formMgr.openFormPath(FormPath.GODDESS_FORM, 3, 1),
} satisfies Examples;
