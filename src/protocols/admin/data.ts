/*
 * Declares calls on roles and task awards, each with a number, the fields of its request and those
 * of its reply, where only code is required.
 */
import { code } from '../fields';
import { GuildData, GuildMember, RoleData, TaskAwardData } from '../records';
import { api, f, list, num, opt, orNull } from '../schema';

/**
 * GetRoleDataByUin declares no request fields, while GetRoleGuildDataByUin asks for a roleUin.
 */
export const data = {
  role: {
    GetRoleDataByUin: api(19, [], [code, opt('roleData', orNull(RoleData))]),
    GetRoleGuildDataByUin: api(
      531,
      [f('roleUin', num)],
      [code, opt('guildData', orNull(GuildData)), opt('guildMember', orNull(GuildMember))],
    ),
    TransferAccountData: api(20, [f('roleUin', num), f('transferUin', num)], [code]),
  },
  task: {
    ClearTaskAwardStatus: api(574, [f('uin', num), f('taskId', num)], [code]),
    GetTaskAwardDataList: api(575, [f('uin', num)], [code, opt('arrTaskAwardDataList', list(TaskAwardData))]),
  },
};
