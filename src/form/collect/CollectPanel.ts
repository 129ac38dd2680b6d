import { BinderForm, binder, onTap, setShown } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { AWARD_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import type { Button, Label, Node, ProgressBar } from '../../engine';
import { isCollected } from './collectables';

/** The base of the book's pages. A button leads to the awards of the page's tab. */
export abstract class CollectPanel extends BinderForm {
  awardBtn: Button | null = null;
  redDotNode: Node | null = null;
  collectProgressBar: ProgressBar | null = null;
  collectCountLabel: Label | null = null;

  /** The tab that the page shows now. */
  awardType = AWARD_TYPE.TOTAL_COLLECT;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.awardBtn, () => formMgr.openFormPath(FormPath.COLLECT_AWARD_FORM, this.awardType));
  }

  /** Called each time the page's tab is chosen. */
  updateCollectAwardInfo(awardType: AWARD_TYPE): void {
    this.awardType = awardType;
    this.fill();
  }

  protected abstract fill(): void;

  /** Draws what the player has collected. Called on any news from the server, with the tabs that have a red dot. */
  draw(dotted: readonly number[]): void {
    setShown(dotted.includes(this.awardType), this.redDotNode);
  }

  protected showCount(ids: readonly string[]): void {
    const collected = ids.filter(isCollected).length;
    this.collectCountLabel!.text = `${collected}/${ids.length}`;
    this.collectProgressBar!.progress = ids.length ? collected / ids.length : 0;
  }
}
