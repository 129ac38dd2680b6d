/** What players read of a maintenance of their server group. */
import { expect, test } from 'vitest';
import { accountServerData } from '../../src/data/accountServerData';
import { amiss, pressStart, startPage } from '../net/wholeGame';
import { cutOff } from '../play/legible';
import type { Session } from '../play/openAs';

/**
 * One entry for each text in a strip, so a second strip would show up as a longer list, and no
 * strip gives an empty one.
 */
const announced = (me: Session) => me.findAll('systemGroupMaintainNode').flatMap((strip) => me.texts(strip));

/** The server plans a maintenance, or calls it off by a time without begin and end. */
function plan(me: Session, maintainStartTime: number, maintainCompleteTime: number): void {
  // The notice carries the ids of the player's current group, so there must be a current group
  // when this is called.
  const { groupId, groupName, logicGroupId, openTime } = accountServerData.getCurrentGroup()!;
  const ids = { gameId: 1, platformId: 1, areaId: 1, groupId, groupName, logicGroupId, status: 0 };
  const times = { openTime, mergeTime: 0, updateTime: 0, createTime: 0, maintainStartTime, maintainCompleteTime };
  me.player.push('logic/notify/NotifyGameGroupMaintain', { gameGroupData: { ...ids, ...times } });
}

test('each maintenance is announced, also the first one and while the game loads, until it is called off', async () => {
  const me = await startPage();
  const { world } = me.player;
  // The plan is pushed while this frame is held in the tamper callback, so the notice reaches a
  // client that is still loading the town.
  me.line.tamper('down', 'logic/notify/LoadRoleComplete', (frame) => {
    plan(me, world.now() + 600, world.now() + 1200);
    return frame;
  });
  await pressStart(me);
  await me.until(() => !amiss(me).length);
  await me.wait(1);
  // A list of one: a notice shown twice fails as well as a missing one.
  const coming = [expect.stringContaining('进行维护,请宝宝及时下线')];
  expect(announced(me)).toEqual(coming);
  expect(cutOff()).toEqual([]);
  plan(me, 0, 0);
  await me.wait(1);
  expect(announced(me)).toEqual([]);
  plan(me, world.now() + 60, world.now() + 120);
  await me.wait(1);
  expect(announced(me)).toEqual(coming);
  // Both times lie in the past, so the strip must go for a maintenance that is over, just as it
  // does for zeros.
  plan(me, world.now() - 120, world.now() - 60);
  await me.wait(1);
  expect(announced(me)).toEqual([]);
});
