/*
 * Gallery examples for the sea god's screens and for a battle on his current stage.
 */
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';

export default {
  SeaGodForm: () => formMgr.openFormPath(FormPath.SEA_GOD_FORM),
  async 'BattleForm.sea'() {
    // The form is opened only to learn the stage id, which can still be read after closing.
    const form = await formMgr.openFormPath(FormPath.SEA_GOD_FORM);
    form?.close();
    await openBattle(form!.seaGodMapId);
  },
  SeaActivityForm: () => formMgr.openFormPath(FormPath.SEA_ACTIVITY_FORM),
} satisfies Examples;
