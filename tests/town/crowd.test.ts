/** Others come, go and change lines by chance, also in the moments in which the client learns who is there. */
import { expect, test } from 'vitest';
import { NEW_ROLE } from '../../sandbox/demoAccounts';
import { roomRoleOf } from '../../sandbox/logic/role';
import type { Player } from '../../sandbox/Player';
import { enterTown as admit, isInTown, leaveTown, placeOf } from '../../sandbox/room/town';
import { handlers } from '../../sandbox/serve';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { MathUtil } from '../../src/core/mathUtil';
import { roleServerData } from '../../src/data/roleServerData';
import { FORM_EVENT } from '../../src/define/client';
import { play } from '../../src/engine/headless';
import { enterTown } from '../../src/gallery/enterTown';
import { roomClient } from '../../src/net/RoomClient';
import { succeeded } from '../../src/net/success';
import type { Msg } from '../../src/protocols';
import { GameMainScene } from '../../src/scene/town/GameMainScene';
import { openAs, type Session } from '../play/openAs';

const SEEDS = 5;
const OTHERS = 40;
const LEFT = 'room/notify/NotifyLeaveChannel';
/** Seconds after which everybody's record has come. */
const QUIET = 5;

const anyLine = () => MathUtil.randomArray([1, 2, 3]);

// ---------------------------------------------------------------- what others do

function comeOrGo(player: Player): void {
  if (isInTown(player)) leaveTown(player);
  else admit(player, { ...roomRoleOf(player), channelId: anyLine() });
}

function changeLine(player: Player): void {
  const request = { switchChannelId: anyLine() };
  if (isInTown(player)) handlers.get('room/SwitchChannel')!.run(request, player, (step) => step());
}

/** He has lost his line, and the server has not noticed it. */
function comeBackRenamed(player: Player): void {
  if (!isInTown(player)) return;
  player.role.roleName += '新';
  admit(player, roomRoleOf(player));
}

/** Of those who don't come to the player's line, servers may tell a record that still names the line they have left. */
function tellOldLines(me: Session): void {
  const { frames } = me.player.world;
  me.line.tamper('down', LEFT, (frame) => {
    tellOldLines(me);
    const { record } = frames.readServer(frame) as { record: Msg<typeof LEFT> };
    const { roomRoleData, channelId } = record;
    if (roomRoleData.channelId !== placeOf(me.player).channelId) roomRoleData.channelId = channelId;
    const written = frames.push(LEFT, record);
    return written.isSucc ? written.frame : null;
  });
}

// ---------------------------------------------------------------- what the player does

/** As the list of lines does it. */
async function changeOwnLine(): Promise<void> {
  const reply = await roomClient.ApiSwitchChannel(anyLine());
  if (!succeeded(reply)) return;
  const { distEntityStateDataList, arrChannelRoleCountList } = reply.res;
  EventListener.emit(FORM_EVENT.SWITCH_ROOM_CHANNEL, distEntityStateDataList, arrChannelRoleCountList);
}

/** The server has him on another line of the town by then, and he doesn't know it. */
async function loseConnection({ line }: Session): Promise<void> {
  void changeOwnLine();
  await line.drain();
  line.cut();
  await line.drain();
}

const DEEDS: [string, (me: Session) => unknown][] = [
  ['has logged in', () => {}],
  ['goes to another line', () => void changeOwnLine()],
  ['loses his connection', loseConnection],
];
const CASES = DEEDS.flatMap(([name, deed]) =>
  Array.from({ length: SEEDS }, (_, seed) => [name, 1 + seed, deed] as const),
);

test.each(CASES)(
  'who %s knows who is in the town, and sees who is on his line: seed %i',
  async (_name, _seed, deed) => {
    const me = await openAs('demo');
    const { line, player: own } = me;
    const others = Array.from({ length: OTHERS }, (_, i) => own.world.accounts.addInvented(i + 1, `客${i}`, NEW_ROLE));
    for (const player of others) {
      player.unpack();
      if (Math.random() < 0.5) comeOrGo(player);
    }
    const stir = async (...deeds: ((player: Player) => void)[]) => {
      MathUtil.randomArray(deeds)(MathUtil.randomArray(others));
      await play(0.2 * Math.random());
      await line.drain();
    };

    if (Math.random() < 0.5) tellOldLines(me);
    line.slow(0.3 + Math.random());
    const entering = enterTown();
    const town = formMgr.mainSceneNode.getComponent(GameMainScene)!;
    while (!town.ownState) await stir(comeOrGo, changeLine);
    for (let i = 15 * Math.random(); i > 0; i--) await stir(comeOrGo, changeLine);
    await deed(me);
    // New names that others take while he has no connection may stay unknown.
    while (!isInTown(own)) await stir(comeOrGo, changeLine);
    for (let i = 0; i < 12; i++) await stir(comeOrGo, changeLine, comeBackRenamed);
    await me.finish(entering);
    await play(QUIET);

    const seen = ({ uin }: Player) => ({
      inStreet: town.townSceneView!.getPlayerView(uin)?.plate.roleNameLabel.text,
      isKnown: roleServerData.getRoomRoleDataByUin(uin) !== undefined,
    });
    const real = (player: Player) => {
      const isHere = isInTown(player) && placeOf(player).channelId === placeOf(own).channelId;
      return { inStreet: isHere ? player.role.roleName : undefined, isKnown: isInTown(player) };
    };
    expect(others.map(seen)).toEqual(others.map(real));
  },
);
