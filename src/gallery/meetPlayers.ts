import { commClient } from '../net/CommClient';
import { roomClient } from '../net/RoomClient';
import { succeeded } from '../net/success';

/** Enters the town and the chat without showing the town, for screens that need the other players there. */
export async function meetPlayers(): Promise<void> {
  const [reply] = await Promise.all([roomClient.ApiEnterRoom(), commClient.entryComm()]);
  if (!reply || !succeeded(reply)) throw new Error('The room server lets nobody in.');
  await Promise.all(reply.res.arrRoomRoleUinList.map((uin) => roomClient.ApiGetRoomRoleDataByUin(uin)));
}
