import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';
import { nextIsland } from './season';

const hub = () => formMgr.openFormPath(FormPath.FUSION_FORM);

export default {
  FusionForm: hub,
  FusionMapForm: () => formMgr.openFormPath(FormPath.FUSION_MAP_FORM, nextIsland()!),
  FusionModelForm: () => hub().then(() => formMgr.openFormPath(FormPath.FUSION_MODEL_FORM)),
  FusionTaskForm: () => formMgr.openFormPath(FormPath.FUSION_TASK_FORM),
} satisfies Examples;
