/** From a task's button to its screen, the deed there, and the progress that it brings. */
import { afterEach, expect, test, vi } from 'vitest';
import { THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import { formMgr } from '../../../src/core/formMgr';
import { taskServerData } from '../../../src/data/taskServerData';
import { TASK_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { COMMON_WAYS, goToTask, TASK_WAYS } from '../../../src/form/task/goTo';
import { placeOf } from '../../../src/form/task/tasks';
import { openAs, type Session } from '../../play/openAs';
import { confirmBox, pieceOf, tapItem } from '../role/fixture';

const { ACTIVE, DEVELOP, WEEKLY, ACHIEVE } = TASK_TYPE;
const TABS = { [ACTIVE]: '每日任务', [DEVELOP]: '成长任务', [WEEKLY]: '每周任务' };

afterEach(() => void vi.mocked(Math.random).mockRestore?.());

const tasksOf = (type: number) => Object.values(analysesTaskConfig.getAcceptTaskByType(type)!);

async function pick(me: Session, ...places: number[]) {
  const cells = () => me.find('cardScrollViewNode').findComponents(CardGrid);
  for (const place of places) await me.tap(cells().find((cell) => cell.scrollItemIdx === place)!.node);
}

const DEEDS: [task: string, type: keyof typeof TABS, deed: (me: Session) => Promise<unknown>][] = [
  ['每日强化', ACTIVE, (me) => pick(me, 0, 1).then(() => me.tap('cardUpgradeBtn'))],
  [
    '每日采买',
    ACTIVE,
    async (me) => {
      await me.tap('道具');
      await me.tap(me.findAll('购买')[0]!);
      await me.tap('确定');
    },
  ],
  ['自己下厨', DEVELOP, (me) => pick(me, 0).then(() => me.tap('cardComposeBtn'))],
  [
    '画龙点睛',
    DEVELOP,
    async (me) => {
      await tapItem(me, THINGS.iceBlowpipe.modelID);
      await tapItem(me, PROPS.catGem);
      await confirmBox(me);
    },
  ],
];

test.each(DEEDS)('%s leads to where it is done, and then waits to be claimed', async (name, type, deed) => {
  const me = await openAs('demo', (player) => {
    pieceOf(player, THINGS.iceBlowpipe).gem0 = 1;
  });
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  await me.tap(TABS[type], me.find('baseMenuNode'));
  if (type === DEVELOP) {
    await me.tap('一键领取');
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tap(TABS[ACTIVE]);
    await me.tap(TABS[DEVELOP]);
  }
  await me.tap('立即前往', me.find(`${name} `).parent!);
  await me.wait(0.6);
  vi.spyOn(Math, 'random').mockReturnValue(0);
  await deed(me);
  const { taskId } = tasksOf(type).find(({ taskName }) => taskName === name)!;
  expect([taskServerData.getTaskDataById(taskId)?.complete, me.faults()]).toEqual([1, []]);
});

test('the button of every task and achievement opens a screen', async () => {
  const me = await openAs('demo');
  const astray: string[] = [];
  for (const task of [ACTIVE, DEVELOP, WEEKLY, ACHIEVE].flatMap(tasksOf)) {
    await me.finish(goToTask(placeOf(task, task.taskType === ACHIEVE ? COMMON_WAYS : TASK_WAYS)));
    if (!me.screens().length || me.faults().length) astray.push(task.taskDesc);
    formMgr.destroyAllForm();
    await me.wait();
  }
  expect([astray, me.toasts, me.faults()]).toEqual([[], [], []]);
});
