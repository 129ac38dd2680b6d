/*
 * A milestone row that measures progress by the player's recharge points.
 */
import { roleServerData } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { register } from '../../engine';
import { MilestoneRow } from '../base/rows/MilestoneRow';

export class RechargeAwardListItem extends MilestoneRow {
  protected reached(): number {
    // VipForm reads the same value for the dot on its award button, so change both together.
    return roleServerData.getRoleBaseValueById(ROLE_BASE_ID.RECHARGE_POINT);
  }
}
register('RechargeAwardListItem', RechargeAwardListItem);
