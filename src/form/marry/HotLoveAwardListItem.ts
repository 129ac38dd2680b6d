/*
 * Tells the shared milestone row how far the player has come. The points are read on each call and
 * not kept here.
 */
import { roleValue } from '../../data/roleServerData';
import { ROLE_BASE_ID } from '../../define';
import { register } from '../../engine';
import { MilestoneRow } from '../base/rows/MilestoneRow';

export class HotLoveAwardListItem extends MilestoneRow {
  protected reached(): number {
    return roleValue(ROLE_BASE_ID.MARRY_HOT_LOVE_POINT);
  }
}
register('HotLoveAwardListItem', HotLoveAwardListItem);
