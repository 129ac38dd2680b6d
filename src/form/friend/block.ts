import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE, GAME_CODE } from '../../define';
import { logicClient } from '../../net/LogicClient';
import { patiently } from '../../net/patiently';
import { loadFriends } from '../../net/playerLoading';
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
  if (succeeded(second)) return second;
  const isHeard = refusalAsReply(second).isSucc;
  // Without a reply, the list tells whether he is on it now.
  const isStranger = () => roleServerData.getFriendDataByUin(uin) === undefined;
  if (isHeard || ((await loadFriends(logicClient)) && isStranger())) await add(WHITE);
  return second;
}
