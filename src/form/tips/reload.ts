import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import { game, type Lost } from '../../engine';
import { baseTips } from './messageBox';

/** All builds but the release have a global `dev`: there the cause is more often a mistake in the code. */
const reason = () =>
  'dev' in globalThis ? '内容无法加载，原因见浏览器控制台。' : '内容无法加载，可能是游戏已更新或断网。';
/** Nothing leads on from where these should stand. They show what the server knows already. */
const ENDS: readonly string[] = [FormPath.BATTLE_GAME_OVER_FORM];

const restart = () => game.restart();

/** Offers to load the page anew: nothing else brings what an update has replaced, or a script that failed once. */
class ReloadOffer {
  private isUp = false;
  private isContentTold = false;

  async offer(what: Lost): Promise<void> {
    // Another question may be the player's only way on.
    if (this.isUp || formMgr.checkFormIsShowing(FormPath.BASE_TIPS)) return;
    // Without some pictures he can play on. A screen that he wants is another matter.
    if (what === 'content' && this.isContentTold) return;
    this.isContentTold ||= what === 'content';
    this.isUp = true;
    if (await baseTips.ask(`${reason()}\n刷新页面后即可继续，现在刷新吗？`)) restart();
    this.isUp = false;
  }

  /** Whether it tells of a screen that did not come. */
  covers(path: string): boolean {
    if (!ENDS.includes(path)) return this.isUp;
    void baseTips.openView(`${reason()}\n战斗结果已保存，请刷新页面继续。`, restart);
    return true;
  }
}

export const reloadOffer = new ReloadOffer();
