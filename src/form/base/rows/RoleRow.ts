import { COLOR } from '../../../components/kit';
import { ScrollListItem } from '../../../components/list';
import { plainName } from '../../../core/words';
import { ROLE_GANDER_TYPE } from '../../../define';
import type { Label, Node, Sprite } from '../../../engine';
import { RoleHeadView } from '../RoleHeadView';
import { vipBadge } from '../vipBadge';

export interface RoleLook {
  name: string;
  level: number;
  vip?: number;
  sirdarId?: number;
  equipIds?: readonly number[];
  /** The line under the name: an id, a guild, a post. */
  note?: string | number;
  /** Leave it out if the list doesn't know it. */
  isOnline?: boolean;
}

/** The base of rows that show a player. Their prefab is `roleRowPrefab(Class, width, more)`; they call `showRole`. */
export class RoleRow<T = unknown> extends ScrollListItem<T> {
  headNode: Node | null = null;
  roleNameLabel: Label | null = null;
  roleLevelLabel: Label | null = null;
  noteLabel: Label | null = null;
  vipSprite: Sprite | null = null;
  onlineStatusLabel: Label | null = null;

  private roleHeadView: RoleHeadView | null = null;

  showRole(role: RoleLook): Promise<void> {
    const { name, level, vip = 0, note, isOnline } = role;
    this.roleNameLabel!.text = plainName(name);
    this.roleLevelLabel!.text = `Lv.${level}`;
    this.noteLabel!.text = note;
    if (this.vipSprite) vipBadge(this.vipSprite.node, vip);
    if (this.onlineStatusLabel) {
      this.onlineStatusLabel.node.active = isOnline !== undefined;
      this.onlineStatusLabel.text = isOnline ? '在线' : '离线';
      this.onlineStatusLabel.color = isOnline ? COLOR.good : COLOR.muted;
    }
    return this.showFigure(role);
  }

  /** Only the heads of players who are online move. */
  protected showFigure({ sirdarId = ROLE_GANDER_TYPE.BOY, equipIds, isOnline }: RoleLook): Promise<void> {
    this.roleHeadView ??= RoleHeadView.create(this.headNode!);
    this.roleHeadView.updateRoleDirection(-1, 0.65);
    return this.roleHeadView.initRoleEquipData(null, sirdarId, equipIds, (costume) => {
      costume.paused = !isOnline;
    });
  }
}
