import { formMgr } from '../../core/formMgr';
import { game } from '../../engine';
import { LOGIC_MESSAGE } from '../../net/ServerClient';
import { baseTips } from './BaseTips';
import { reconnectForm } from './ReconnectForm';

/** Tells the player that the connection is lost, is back, or has to be given up. */
export function logicMessageInfo(kind: number, text: string): void {
  if (kind === LOGIC_MESSAGE.RECONNECTING) reconnectForm.openView(text);
  else reconnectForm.closeView();
  if (kind === LOGIC_MESSAGE.LOGIN_AGAIN) baseTips.openView('检测到游戏网络不稳定，请重新登录游戏', startAnew);
}

function startAnew(): void {
  formMgr.destroyAllForm();
  game.restart();
}
