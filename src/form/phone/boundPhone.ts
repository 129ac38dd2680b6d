/** What both forms for phone numbers share: their texts, the account's own number, and whether a code is on its way. */
import { roleServerData } from '../../data/roleServerData';
import { GAME_CODE } from '../../define';
import type { Reply, RequestRules } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { logicClient } from '../../net/LogicClient';
import { refusalAsReply } from '../../net/success';

export const PHONE_REASON = '1.为了账号安全，取消二级密码，通过验证码解锁';
export const ONCE_PER_DEVICE = '2.同一账号在单一设备上只需要验证一次';
export const CODE_OUTSTANDING = '2.验证码已发送,在1小时内通用';

/** The account's phone number; empty when none is bound. */
export const boundNumber = (): string => roleServerData.getRoleData()?.phoneNumber ?? '';

/**
 * Whether the player has been sent a code that he can still use. A server that refuses to name one, for whatever reason,
 * has sent none. Undefined without an answer.
 */
export async function isCodeOutstanding(): Promise<boolean | undefined> {
  const reply = refusalAsReply(await logicClient.ApiGetPhoneVerifyCode());
  return reply.isSucc ? Boolean(reply.res.verifyCode) : undefined;
}

/** The rules of a button that has a code sent. `goOn` lets the player type it. */
export const codeSending = (goOn: () => void): RequestRules<Reply> => ({
  lost: null,
  lookAgain: async () => ((await isCodeOutstanding()) ? { code: GAME_CODE.SUCCESS } : undefined),
  done: goOn,
  // The server has just sent one.
  refused: ({ code }) => code === GAME_CODE.ROLE_VERIFY_CODE_TIME && goOn(),
});

export const missCode = () => slideTips.addTips('验证码不能为空');
