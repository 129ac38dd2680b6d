/*
 * Opens the privilege form for the gallery, once as it is and once with a privilege running.
 */
import { formMgr } from '../../core/formMgr';
import { ROLE_PRIVILEGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { logicClient } from '../../net/LogicClient';

export default {
  PrivilegeForm: () => formMgr.openFormPath(FormPath.PRIVILEGE_FORM),
  async 'PrivilegeForm.running'() {
    // Awaited before opening, so that the form starts with the privilege active.
    await logicClient.ApiUseDailyPrivilege(ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE);
    return formMgr.openFormPath(FormPath.PRIVILEGE_FORM);
  },
} satisfies Examples;
