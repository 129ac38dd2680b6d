/** What the defence against unfriendly players must not take away from the friendly ones. */
import { expect, test } from 'vitest';
import { NEW_ROLE } from '../../../sandbox/demoAccounts';
import { friends } from '../../../sandbox/logic/friend';
import { FRIEND_TYPE } from '../../../src/define';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { decline, inviteToTeam, isAsked } from './fixture';

/**
 * Gives the three the uins 95020 to 95022. The names have two characters each, which refuseAll
 * relies on.
 */
const [FRIEND, STRANGER, OTHER] = ['豆包', '阿七', '小八'].map((roleName, i) => ({ uin: 95020 + i, roleName }));

/**
 * Enters the town with FRIEND on the white list. He alone gets an account; the other two exist
 * just as names in the invitations.
 */
async function withFriend(): Promise<Session> {
  const { me } = await inTown('demo2', (player) => {
    player.world.accounts.addInvented(FRIEND!.uin, FRIEND!.roleName, NEW_ROLE);
    friends(player)[FRIEND!.uin] = FRIEND_TYPE.WHITE;
  });
  return me;
}

/** Refuses all questions for a while, and returns who has asked. */
async function refuseAll(me: Session, seconds: number): Promise<string[]> {
  // An invitation begins with the name of its sender, so the first two characters of its text tell
  // who asks. The seconds count rounds: each refusal takes another half second, so a run with
  // questions lasts longer.
  const askers: string[] = [];
  for (let i = 0; i < seconds; i++) {
    await me.wait(1);
    if (!isAsked(me)) continue;
    askers.push(me.texts('descLabel').join().slice(0, 2));
    await decline(me);
  }
  return askers;
}

test("strangers don't take a friend's place among the invitations that wait after a refusal", async () => {
  const me = await withFriend();
  inviteToTeam(me, STRANGER!);
  await me.until(() => isAsked(me));
  await decline(me);
  // Both arrive shortly after a refusal and have to wait. They are then asked one after the other,
  // the friend first, and the refused stranger doesn't come back.
  inviteToTeam(me, FRIEND!);
  inviteToTeam(me, OTHER!);
  expect(await refuseAll(me, 25)).toEqual([FRIEND!.roleName, OTHER!.roleName]);
});

test('a friend who was refused by mistake can soon invite again', async () => {
  const me = await withFriend();
  inviteToTeam(me, FRIEND!);
  await me.until(() => isAsked(me));
  await decline(me);
  inviteToTeam(me, FRIEND!);
  // The refusal holds a friend back for a short while only: his new invitation shows within 12
  // rounds, and once.
  expect(await refuseAll(me, 12)).toEqual([FRIEND!.roleName]);
});

test.each([
  ['a friend', FRIEND!],
  ['a stranger', STRANGER!],
])('an answer counts for all that %s has asked so far', async (_, sender) => {
  const me = await withFriend();
  // The second invitation arrives while the question about the first is still open, so one answer
  // has to settle both.
  const askTwice = async () => {
    inviteToTeam(me, sender);
    await me.until(() => isAsked(me));
    inviteToTeam(me, sender);
    // A question takes no answer until the player has seen it.
    await me.wait(0.5);
  };
  await askTwice();
  await decline(me);
  // A second invitation that was merely put off would show up within these 35 rounds.
  expect(await refuseAll(me, 35)).toEqual([]);
  await askTwice();
  // With the reply held back, joining stays unfinished for the next second. The second invitation
  // must not be asked in that time either.
  me.line.delay('team/battle/JoinTeam');
  await me.tap('确定');
  await me.wait(1);
  expect(isAsked(me)).toBe(false);
});
