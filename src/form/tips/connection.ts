import { formMgr } from '../../core/formMgr';
import { startAnew } from '../../core/leavingPage';
import { FormPath } from '../../define/constant';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import { baseTips } from './messageBox';
import { ReconnectForm } from './ReconnectForm';

export const reconnectForm = {
  openView: (text: string) => formMgr.openForm(ReconnectForm, text),
  /** Works even while the screen is still being loaded. */
  closeView: () => formMgr.closeFormPath(FormPath.RECONNECT_FORM),
};

/** Tells the player that the connection is lost, is back, or has to be given up. */
export function logicMessageInfo(kind: number, text: string): void {
  if (kind === LOGIC_MESSAGE.RECONNECTING) void reconnectForm.openView(text);
  else reconnectForm.closeView();
  if (kind === LOGIC_MESSAGE.LOGIN_AGAIN) void baseTips.openView('检测到游戏网络不稳定，请重新登录游戏', startAnew);
}
