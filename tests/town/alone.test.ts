/*
 * Starts a stage alone while something still ties the player to others, and checks that nothing
 * pulls him out of the battle. Each case acts before the start, and some act again once the battle
 * is on. After waiting longer than a match takes to be found, the test looks at both sides: the
 * client must show the same battle, no team and no toast, and the server's lobby must hold no tie.
 */
import { expect, test } from 'vitest';
import { lobbyOf } from '../../sandbox/team/lobby';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { battleServerData } from '../../src/data/battleServerData';
import { MATCH_TYPE, SCENE_BATTLE_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { teamClient } from '../../src/net/TeamClient';
import type { Session } from '../play/openAs';
import { addVisitor, inTown } from './fixture';

const MAP = 10101;
/** Seconds after which the stand-in has found a match for everybody who waits. */
const MATCH_MADE = 12;

async function waitForMatch(me: Session): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  await me.tap('开始匹配');
  await me.tap('closeBtn');
}

/** Puts the player into a team that another player of the town leads. */
async function joinFriend(me: Session) {
  // The team is made directly in the server's lobby, and only the player himself joins by a real
  // call, so the client learns of it in the usual way.
  const lobby = lobbyOf(me.player.world);
  const team = lobby.create(MATCH_TYPE.NONE, MAP)!;
  team.add(addVisitor(me.player, 900).player);
  await me.finish(teamClient.ApiJoinTeam(MAP, team.teamId));
  await me.wait();
  return team;
}

/** What could still call the player into another battle: a team, or a place in the queue for a match. */
function tiesOf({ player }: Session) {
  const { queue } = lobbyOf(player.world);
  // Counts everybody in the queue for this kind of match, not just this player.
  return { team: lobbyOf(player.world).teamOf(player), waiting: queue.of(MATCH_TYPE.FOUR_PASS).length };
}

/**
 * Enters him on the server's side without a call from the client, as if an earlier request had
 * only now been dealt with.
 */
const queueLate = ({ player }: Session) =>
  lobbyOf(player.world).queue.enter({ player, matchType: MATCH_TYPE.FOUR_PASS, mapId: MAP, pvpLevel: 0 });

// The second function is run before the stage starts, the optional third after its battle has
// loaded.
test.each<[string, (me: Session) => unknown, ((me: Session) => unknown)?]>([
  ['waits for a match', waitForMatch],
  [
    'waits for a match, and the server keeps him in the queue',
    async (me) => {
      await waitForMatch(me);
      me.line.refuse('team/match/CancelTeamMatch');
    },
  ],
  ['has asked for a place in the queue, which comes late', () => {}, queueLate],
  [
    'has asked for a team, which comes late and is announced before the reply',
    (me) => {
      me.line.mood = 'shuffled';
    },
    () => teamClient.ApiJoinTeam(MAP),
  ],
  [
    'is in a team that sets out, since the server has kept him there',
    async (me) => {
      const team = await joinFriend(me);
      // Leaving is refused, so he is still a member when the team sets out 5 s later, well within
      // the 12 s of waiting below.
      me.line.refuse('team/battle/LeaveTeam');
      me.player.world.after(5000, () => team.enterBattle());
    },
  ],
])('who starts a stage alone and %s fights it to its end', async (_name, before, during) => {
  const { me, town } = await inTown();
  await me.finish(teamClient.connServer());
  await before(me);
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);
  await me.until(() => town.battleBaseScene && !me.screens().includes('LoadingScene'));
  // Kept to be compared by identity: another battle on the same map would be a different object.
  const scene = town.battleBaseScene;
  await during?.(me);
  await me.wait(MATCH_MADE);
  expect({
    isSameBattle: town.battleBaseScene === scene,
    team: battleServerData.getTeamData(),
    toasts: me.toasts,
  }).toEqual({ isSameBattle: true, team: null, toasts: [] });
  expect({ ties: tiesOf(me), faults: me.faults() }).toEqual({ ties: { team: undefined, waiting: 0 }, faults: [] });
});
