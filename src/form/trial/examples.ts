/*
 * Opens the trial screen as a gallery example, without a chosen stage.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default { TrialForm: () => formMgr.openFormPath(FormPath.TRIAL_FORM) } satisfies Examples;
