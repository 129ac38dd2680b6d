import { FRIEND_TYPE, GAME_CODE } from '../../define';
import { logicClient } from '../../net/LogicClient';
import { patiently } from '../../net/patiently';
import { codeOf, succeeded } from '../../net/success';

/** Puts a player on the black list. If the server refuses to do that with a friend, the friendship ends first. */
export async function block(uin: number, logicGroupId: number) {
  const add = () => patiently(logicClient.ApiAddFriendData(uin, FRIEND_TYPE.BLACK, logicGroupId));
  const reply = await add();
  if (codeOf(reply) !== GAME_CODE.FRIEND_RELATION_EXIST) return reply;
  const parting = await patiently(logicClient.ApiDeleteFriendData(uin));
  return succeeded(parting) ? add() : parting;
}
