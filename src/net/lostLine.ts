/** Who has lost his line may log in again before the server has noticed that, also after a reload of the page. */
import { local } from '../core/local';
import { TimeUtil } from '../core/timeUtil';
import type { RpcSocketClient } from './rpc/socketClient';

/** The device keeps it: the moment of the latest loss, by the device's date in seconds. */
const STORED_AS = 'lineLostAt';
/** Seconds after which every server has noticed that a line has ended. */
const NOTICED_AFTER = 16 * 60;

export const noteLostLine = (): void => local.setGlobalData(STORED_AS, TimeUtil.systemTime());

export const hasLostLineLately = (): boolean =>
  Math.abs(TimeUtil.systemTime() - (local.getGlobalData<number>(STORED_AS) ?? 0)) < NOTICED_AFTER;

/**
 * Whether the game's main server has yet to take the player back after a lost line. It may refuse him, since he plays on
 * another device now: from there, his lines to the other servers must not be taken away.
 */
export const comeback = { isAwaited: false };

/** The line to that server. It may have died together with another one, and nobody has noticed yet. */
export const mainLine = {
  current: null as RpcSocketClient | null,
  check(): void {
    this.current?.check();
  },
  get isLost(): boolean {
    return comeback.isAwaited || (this.current?.isInDoubt ?? false);
  },
};
