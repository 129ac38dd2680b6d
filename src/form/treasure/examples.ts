import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

const treasure = (type: number) => () => formMgr.openFormPath(FormPath.TREASURE_FORM, type);

export default {
  TreasureForm: treasure(0),
  'TreasureForm.ingots': treasure(1),
  'TreasureForm.hidden': treasure(2),
  HiddenActivityForm: () => formMgr.openFormPath(FormPath.HIDDEN_ACTIVITY_FORM),
} satisfies Examples;
