import { BinderForm, binder, onTap } from '../../../components/base';
import { formMgr, type PathFor } from '../../../core/formMgr';
import { guildServerData } from '../../../data/guildServerData';
import type { ACTIVITY_ID } from '../../../define';
import type { Button, Label, Node } from '../../../engine';
import { firstActivity, rankingTimeText } from './rankings';

/** The base of the rankings of members and of guilds. Their prefab is `rankPanelPrefab(Class, …)`. */
export abstract class GuildRankPanel extends BinderForm {
  titleLabel!: Label;
  timeLabel!: Label;
  awardBtn!: Button;
  rankListNode!: Node;

  protected abstract activityId: ACTIVITY_ID;
  /** The path of the screen that shows what each place wins. */
  protected abstract awardFormPath: PathFor<[]>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.awardBtn, () => guildServerData.getGuildData() && formMgr.openFormPath(this.awardFormPath));
  }

  protected showActivity(): void {
    const running = firstActivity(this.activityId);
    if (!running) return;
    this.titleLabel.text = running.info.title;
    this.timeLabel.text = rankingTimeText(running);
  }
}
