import { TOWN_HOUSES } from '../../content/tables/town';
import { NEW_ROLE } from '../../sandbox/demoAccounts';
import { roomRoleOf } from '../../sandbox/logic/role';
import type { Player } from '../../sandbox/Player';
import { enterTown as admit, leaveTown, moveTo } from '../../sandbox/room/town';
import { local } from '../../src/core/local';
import { enterTown } from '../../src/gallery/enterTown';
import type { RoomRoleData } from '../../src/protocols/records';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { GameMainScene } from '../../src/scene/town/GameMainScene';
import { TownBuildView } from '../../src/scene/town/TownBuildView';
import { openAs, reload, type Session } from '../play/openAs';

/** Logs a player in and enters the town. */
export async function inTown(
  account = 'demo',
  prepare?: (player: Player) => void,
): Promise<{ me: Session; town: GameMainScene }> {
  return arrive(await openAs(account, prepare));
}

/**
 * The page ends at this moment, wherever the player is. He opens the game again on the same device, and enters the town.
 * If the page has ended before, `stored` is what the device kept then.
 */
export async function comeBack(
  before: Session,
  account = 'demo',
  stored = local.jsonData,
): Promise<{ me: Session; town: GameMainScene }> {
  return arrive(await reload(before, account, stored));
}

async function arrive(me: Session): Promise<{ me: Session; town: GameMainScene }> {
  const town = await me.finish(enterTown());
  await me.wait(0.3);
  return { me, town };
}

/** Waits until the team's battle has loaded and the player can choose cards. */
export async function untilTeamIsReady(me: Session, town: GameMainScene): Promise<void> {
  await me.until(() => town.battleBaseScene?.intervalFrame === PHASE.READY && !me.screens().includes('LoadingScene'));
  await me.wait(0.5);
}

export type HouseName = keyof typeof TOWN_HOUSES;

/** A house of the street, or one of the townspeople there. */
export const buildingOf = (town: GameMainScene, name: HouseName) =>
  town.node
    .findComponents(TownBuildView)
    .find(({ assetInfo }) => assetInfo!.assetName === TOWN_HOUSES[name].assetName)!;

let lastUin = 9100;

/** Adds another player to the town. The stand-in plays him: he has no client. */
export function addVisitor({ world }: Player, x: number, look: Partial<RoomRoleData> = {}, name = '路人') {
  const player = world.accounts.addInvented(++lastUin, name, NEW_ROLE);
  let sn = 0;
  const walkTo = (positionX: number, positionY = 160) => moveTo(player, { positionX, positionY, direction: 100 }, ++sn);
  player.unpack();
  admit(player, { ...roomRoleOf(player), ...look });
  walkTo(x);
  return { player, uin: player.uin, walkTo, leave: () => leaveTown(player) };
}
