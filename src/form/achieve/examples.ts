/*
 * Opens the achievement form for the gallery in two states: with its defaults, and with 2 and 1.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  'AchieveForm.ready': () => formMgr.openFormPath(FormPath.ACHIEVE_FORM),
  'AchieveForm.underWay': () => formMgr.openFormPath(FormPath.ACHIEVE_FORM, 2, 1),
} satisfies Examples;
