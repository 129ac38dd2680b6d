/*
 * Lists the guild's weekly tasks for the player and counts how many prizes he has taken.
 * bindComponent creates the list and must finish before updateGuildActivityTask draws into it.
 */
import { BinderForm, binder, follow } from '../../../components/base';
import { type ScrollList, setUpList } from '../../../components/list';
import { analysesTaskConfig } from '../../../config/analysesTaskConfig';
import type { TaskInfo } from '../../../config/records/task';
import { guildTaskLevel } from '../../../data/guildLevels';
import { guildServerData } from '../../../data/guildServerData';
import { roleServerData } from '../../../data/roleServerData';
import { taskServerData } from '../../../data/taskServerData';
import { DIST_GUILD_BUILDING_NAME, GUILD_BUILDING_ID, TASK_STATUS, TASK_TYPE } from '../../../define';
import { type Label, type Node, register } from '../../../engine';
import { GuildTaskListItem } from './GuildTaskListItem';

/** The guild's weekly tasks. What the player has donated to the task building decides which ones he gets. */
export class GuildTaskItem extends BinderForm {
  titleLabel!: Label;
  buildingLabel!: Label;
  taskListNode!: Node;
  taskList!: ScrollList<TaskInfo | null>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.taskList = await setUpList(this.taskListNode, GuildTaskListItem, { itemSpaceY: 5 });
  }

  updateGuildActivityTask(): Promise<void> {
    return follow(this, this.draw);
  }

  private draw(): void {
    // The config picks the tasks by type, by the player's base values and by guildTaskLevel(),
    // which is separate from the building's level shown in the label below.
    const tasks = analysesTaskConfig.getAcceptTaskAwardByType(
      TASK_TYPE.GUILD_WEEKLY_TASK,
      roleServerData.getRoleBaseValues(),
      guildTaskLevel(),
    );
    // Only tasks whose prize was taken count: with 5 tasks, 2 of them in the status AWARDED, the
    // title ends in (2/5). A task that is done but not yet collected isn't included.
    const taken = tasks.filter(({ taskId }) => taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.AWARDED);
    this.taskList.replaceListData(tasks);
    this.titleLabel.text = `公会每周任务:(${taken.length}/${tasks.length})`;
    const building = guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.TASK);
    // Without the building the label keeps the text it had.
    if (building) this.buildingLabel.text = `Lv.${building.level} ${DIST_GUILD_BUILDING_NAME[building.buildingId]}`;
  }
}
register('GuildTaskItem', GuildTaskItem);
