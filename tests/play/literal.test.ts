/** What a server does that keeps what it was sent, and clears nothing by itself. */
import { expect, test } from 'vitest';
import { placeOf } from '../../sandbox/room/town';
import { activityServerData } from '../../src/data/activityServerData';
import { logIn } from '../../src/gallery/logIn';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import { inTown } from '../town/fixture';
import { openLoggedOut, type Session } from './openAs';

async function atLiteralServer(): Promise<Session> {
  const me = await openLoggedOut();
  // Set while still logged out, so that the login itself is already answered in this manner.
  me.line.manner = 'literal';
  await me.finish(logIn('demo'));
  return me;
}

test('the field of an endless run is there after the reset, also for a new connection', async () => {
  const me = await atLiteralServer();
  // 2345 is the value to be found again at the end, after both the reset and the cut.
  await me.finish(logicClient.ApiSaveChallengeBattleCardList(2345, []));
  await me.finish(logicClient.ApiResetChallengeIndexData());
  me.line.cut();
  // Leaves the client time to connect again before the next call.
  await me.wait(10);
  const field = await me.finish(logicClient.ApiGetChallengeBattleCardList());
  expect(field).toMatchObject({ res: { surplusFireValue: 2345 } });
});

test('the time online is told as it was at the login', async () => {
  const me = await atLiteralServer();
  // Read before the wait, since the comparison needs the value from the login.
  const told = activityServerData.getDailyUpdateData()!.onlineAwardTime;
  await me.wait(130);
  expect(activityServerData.getDailyUpdateData()!.onlineAwardTime).toBe(told);
});

test('who comes back to the town stands where his client says, on the line that it names', async () => {
  const { me, town } = await inTown();
  // `inTown` has already brought the player in, so only what follows is handled literally.
  me.player.world.options.isLiteral = true;
  await me.finish(roomClient.ApiSwitchChannel(2));
  // Makes sure that the switch has arrived before the line is cut; otherwise the last check could
  // not tell a lost place from a switch that never happened.
  expect(placeOf(me.player).channelId).toBe(2);
  me.line.cut();
  await me.wait(10);
  // The later `channelId` overrides one that `ownState` may hold.
  expect(placeOf(me.player)).toEqual({ ...town.ownState, channelId: 2 });
});
