import { GuildRoleRechargeItem } from './GuildRoleRechargeItem';
import { rechargePrefab } from './looks';

export default rechargePrefab(GuildRoleRechargeItem);
