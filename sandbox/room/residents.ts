/** Invented players who walk about the town, so that somebody who plays alone doesn't find it empty. */
import { MathUtil } from '../../src/core/mathUtil';
import { MAP_TYPE, ROLE_BASE_ID, ROLE_GANDER_TYPE } from '../../src/define';
import type { RoomRoleData } from '../../src/protocols/records';
import { NEW_ROLE } from '../demoAccounts';
import { passMaps } from '../logic/map';
import { costumeOf, roomRoleOf } from '../logic/role';
import type { Player } from '../Player';
import type { World } from '../World';
import { enterTown, moveTo, placeOf } from './town';

const { BOY, GIRL } = ROLE_GANDER_TYPE;
const WITH_PET = { petId: 0x20000005 };
const WINTER_COAT = 0x14600230;

export interface Resident {
  roleName: string;
  sirdarId: ROLE_GANDER_TYPE;
  exp: number;
  /** The resident walks to and fro around this place. */
  home: [x: number, y: number];
  look?: Partial<RoomRoleData>;
  /** The id of a costume that replaces the one of a new role. */
  costume?: number;
  restMs?: number;
}

/**
 * The residents. They walk where a phone's buttons at the left edge don't cover them, when the view begins at 800, 2300
 * or 3600.
 */
const RESIDENTS: readonly Resident[] = [
  { roleName: '巡城阿福', sirdarId: BOY, exp: 9000, home: [1180, 130], costume: WINTER_COAT },
  { roleName: '糯米团', sirdarId: GIRL, exp: 2500, home: [480, 185], look: WITH_PET },
  { roleName: '卖糖阿婆', sirdarId: GIRL, exp: 30_000, home: [2000, 175] },
  { roleName: '锅巴大侠', sirdarId: BOY, exp: 15_000, home: [2400, 145], look: WITH_PET },
  { roleName: '青葱小碗', sirdarId: GIRL, exp: 600, home: [3400, 190] },
  { roleName: '守夜阿汤', sirdarId: BOY, exp: 5000, home: [3800, 160], look: WITH_PET, costume: WINTER_COAT },
];

/** Player number of the first resident, above all accounts. The client takes no number up to 10000 for a player's. */
export const FIRST_RESIDENT = 90001;
/** A resident counts as having passed a map for each so much experience, so he is in the campaign's rankings. */
const EXP_PER_MAP = 1600;
const STROLL = 260;
const STEP_MS = 50;
const STEP = 12;
const REST_MS = 2500;

/** The residents who exist so far. */
export const residentsOf = (world: World): Player[] =>
  RESIDENTS.flatMap((_, i) => world.accounts.findPlayer(FIRST_RESIDENT + i) ?? []);

/** Brings the residents to the town, as soon as the tables are loaded from which they are dressed. */
export function settle(world: World, residents = RESIDENTS): void {
  const players = residents.map(({ roleName, sirdarId, exp }, i) =>
    world.accounts.addInvented(FIRST_RESIDENT + i, roleName, {
      ...NEW_ROLE,
      sirdarId,
      values: { [ROLE_BASE_ID.EXP]: exp },
    }),
  );
  void world.guard(async () => {
    await world.content.refresh();
    for (const [i, player] of players.entries()) moveIn(player, residents[i]!);
  });
}

/** Lets a resident walk to a place near his home, rest, and go on. He stands still while no player is in the town. */
function moveIn(player: Player, { exp, home: [homeX, positionY], look, costume, restMs = REST_MS }: Resident): void {
  const { world } = player;
  let sn = 0;
  const stepTo = (positionX: number, direction: number) => moveTo(player, { positionX, positionY, direction }, ++sn);
  const rest = () => {
    const goal = homeX + Math.round((2 * Math.random() - 1) * STROLL);
    world.after(restMs * (0.5 + 2 * Math.random()), () => walkTo(goal));
  };
  const walkTo = (goal: number) => {
    const { positionX } = placeOf(player);
    if (Math.abs(goal - positionX) < STEP || !world.online('room').length) return rest();
    const direction = Math.sign(goal - positionX);
    stepTo(positionX + direction * STEP, direction);
    world.after(STEP_MS, () => walkTo(goal));
  };
  player.unpack();
  const worn = player.wornEquips.find(({ itemId }) => MathUtil.dec2hex(itemId) === costumeOf(player));
  if (worn && costume) worn.itemId = costume;
  passMaps(player, MAP_TYPE.BASE, Array(Math.ceil(exp / EXP_PER_MAP)).fill(3));
  enterTown(player, { ...roomRoleOf(player), ...look });
  stepTo(homeX, player.uin % 2 ? -1 : 1);
  rest();
}
