/*
 * Gives the panel of the player's own recharges the shared recharge layout.
 */
import { GuildRoleRechargeItem } from './GuildRoleRechargeItem';
import { rechargePrefab } from './look';

export default rechargePrefab(GuildRoleRechargeItem);
