import { onTap } from '../../../components/base';
import { analysesTaskConfig } from '../../../config/analysesTaskConfig';
import type { TaskInfo } from '../../../config/records/task';
import { FormPath } from '../../../define/client';
import { register } from '../../../engine';
import { goToTask } from '../../task/goTo';
import { TaskListItem } from '../../task/TaskListItem';
import { placeOf, singleScriptOf } from '../../task/tasks';

/** A weekly task of the guild. Its text comes from the task's script, and its button closes the guild's screen. */
export class GuildTaskListItem extends TaskListItem {
  override bindComponent(): void {
    super.bindComponent();
    onTap(this.gotoBtn, () => this.onClickGoTo());
  }

  /** Tasks that are done anywhere lead nowhere. */
  private onClickGoTo(): unknown {
    const place = this.itemData && placeOf(this.itemData);
    return place && goToTask(place, FormPath.GUILD_FORM);
  }

  override updateItem(task: TaskInfo | null, index: number): Promise<unknown> {
    const drawn = super.updateItem(task, index);
    const script = this.itemData && singleScriptOf(this.itemData);
    if (script) this.descLabel.text = analysesTaskConfig.formateTaskDesc(script);
    return drawn;
  }
}
register('GuildTaskListItem', GuildTaskListItem);
