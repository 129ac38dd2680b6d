/*
 * Gives the gallery a ready-made call for both help screens, with an argument of the kind that
 * their `initForm` takes.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import type { Examples } from '../../gallery/examples';

export default {
  HelpListForm: () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.GUILD_HELP),
  // A bare file name: `HelpForm` puts the host before it and `.mp4` behind it.
  HelpForm: () => formMgr.openFormPath(FormPath.HELP_FORM, 'battle'),
} satisfies Examples;
