import { formMgr, type Unopened } from '../core/formMgr';
import { FormPath } from '../define/client';
import { game, type Lost, timers } from '../engine';
import { logicClient } from '../net/LogicClient';
import { mainLine } from '../net/mainLine';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

/** All builds but the release have a global `dev`: there the cause is more often a mistake in the code. */
const reason = () =>
  'dev' in globalThis ? '内容无法加载，原因见浏览器控制台。' : '内容无法加载，可能是游戏已更新或断网。';
/** Screens without which the player cannot go on. What they would show is saved on the server already. */
const ENDS: readonly string[] = [FormPath.BATTLE_GAME_OVER_FORM];

/** The server has a second to show that the line still carries anything. */
const SIGN = { looks: 10, everyMs: 100 };

const restart = () => game.restart();

const isMessageOpen = () => formMgr.checkFormIsShowing(FormPath.BASE_TIPS);

/**
 * Whether the player has lost his line and will get it back. A file may fail before anybody has noticed, so the server is
 * asked for a sign.
 */
async function isLineGone(): Promise<boolean> {
  const wasLost = mainLine.isAwaited;
  mainLine.check();
  let { looks } = SIGN;
  do await timers.delay(SIGN.everyMs);
  while (mainLine.current?.isInDoubt && --looks);
  return (wasLost || mainLine.isLost) && !logicClient.isGivenUp;
}

/**
 * Offers to reload the page. Only that helps if an update has replaced a file, or if a script has failed to load. But
 * without a line the page would not come back, and a moment later the same tap may work.
 */
class ReloadOffer {
  private isUp = false;
  private isContentTold = false;

  async offer(what: Lost): Promise<void> {
    // An open message is not replaced: it may be the player's only way to go on.
    if (this.isUp || isMessageOpen()) return;
    // Missing pictures are told only once, since the player can go on without them. Missing screens are told each time.
    if (what === 'content' && this.isContentTold) return;
    this.isContentTold ||= what === 'content';
    this.isUp = true;
    const isInVain = await isLineGone();
    // Meanwhile `tellOfScreen` may have told it.
    if (!isMessageOpen()) await this.tell(isInVain);
    this.isUp = false;
  }

  private async tell(isInVain: boolean): Promise<void> {
    if (isInVain) slideTips.addTips(UNOPENED.failed);
    else if (await baseTips.ask(`${reason()}\n刷新页面后即可继续，现在刷新吗？`)) restart();
  }

  /** Tells the player if he cannot go on without this screen. Returns false if nothing has told him of the failure. */
  tellOfScreen(path: string): boolean {
    if (!ENDS.includes(path)) return this.isUp;
    void baseTips.openView(`${reason()}\n战斗结果已保存，请刷新页面继续。`, restart);
    return true;
  }
}

export const reloadOffer = new ReloadOffer();

const UNOPENED: Record<Unopened, string> = {
  missing: '该功能暂未开放',
  failed: '加载失败，请稍后再试',
  slow: '网络较慢，请稍后再试',
};

/** Tells the player why his tap has opened no screen. */
export function tellUnopened(reason: Unopened, path: string): void {
  if (reason !== 'failed' || !reloadOffer.tellOfScreen(path)) slideTips.addTips(UNOPENED[reason]);
}
