import { expect, test } from 'vitest';
import { activityServerData } from '../../src/data/activityServerData';
import { ROLE_BASE_ID } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { CALM_AFTER } from '../play/faults';
import { openAs } from '../play/openAs';

test('what a message told while the line broke is known when it is back', async () => {
  const me = await openAs('demo');
  me.line.tamper('down', 'logic/notify/NotifyUpdateWarOrderAwardData', () => {
    me.line.cut();
    return null;
  });
  me.player.changeValues({ [ROLE_BASE_ID.EXP]: 300 });
  await me.finish(logicClient.ApiGetCardLevelDataList());
  const known = () => activityServerData.getWarOrderAwardDataList().map(({ value }) => value);
  expect(known()).not.toContain(me.player.value(ROLE_BASE_ID.EXP));
  await me.wait(CALM_AFTER);
  expect(known()).toContain(me.player.value(ROLE_BASE_ID.EXP));
});
