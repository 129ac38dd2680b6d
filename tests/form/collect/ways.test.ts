import { expect, test } from 'vitest';
import { inTown } from '../../town/fixture';
import { tapInTown } from '../stages/journey';

test.each([
  ['collectNode', 'CollectForm'],
  ['cookeryNode', 'CookeryForm'],
  ['trainNode', 'TrainSkillForm'],
] as const)('the town’s %s opens %s, and its close button leads back', async (button, screen) => {
  const { me } = await inTown();
  const town = me.screens();
  await tapInTown(me, button);
  expect(me.screens()).toContain(screen);
  await me.tap('closeBtn', me.find(screen));
  expect([me.screens().sort(), me.faults()]).toEqual([town.sort(), []]);
});
