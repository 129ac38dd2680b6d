import type { Consequences } from './consequence';

/** Where the player stands and how he looks is told to the others; `RoomClient` draws himself. */
export const room = {
  'room/EnterRoom': { spends: false, untold: ['NotifyEnterRoom', 'NotifyRoomRoleData'] },
  'room/SwitchChannel': { spends: false },
  'room/UpdateRoomRoleData': { spends: false, untold: ['NotifyRoomRoleData'] },
} satisfies Consequences;
