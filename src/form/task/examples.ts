/*
 * Gallery examples that open the task form on one of its tabs. The last one also hides the task
 * list and shows the strip of active awards in its place.
 */
import { hide, PanelHost } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Examples } from '../../gallery/examples';
import { TaskActiveAward } from './TaskActiveAward';

async function onTab(tab: number) {
  const form = (await formMgr.openFormPath(FormPath.TASK_FORM))!;
  form.updateSelectMenu(tab);
  return form;
}

export default {
  'TaskForm.daily': () => onTab(0),
  'TaskForm.growth': () => onTab(1),
  'TaskForm.weekly': () => onTab(2),
  'TaskForm.points': () => onTab(3),
  async TaskActiveAward() {
    const { taskListNode } = await onTab(0);
    hide(taskListNode);
    // The list's parent hosts the strip, so the form has to be open first.
    const strip = await new PanelHost(taskListNode.parent!).show(TaskActiveAward);
    await strip?.initActiveAwardInfo(0);
  },
} satisfies Examples;
