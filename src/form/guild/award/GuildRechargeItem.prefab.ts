/*
 * Gives the recharge panel the layout it shares with the player's own one.
 */
import { GuildRechargeItem } from './GuildRechargeItem';
import { rechargePrefab } from './look';

export default rechargePrefab(GuildRechargeItem);
