/** What the town has to tell of its servers. It is the message overlay's to show; a build without one makes toasts of it. */
import { formMgr } from '../../core/formMgr';
import { CLIENT_MESSAGE_FORM_TYPE, FORM_EVENT, FormPath } from '../../define/constant';
import { slideTips } from '../../form/tips/slideTips';

const tell = (text: string) => formMgr.hasForm(FormPath.SYSTEM_MESSAGE_FROM) || slideTips.addTips(text);

export const NOTICES = {
  [FORM_EVENT.CLIENT_MESSAGE_INFO]: (kind: number, text: string) =>
    kind === CLIENT_MESSAGE_FORM_TYPE.ERROR && tell(text),
  [FORM_EVENT.SYSTEM_GROUP_MAINTAIN]: ({ message }: { message: string }) => tell(message),
};
