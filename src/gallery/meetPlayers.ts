import { commClient } from '../net/CommClient';
import { roomClient } from '../net/RoomClient';
import { succeeded } from '../net/success';

/** The town's people and its chat without its scene, for screens that ask who is on line. */
export async function meetPlayers(): Promise<void> {
  const [reply] = await Promise.all([roomClient.ApiEnterRoom(), commClient.entryComm()]);
  if (!reply || !succeeded(reply)) throw new Error('The room server lets nobody in.');
  await Promise.all((reply.res.arrRoomRoleUinList ?? []).map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin)));
}
