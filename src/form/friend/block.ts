import { FRIEND_TYPE, GAME_CODE } from '../../define';
import { logicClient } from '../../net/LogicClient';
import { patiently } from '../../net/patiently';
import { refusalAsReply, succeeded } from '../../net/success';

const { BLACK, WHITE } = FRIEND_TYPE;

/**
 * Puts a player on the black list. Some servers refuse to do that with a friend: then the friendship has to end first,
 * and begins again if he can't be put on the list after all.
 */
export async function block(uin: number, logicGroupId: number) {
  const add = (friendType: FRIEND_TYPE) => patiently(logicClient.ApiAddFriendData(uin, friendType, logicGroupId));
  const reply = await add(BLACK);
  if (!reply.isSucc || reply.res.code !== GAME_CODE.FRIEND_RELATION_EXIST) return reply;
  const parting = await patiently(logicClient.ApiDeleteFriendData(uin));
  if (!succeeded(parting)) return parting;
  const second = await add(BLACK);
  if (refusalAsReply(second).isSucc && !succeeded(second)) await add(WHITE);
  return second;
}
