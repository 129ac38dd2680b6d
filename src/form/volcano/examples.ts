/*
 * Maps the names of examples to functions that open the volcano screens with fixed arguments, so
 * that each variant can be shown directly.
 */
import { formMgr } from '../../core/formMgr';
import { ACTIVITY_ID, CHAPTER_ID, MAP_TYPE } from '../../define';
import { ACTIVITY_INDEX, FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  VolcanoForm: () => formMgr.openFormPath(FormPath.VOLCANO_FORM, MAP_TYPE.VOLCANO),
  'VolcanoForm.snow': () => formMgr.openFormPath(FormPath.VOLCANO_FORM, MAP_TYPE.SNOW, CHAPTER_ID.SNOW_CASTLE),
  // Both ranking examples pass the same activity and differ only in the index within it.
  VolcanoRankForm: () =>
    formMgr.openFormPath(FormPath.VOLCANO_RANK_FORM, ACTIVITY_ID.PASS_RANK, ACTIVITY_INDEX.PASS_RANK.VOLCANO),
  'VolcanoRankForm.season': () =>
    formMgr.openFormPath(FormPath.VOLCANO_RANK_FORM, ACTIVITY_ID.PASS_RANK, ACTIVITY_INDEX.PASS_RANK.FUSION),
} satisfies Examples;
