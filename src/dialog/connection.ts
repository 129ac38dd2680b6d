import { formMgr } from '../core/formMgr';
import { startAnew } from '../core/leavingPage';
import { battleServerData } from '../data/battleServerData';
import { FormPath } from '../define/client';
import { LOGIC_MESSAGE } from '../net/BaseClient';
import { baseTips } from './messageBox';

export const reconnectForm = {
  openView: (text: string) => formMgr.openFormPath(FormPath.RECONNECT_FORM, text, !isFighting()),
  /** Works even while the screen is still being loaded. */
  closeView: () => formMgr.closeFormPath(FormPath.RECONNECT_FORM),
};

const LOG_IN_AGAIN = '检测到游戏网络不稳定，请重新登录游戏';

/** Whether the player is in the middle of a battle. It needs no connection, and its result is kept for the next login. */
const isFighting = () =>
  battleServerData.battleCurrentMapId !== 0 &&
  !battleServerData.isMapTest &&
  !formMgr.checkFormIsShowing(FormPath.LOADING_SCENE);

/** For a player whose battle has ended without a connection, after the client has stopped trying to reconnect. */
export const askToLogInForResult = () => baseTips.openView(`${LOG_IN_AGAIN}，这一局的战果登录后会送到`, startAnew);

/** Tells the player that the connection is lost, is back, or has to be given up. */
export function logicMessageInfo(kind: number, text: string): void {
  if (kind === LOGIC_MESSAGE.RECONNECTING) void reconnectForm.openView(text);
  else reconnectForm.closeView();
  if (kind !== LOGIC_MESSAGE.LOGIN_AGAIN) return;
  void baseTips.show({ text: LOG_IN_AGAIN, onSure: startAnew, ...(isFighting() && { unasked: 'connection' }) });
}
