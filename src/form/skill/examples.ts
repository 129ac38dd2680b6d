/*
 * Opens the skill training screen for the gallery: as it is, with the 'fresh' account, or at the
 * first card in `pupils` order whose record is trained past the top.
 */
import { formMgr } from '../../core/formMgr';
import { TRAINED_PAST_TOP } from '../../define';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { pupils, recordOf } from './training';

const open = () => formMgr.openFormPath(FormPath.TRAIN_SKILL_FORM);

export default {
  TrainSkillForm: open,
  'TrainSkillForm.pastTop': async () =>
    (await open())?.updateTrainInfo(pupils().findIndex((info) => recordOf(info)?.trainType === TRAINED_PAST_TOP)),
  'TrainSkillForm.beginner': { account: 'fresh', show: open },
} satisfies Examples;
