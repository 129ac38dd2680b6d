import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

export default {
  SeaGodForm: () => formMgr.openFormPath(FormPath.SEA_GOD_FORM),
  SeaActivityForm: () => formMgr.openFormPath(FormPath.SEA_ACTIVITY_FORM),
} satisfies Examples;
