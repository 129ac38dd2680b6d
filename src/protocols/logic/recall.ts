/*
 * Defines the calls that bind recalled players, list them and collect the award for them. Claiming
 * can return the changed record beside the awards, which saves fetching the list again.
 */
import { awards, code } from '../fields';
import { RecallRoleData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const recall = {
  BindRecallRoleData: api(397, [f('bindUin', num)], [code, awards]),
  GetRecallRoleDataListById: api(
    398,
    [f('accountId', num)],
    [code, opt('arrRecallRoleDataList', list(RecallRoleData))],
  ),
  GetRecallRoleDataListByUin: api(399, [], [code, opt('arrRecallRoleDataList', list(RecallRoleData))]),
  ReceiveRecallAwardData: api(400, [], [code, awards, opt('recallRoleData', RecallRoleData)]),
};
