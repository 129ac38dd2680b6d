import { expect, test } from 'vitest';
import { THINGS } from '../../../content/cast';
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
  {
    what: 'a gem to the exchange that gives it',
    tab: AWARD_TYPE.GEM_COLLECT,
    place: () => gemIDs().findIndex((id) => firstGemOf(id) === PROPS.fireGem),
    source: '冰火兑换',
    screen: 'ActivityExchangeForm',
    text: '冰火炭换好东西',
  },
  {
    what: 'a weapon to the forge',
    tab: AWARD_TYPE.EQUIP_COLLECT,
    place: () => equipIDs().indexOf(THINGS.blowpipe.modelID),
    source: '女神-装备打造',
    screen: 'GoddessForm',
    text: '打造',
  },
])('the book leads $what', async ({ tab, place, source, screen, text }) => {
  const me = await openAs('demo');
  const book = await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM, tab));
  await me.wait(0.5);
  await me.finish((book!.panels.current as CollectShelf).updateModelInfo(place()));
  await me.tap(source);
  await me.wait(0.5);
  expect(me.screens()).toContain(screen);
  expect(me.texts()).toEqual(expect.arrayContaining([text]));
});
