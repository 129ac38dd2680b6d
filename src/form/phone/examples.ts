/*
 * Opens the two phone dialogs as examples for the gallery. VerifyCodeForm gets a bound number
 * first, because it sends its code to that number.
 */
import { formMgr } from '../../core/formMgr';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';

/**
 * Copies the role data and changes only the number, so role data must already be there.
 */
const bindNumber = () => roleServerData.setRoleData({ ...roleServerData.getRoleData()!, phoneNumber: '13800138000' });

export default {
  BindPhoneForm: () => formMgr.openFormPath(FormPath.BIND_PHONE_FROM),
  'BindPhoneForm.bound'() {
    bindNumber();
    return formMgr.openFormPath(FormPath.BIND_PHONE_FROM);
  },
  VerifyCodeForm() {
    bindNumber();
    return formMgr.openFormPath(FormPath.VERIFY_CODE_FROM);
  },
} satisfies Examples;
