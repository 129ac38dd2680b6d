/** Figures of our own, so that whoever plays alone finds the town inhabited. */
import { PLAYER_DOWN_Y, PLAYER_SPEED_X, ROLE_GANDER_TYPE } from '../../src/define';
import { NEW_ROLE } from '../demoAccounts';
import { roomRoleOf } from '../logic/role';
import type { Player } from '../Player';
import type { World } from '../World';
import { enterTown, moveTo } from './town';

const RESIDENTS = [
  { uin: 9001, roleName: '巡城阿福', sirdarId: ROLE_GANDER_TYPE.BOY, home: 700 },
  { uin: 9002, roleName: '卖糖阿婆', sirdarId: ROLE_GANDER_TYPE.GIRL, home: 1300 },
];

const STROLL = 300;
const STEP_MS = 50;
const STEP = 3 * PLAYER_SPEED_X;
const REST_MS = 4000;

/** Brings the residents to the town, as soon as there are tables to dress them from. */
export function settle(world: World): void {
  const residents = RESIDENTS.map(({ uin, roleName, sirdarId, home }) => ({
    player: world.accounts.addExtra(uin, roleName, { ...NEW_ROLE, sirdarId }),
    home,
  }));
  world.guard(async () => {
    await world.content.refresh();
    for (const { player, home } of residents) {
      player.unpack();
      enterTown(player, roomRoleOf(player));
      walk(player, home, home, 1);
    }
  });
}

/** Goes on to a place step by step, rests, and picks the next one. Nobody walks in an empty town. */
function walk(player: Player, home: number, goal: number, sn: number): void {
  const { world } = player;
  const { positionX } = roomRoleOf(player);
  const left = goal - positionX;
  if (Math.abs(left) < STEP || !world.online('room').length) {
    const next = home + Math.round((2 * Math.random() - 1) * STROLL);
    world.after(REST_MS * (1 + Math.random()), () => walk(player, home, next, sn));
    return;
  }
  const direction = Math.sign(left);
  moveTo(player, { positionX: positionX + direction * STEP, positionY: PLAYER_DOWN_Y, direction }, sn);
  world.after(STEP_MS, () => walk(player, home, goal, sn + 1));
}
