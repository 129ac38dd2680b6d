/*
 * Maps names to functions that open the treasure screen for three of its types, and the screen of
 * the hidden activity. Each type is fixed when the table is built, but a form opens only when its
 * entry is called.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath, TREASURE_TYPE } from '../../define/client';
import type { Examples } from '../../gallery/examples';

const treasure = (type: TREASURE_TYPE) => () => formMgr.openFormPath(FormPath.TREASURE_FORM, type);

export default {
  TreasureForm: treasure(TREASURE_TYPE.PLAIN),
  'TreasureForm.ingots': treasure(TREASURE_TYPE.STRATEGY),
  'TreasureForm.hidden': treasure(TREASURE_TYPE.HIDDEN),
  HiddenActivityForm: () => formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM),
} satisfies Examples;
