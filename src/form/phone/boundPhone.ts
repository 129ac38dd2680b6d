/** Texts that both forms for phone numbers show, and the account's own number. */
import { roleServerData } from '../../data/roleServerData';

export const PHONE_REASON = '1.为了账号安全，取消二级密码，通过验证码解锁';
export const ONCE_PER_DEVICE = '2.同一账号在单一设备上只需要验证一次';
export const CODE_OUTSTANDING = '2.验证码已发送,在1小时内通用';

/** The account's phone number; empty when none is bound. */
export const boundNumber = (): string => roleServerData.getRoleData()?.phoneNumber ?? '';
