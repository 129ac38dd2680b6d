/*
 * Walks the running client along the ways into and out of the collection book, and judges them by
 * the screens and texts that show. The town cases tap a button and compare the open screens before
 * and after, while the help cases start from a guide entry. The book cases open one shelf of the
 * book, choose an entry by its index and then look at the ways offered for it. Each test works on
 * a session of its own.
 */
import { expect, test } from 'vitest';
import { THINGS, TRINKETS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { formMgr } from '../../../src/core/formMgr';
import { guideData, MISS_HELP_DATA } from '../../../src/data/guide';
import { AWARD_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { CollectShelf } from '../../../src/form/collect/CollectShelf';
import { equipIDs, gemIDs } from '../../../src/form/collect/collectables';
import { firstGemOf } from '../../../src/form/role/equipment';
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
  // Both lists are sorted because only the set of open screens counts, not their order.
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
  // The target's text can show before the old screens have gone. The exact comparison below would
  // fail on a leftover, so they get a moment to close.
  await me.wait(0.6);
  expect(me.screens().sort()).toEqual(screens);
});

test('the book names no ways to what only the goddess forges', async () => {
  const me = await openAs('demo');
  const book = await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM, AWARD_TYPE.EQUIP_COLLECT));
  // The shelf takes an index into equipIDs(), not an id, so the id is looked up first. The coat is
  // the counter-check: it shows that the heading can appear at all.
  const waysTo = async ({ modelID }: { modelID: string }) => {
    await me.finish((book!.panels.current as CollectShelf).updateModelInfo(equipIDs().indexOf(modelID)));
    return me.texts().includes('获取途径');
  };
  expect([await waysTo(THINGS.winterCoat), await waysTo(TRINKETS.ring)]).toEqual([true, false]);
});

test.each([
  [PROPS.fireGem, '冰火兑换', 'ActivityExchangeForm'],
  [PROPS.strongGem, '返场消费券', 'HistoryActivityForm'],
])('the book leads the gem %s to its activity %s', async (gemID, activity, screen) => {
  const me = await openAs('demo');
  const book = await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM, AWARD_TYPE.GEM_COLLECT));
  await me.wait(0.5);
  // The shelf's ids are not the gem ids of the table above, so each is turned into its first gem
  // before comparing.
  const index = gemIDs().findIndex((id) => firstGemOf(id) === gemID);
  await me.finish((book!.panels.current as CollectShelf).updateModelInfo(index));
  await me.tap(activity);
  await me.wait(0.5);
  expect(me.screens()).toContain(screen);
});
