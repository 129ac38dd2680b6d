import { register } from '../../engine';
import type { RoleLook } from '../base/rows/RoleRow';
import { FriendListItem } from './FriendListItem';

/** A friend in a ranking, which does not tell whether he is on line. */
export class FriendRankListItem extends FriendListItem {
  override showRole(role: RoleLook): Promise<void> {
    return super.showRole({ ...role, isOnline: undefined });
  }
}
register('FriendRankListItem', FriendRankListItem);
