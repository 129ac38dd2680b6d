import { bindFields, code } from './fields';
import { ChannelRoleCount, EntityStateData, RoleEntityState, RoomRoleData } from './records';
import { api, f, list, mapByNumber, msg, num, opt, text } from './schema';

/** The calls and messages of the room server, which knows where players are in the town. */
export const room = {
  EnterRoom: api(
    440,
    [
      f('token', text),
      f('groupId', num),
      f('logicGroupId', num),
      f('roomRoleData', RoomRoleData),
      f('channel', text),
      f('uin', num),
    ],
    [
      code,
      opt('arrRoomRoleUinList', list(num)),
      opt('distEntityStateDataList', mapByNumber(EntityStateData)),
      opt('arrChannelRoleCountList', list(ChannelRoleCount)),
    ],
  ),
  GetRoomRoleDataByUin: api(441, [f('uin', num)], [code, opt('roomRoleData', RoomRoleData)]),
  LeaveRoom: api(442, [], [code]),
  RoomBind: api(443, bindFields, [code]),
  SwitchChannel: api(
    444,
    [f('switchChannelId', num)],
    [
      code,
      opt('distEntityStateDataList', mapByNumber(EntityStateData)),
      opt('arrChannelRoleCountList', list(ChannelRoleCount)),
    ],
  ),
  UpdateRoomRoleData: api(
    445,
    [f('uin', num), f('name', text), f('level', num), f('vip', num), f('equipIds', list(num)), f('petId', num)],
    [code],
  ),
  notify: {
    CommandInput: msg(432, []),
    EntityStateData: msg(433, [f('uin', num), f('sn', num), f('entityStateData', EntityStateData)]),
    LockStepFrame: msg(434, []),
    NotifyEnterRoom: msg(435, [f('roomRoleData', RoomRoleData)]),
    NotifyEntityStateDataList: msg(436, [f('lastSn', num), f('arrEntityStateDataList', list(RoleEntityState))]),
    NotifyLeaveChannel: msg(437, [f('uin', num), f('channelId', num), f('roomRoleData', RoomRoleData)]),
    NotifyLeaveRoom: msg(438, [f('uin', num)]),
    NotifyRoomRoleData: msg(439, [f('roomRoleData', RoomRoleData)]),
  },
};
