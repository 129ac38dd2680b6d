import { formMgr } from '../../core/formMgr';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';

const tab = (awardType: AWARD_TYPE) => () => formMgr.openFormPath(FormPath.COLLECT_FORM, awardType);

export default {
  'CollectForm.overview': tab(AWARD_TYPE.TOTAL_COLLECT),
  'CollectForm.foods': tab(AWARD_TYPE.CARD_COLLECT),
  'CollectForm.mice': tab(AWARD_TYPE.ENEMY_COLLECT),
  'CollectForm.equipment': tab(AWARD_TYPE.EQUIP_COLLECT),
  'CollectForm.gems': tab(AWARD_TYPE.GEM_COLLECT),
  'CollectForm.talents': tab(AWARD_TYPE.ATTR_COLLECT),
  'CollectForm.stories': tab(AWARD_TYPE.STORY_COLLECT),
  CollectAwardForm: () => formMgr.openFormPath(FormPath.COLLECT_AWARD_FORM, AWARD_TYPE.CARD_COLLECT),
} satisfies Examples;
