/*
 * Defines the calls that read and change a friend list. Adding a friend can return the new record,
 * so the list need not be fetched again.
 */
import { code } from '../fields';
import { FriendData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const friend = {
  AddFriendData: api(
    247,
    [f('roleUin', num), f('friendType', num), f('logicGroupId', num)],
    [code, opt('friendData', FriendData)],
  ),
  DeleteFriendData: api(248, [f('friendUin', num)], [code]),
  GetFriendDataList: api(249, [f('uin', num)], [code, opt('arrFriendDataList', list(FriendData))]),
  SearchFriendData: api(250, [], [code]),
};
