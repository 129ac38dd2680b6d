/** Now and then something happens by itself, so that whoever plays alone sees each kind of notice. */
import { COMM_CANNEL, GAME_PROP_ID } from '../../src/define';
import { crowdOf } from '../crowd';
import type { Player } from '../Player';
import { townsfolkOf } from '../room/town';
import type { World } from '../World';
import { announce, announceLogin, say } from './lines';

/**
 * Runs an endless chain of timers on the world: each round hands the next entry of HAPPENINGS a
 * resident to act for, and the entry sends its line or notice through lines.ts.
 */
const PAUSE_MS = 45_000;
const PATRON_TITLE = 0x14200010;

type Happening = (resident: Player) => void;

const chat =
  (message: string): Happening =>
  (resident) =>
    say(resident, { channel: COMM_CANNEL.HALL, message });

const upgrade =
  (level: number): Happening =>
  ({ world, role }) =>
    announce(world, { level, message: `恭喜${role.roleName}把双黄蛋炮手强化到了${level}星！` });

const HAPPENINGS: Happening[] = [
  chat('有人一起守城吗？喊一声“组队”，我来开！'),
  upgrade(12),
  ({ world }) => announceLogin(crowdOf(world)[0]!, [PATRON_TITLE]),
  ({ world }) => announce(world, { message: '天干物燥，小心火烛；米缸盖好，提防老鼠。' }),
  upgrade(14),
  chat('交易场今天的山楂干真便宜！'),
  ({ world, role }) =>
    announce(world, { prop: GAME_PROP_ID.COIN_PROPS_ID, message: `${role.roleName}打开鼠王宝箱，得到了5000金币！` }),
  upgrade(16),
];

export function startTownTalk(world: World, turn = 0): void {
  world.after(PAUSE_MS, () => {
    const residents = townsfolkOf(world);
    const isHeard = residents.length > 0 && world.online('comm').length > 0;
    // The next round is booked before this one acts, so a happening that throws does not end the
    // chain. The turn stays put while there is no resident or no listener, so no entry is skipped
    // unheard.
    startTownTalk(world, isHeard ? turn + 1 : turn);
    // Both lists wrap around independently: with 3 residents, turn 8 takes entry 0 and resident 2.
    if (isHeard) HAPPENINGS[turn % HAPPENINGS.length]!(residents[turn % residents.length]!);
  });
}
