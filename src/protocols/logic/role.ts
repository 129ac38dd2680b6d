/*
 * Defines the calls that load, search and rename roles and use their privileges.
 * `LoadRoleGameData` takes `isNewRole` and `isHistoryRole`, two flags that also come in the reply
 * of `EntryLogic`, as numbers in both places.
 */
import { code } from '../fields';
import { PrivilegePropInfo, RolePrivilegeData, RoomRoleData } from '../records';
import { api, f, list, num, opt, text } from '../schema';

/**
 * `RandomRoleName` only returns a name; setting it takes `ChangeRoleName`. `SearchRoleData`
 * requires both the number and the name.
 */
export const role = {
  ChangeRoleName: api(404, [f('roleName', text)], [code]),
  CheckGameDailyData: api(405, [f('uin', num), f('updateTime', num)], [code]),
  GetLogicRoleDataByUin: api(406, [], [code]),
  GetRolePrivilegeDataList: api(407, [], [code, opt('arrRolePrivilegeDataList', list(RolePrivilegeData))]),
  GetRoomRoleDataByUin: api(408, [f('roleUin', num)], [code, opt('roomRoleData', RoomRoleData)]),
  LoadRoleGameData: api(
    409,
    [f('uin', num), f('isNewRole', num), f('deviceId', text), f('isHistoryRole', num), f('lastLoginIp', text)],
    [code],
  ),
  RandomRoleName: api(410, [], [code, opt('randomName', text)]),
  SearchRoleData: api(
    411,
    [f('roleUin', num), f('searchName', text)],
    [code, opt('arrRoomRoleDataList', list(RoomRoleData))],
  ),
  UseDailyPrivilege: api(480, [f('privilegeType', num)], [code, opt('privilegePropInfo', PrivilegePropInfo)]),
};
