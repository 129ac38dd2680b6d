/*
 * Plays tasks from the task window to their completion. Each entry of DEEDS names a task, its tab
 * and a deed that begins on the screen which the task's own button has opened. The shared test
 * follows that button, performs the deed and then expects the task data to say complete, without
 * faults.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS, type FoodName, THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import { formMgr } from '../../../src/core/formMgr';
import { taskServerData } from '../../../src/data/taskServerData';
import { TASK_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { openAs, type Session } from '../../play/openAs';
import { confirmBox, pieceOf, tapItem } from '../role/fixture';

const { ACTIVE, DEVELOP, WEEKLY } = TASK_TYPE;
const TABS = { [ACTIVE]: '每日任务', [DEVELOP]: '成长任务', [WEEKLY]: '每周任务' };

// The optional call covers a test that failed before it put the spy in place, when Math.random is
// still the plain function.
afterEach(() => void vi.mocked(Math.random).mockRestore?.());

const tasksOf = (type: number) => Object.values(analysesTaskConfig.getAcceptTaskByType(type)!);

async function pick(me: Session, ...foods: FoodName[]) {
  // The cells are looked up again for each food, so a list that the previous tap has redrawn is
  // read as it now stands.
  const cells = () => me.find('cardScrollViewNode').findComponents(CardGrid);
  for (const food of foods) await me.tap(cells().find(({ modelID }) => modelID === FOOD_IDS[food])!.node);
}

const DEEDS: [task: string, type: keyof typeof TABS, deed: (me: Session) => Promise<unknown>][] = [
  ['每日强化', ACTIVE, (me) => pick(me, 'xiaolong', 'stove').then(() => me.tap('cardUpgradeBtn'))],
  [
    '每日采买',
    ACTIVE,
    async (me) => {
      await me.tap('道具');
      await me.tap('购买', me.find('火候手记').parent!);
      await me.tap('确定');
    },
  ],
  ['自己下厨', DEVELOP, (me) => pick(me, 'stove').then(() => me.tap('cardComposeBtn'))],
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
  // Growth tasks that already wait are claimed first. The award window is closed so that the tabs
  // can be tapped, and going to the daily tab and back draws the list anew.
  if (type === DEVELOP) {
    await me.tap('一键领取');
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    await me.tap(TABS[ACTIVE]);
    await me.tap(TABS[DEVELOP]);
  }
  // The label spells the name with a trailing space. The tap is confined to that row because other
  // rows can carry the same button text.
  await me.tap('立即前往', me.find(`${name} `).parent!);
  await me.wait(0.6);
  // Random draws are pinned to their lowest value just before the deed, so its outcome does not
  // depend on luck.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  await deed(me);
  const { taskId } = tasksOf(type).find(({ taskName }) => taskName === name)!;
  expect({ complete: taskServerData.getTaskDataById(taskId)?.complete, faults: me.faults() }).toEqual({
    complete: 1,
    faults: [],
  });
});
