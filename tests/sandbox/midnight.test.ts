/*
 * Checks that daily figures and visits are credited to the right day, by calling the game's own
 * logic client in a session with a set clock. The first test opens just before midnight with
 * figures left from that day, lets a deed cross into the next and compares the player's values.
 * The second moves the world's clock by a day and only looks.
 */
import { expect, test, vi } from 'vitest';
import { DAY } from '../../src/core/timeUtil';
import { ROLE_BASE_ID } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { openAt, type Session } from '../play/openAs';
import { beginStage, reportWin } from '../play/wins';

const { DAILY_AUTO_VITALITY, DAILY_VOLCANO_COUNT, DAILY_VOLCANO_PASS_COUNT, DAILY_ELITE_PASS_COUNT } = ROLE_BASE_ID;
const [STAGE, ELITE, VOLCANO] = [10104, 10131, 2429001];

/** Begins a stage in the evening, and wins it in the first seconds of the next day. */
const win = (mapId: number) => async (me: Session) => {
  const begun = await beginStage(me, mapId);
  await me.wait(10);
  await reportWin(me, mapId, begun);
};

async function sweep(me: Session): Promise<void> {
  // From 23:59:55 this leads to 00:00:05.
  await me.wait(10);
  await me.finish(logicClient.ApiReceiveBattleAutoAwardList(STAGE, 2));
}

// If yesterday's 80 were kept, the sweep would end at 90 instead of 10.
test.each([
  ['a sweep', sweep, { [DAILY_AUTO_VITALITY]: 10 }],
  ['a win on the volcano', win(VOLCANO), { [DAILY_VOLCANO_COUNT]: 4, [DAILY_VOLCANO_PASS_COUNT]: 1 }],
  ['a win on an elite stage', win(ELITE), { [DAILY_ELITE_PASS_COUNT]: 1 }],
])('%s right after midnight belongs to the new day', async (_, deed, counted) => {
  const me = await openAt('2025-09-17T23:59:55', 'demo', ({ values, maps }) => {
    // The thirty stages from 10101 on count as passed with three stars; the elite stage has the
    // number that follows them.
    for (let mapId = 10101; mapId <= 10130; mapId++) maps.set(mapId, { mapId, mapStar: 3, passTime: 60 });
    Object.assign(values, { [DAILY_AUTO_VITALITY]: 80, [DAILY_VOLCANO_COUNT]: 1 });
  });
  await deed(me);
  // Another minute passes first, so a reset that came late and wiped the new figures would show.
  await me.wait(60);
  expect(me.player.values).toMatchObject(counted);
});

test('a friend who was called back has not come again because somebody looks whether he has', async () => {
  const me = await openAt('2025-09-17T12:00:00');
  const friend = me.player.world.accounts.find('demo2')!.player;
  // The bindUin ties the friend to this player, in whose list he is looked up below.
  friend.kept.recall = { ...me.player.kept.recall, bindUin: me.player.uin };
  const seen = async () => {
    const reply = await me.finish(logicClient.ApiGetRecallRoleDataListByUin());
    const { loginDayCount, lastLoginTime } = reply!.find(({ uin }) => uin === friend.uin)!;
    return { loginDayCount, lastLoginTime };
  };
  const before = await seen();
  // The argument is worked out before the fixed value is set, so it still sees the old time. The
  // clock counts in seconds, like DAY.
  vi.spyOn(me.player.world, 'now').mockReturnValue(me.player.world.now() + DAY);
  expect(await seen()).toEqual(before);
});
