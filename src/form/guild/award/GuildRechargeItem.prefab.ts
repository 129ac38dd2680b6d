import { GuildRechargeItem } from './GuildRechargeItem';
import { rechargePrefab } from './looks';

export default rechargePrefab(GuildRechargeItem);
