/*
 * Covers the screen during loading and reports progress in one of two ways: a single bar for
 * counted steps, or a row of bars for a team with the time it has taken. `showLoadingBar` picks
 * the way by whether members are given. The parts must be bound in `loadForm` before any progress
 * is shown.
 */
import { BaseForm, binder, listen } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { minutesAndSeconds } from '../../core/timeUtil';
import { FORM_TYPE, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Label, type Node, type ProgressBar, register, view } from '../../engine';
import { coverView } from '../welcome/wall';
import { showProgress } from './loading/progress';
import { type TeamMemberStatus, TeamProgressBar } from './loading/TeamProgressBar';

/** Covers everything while the town or a battle loads. Shown by `showLoadingScene` of `formMgr`. */
export class LoadingScene extends BaseForm {
  static override prefabPath = FormPath.LOADING_SCENE;
  override formType = FORM_TYPE.SCENE_LOADING;
  override canDestroy = false;

  bgNode!: Node;
  descText!: Label;
  progressNode!: Node;
  loadProgressBar!: ProgressBar;
  /** The filled part of `loadProgressBar`. */
  loadingBar!: Node;
  loadingText!: Label;
  catBar!: Node;
  loadingTimeText!: Label;
  /** A bar for every member of a team. */
  teamProgressNode!: Node;

  override loadForm(): void {
    this.loadingBar = this.loadProgressBar.bar!.node;
    // The prefab keeps the parts of these bars from being bound to the screen, so each bar has to
    // be bound on its own.
    for (const bar of this.teamBars) binder.bindComponent(bar);
  }

  override initForm(): void {
    this.hideTeam();
  }

  override onEnable(): void {
    listen(this, { resize: this.fillWindow }, view);
    // Listening covers later changes of the window; the present size has to be applied once here.
    this.fillWindow();
  }

  private fillWindow(): void {
    coverView(this.bgNode);
  }

  override onDisable(): void {
    baseTips.goOn();
  }

  /** If `members` are given, `done` is how long the team has been loading, in seconds. */
  override showLoadingBar(text: string, done = 0, total = 0, members?: TeamMemberStatus[]): void {
    if (typeof text !== 'string') return;
    this.descText.text = text;
    // Clears the time that an earlier call for a team may have left.
    this.loadingTimeText.text = '';
    if (!members) {
      this.progress(done, total);
      this.hideTeam();
      return;
    }
    // An empty list hides the row, though the time is still shown.
    this.teamProgressNode.active = members.length > 0;
    this.loadingTimeText.text = minutesAndSeconds(done);
    // Goes through the bars, not the members: with 2 members and 4 bars, the last two bars receive
    // null. Members beyond the number of bars are not shown.
    this.teamBars.forEach((bar, i) => {
      void bar.updateItem(members[i] ?? null);
    });
  }

  progress(done: number, total: number): void {
    showProgress(this, done, total);
  }

  closeView(): true {
    return formMgr.closeForm(LoadingScene);
  }

  private get teamBars(): TeamProgressBar[] {
    return this.teamProgressNode.findComponents(TeamProgressBar);
  }

  private hideTeam(): void {
    this.teamProgressNode.active = false;
    // Switching off each bar too means that showing the row again does not by itself bring back
    // the bars of an earlier team.
    for (const bar of this.teamBars) bar.node.active = false;
  }
}
register('LoadingScene', LoadingScene);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.LOADING_SCENE]: LoadingScene;
  }
}
