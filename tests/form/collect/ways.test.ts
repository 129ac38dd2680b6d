import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { guideData, MISS_HELP_DATA } from '../../../src/data/guide';
import { AWARD_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import { openAs } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { tapInTown } from '../stages/journey';

const WAYS = [
  ['collectNode', 'CollectForm'],
  ['cookeryNode', 'CookeryForm'],
  ['trainNode', 'TrainSkillForm'],
] as const;

test.each(WAYS)('the town’s %s opens %s, and its close button leads back', async (button, screen) => {
  const { me } = await inTown();
  const town = me.screens();
  await tapInTown(me, button);
  expect(me.screens()).toContain(screen);
  await me.tap('closeBtn', me.find(screen));
  expect({ screens: me.screens().sort(), faults: me.faults() }).toEqual({ screens: town.sort(), faults: [] });
});

test.each([
  ['训练', ['CurrencyView', 'TrainSkillForm'], '下一等级'],
  ['收集册', ['CollectForm'], '收藏进度'],
])('the help page about %s leads there, and gets out of the way', async (subject, screens, text) => {
  const me = await openAs('demo');
  await me.finish(guideData.show(MISS_HELP_DATA.find(({ talk }) => talk?.startsWith(subject))));
  await me.wait(1);
  await me.tap('立即前往');
  await me.until(() => me.texts().includes(text));
  await me.wait(0.6);
  expect(me.screens().sort()).toEqual(screens);
});

test.each([
  ['a gem to the exchange that gives it', AWARD_TYPE.GEM_COLLECT, '冰火兑换', 'ActivityExchangeForm', '冰火炭换好东西'],
  ['a weapon to the forge', AWARD_TYPE.EQUIP_COLLECT, '女神-装备打造', 'GoddessForm', '打造'],
])('the book leads %s', async (_what, tab, source, screen, text) => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM, tab));
  await me.wait(0.5);
  await me.tap(source);
  await me.wait(0.5);
  expect({ isOpen: me.screens().includes(screen), texts: me.texts() }).toEqual({
    isOpen: true,
    texts: expect.arrayContaining([text]),
  });
});
