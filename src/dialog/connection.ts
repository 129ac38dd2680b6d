import { formMgr } from '../core/formMgr';
import { startAnew } from '../core/leavingPage';
import { battleServerData } from '../data/battleServerData';
import { GAME_CODE } from '../define';
import { FormPath } from '../define/client';
import { LOGIC_MESSAGE } from '../net/BaseClient';
import { logicClient } from '../net/LogicClient';
import type { RpcError } from '../net/rpc/error';
import { baseTips } from './messageBox';
import { refusalText } from './request';

export const reconnectForm = {
  openView: (text: string, doesTapHelp = true) =>
    formMgr.openFormPath(FormPath.RECONNECT_FORM, text, !isFighting(), doesTapHelp),
  /** Works even while the screen is still being loaded. */
  closeView: () => formMgr.closeFormPath(FormPath.RECONNECT_FORM),
};

/** What the player reads when a server has not answered, or not as a game server does: with a web page, for example. */
export const unansweredText = ({ code }: RpcError): string =>
  refusalText(code === 'TIMEOUT' ? GAME_CODE.TIME_OUT : GAME_CODE.SERVER_CONNECT_ERROR);

const LOG_IN_AGAIN = '检测到游戏网络不稳定，请重新登录游戏';

/** Whether the player is in the middle of a battle. It needs no connection, and its result is kept for the next login. */
const isFighting = () =>
  battleServerData.battleCurrentMapId !== 0 &&
  !battleServerData.isMapTest &&
  !formMgr.checkFormIsShowing(FormPath.LOADING_SCENE);

/** For a player whose battle has ended without a connection, after the client has stopped trying to reconnect. */
export const askToLogInForResult = () => baseTips.openView(`${LOG_IN_AGAIN}，这一局的战果登录后会送到`, startAnew);

/**
 * Tells the player that the connection is lost, is back, or has to be given up. The start page tells by itself why he doesn't
 * get in, and stays free: he may choose another server, or find this one elsewhere when he tries again.
 */
export function logicMessageInfo(kind: number, text: string): void {
  if (kind === LOGIC_MESSAGE.RECONNECTING && formMgr.checkFormIsShowing(FormPath.WELCOME_FORM)) return;
  // A server that has the line takes the player when it can, whatever he taps.
  if (kind === LOGIC_MESSAGE.RECONNECTING) void reconnectForm.openView(text, !logicClient.connected);
  else reconnectForm.closeView();
  if (kind !== LOGIC_MESSAGE.LOGIN_AGAIN) return;
  void baseTips.show({ text: LOG_IN_AGAIN, onSure: startAnew, ...(isFighting() && { unasked: 'connection' }) });
}
