/** What both forms for phone numbers share. */
import { roleServerData } from '../../data/roleServerData';

export const PHONE_REASON = '1.为了账号安全，取消二级密码，通过验证码解锁';
export const ONCE_PER_DEVICE = '2.同一账号在单一设备上只需要验证一次';
export const CODE_OUTSTANDING = '2.验证码已发送,在1小时内通用';

/** Empty when the account has none. */
export const boundNumber = (): string => roleServerData.getRoleData()?.phoneNumber ?? '';
