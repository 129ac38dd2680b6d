// Spare: a row of `FriendRankItem`.

import { register } from '../../engine';
import type { RoleLook } from '../base/rows/RoleRow';
import { FriendListItem } from './FriendListItem';

/** A friend in a ranking. His row doesn't show whether he is online. */
export class FriendRankListItem extends FriendListItem {
  override showRole(role: RoleLook): Promise<void> {
    return super.showRole({ ...role, isOnline: undefined });
  }
}
register('FriendRankListItem', FriendRankListItem);
