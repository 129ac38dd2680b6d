import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { AUDIO_FILE_PATH } from '../../define';
import { FormPath } from '../../define/constant';
import { Label, Layout, type Node, Sprite } from '../../engine';
import { plainName } from '../../form/base/words';
import type { RoomRoleData } from '../../protocols/records';
import { addNode, onTownTap, type TownAssets } from './parts';

const PLATE = { picture: 'title/0x15100001', y: -32, width: 190, height: 34 };
/** Names this near to each other would touch. */
const ROOM = { width: PLATE.width + 4, height: PLATE.height + 2 };
const TEXT = { fontSize: 20, lineHeight: 20, bold: true };
const LEVEL = { ...TEXT, color: '#79FC83', outline: { color: '#461C1C', width: 1 } };
/** Chinese characters count twice. */
const NAME_WIDTH = 10;

/** Level and name under a player's feet. A tap on them tells more about him. */
export class NamePlate {
  readonly roleLevelLabel: Label;
  readonly roleNameLabel: Label;
  private readonly nodes: readonly Node[];
  private uin = 0;

  constructor(player: Node, art: TownAssets) {
    const plate = addNode(player, 'RoleNameNode', 0, PLATE.y);
    plate.setSize(PLATE.width, PLATE.height);
    void art.showPicture(
      Object.assign(plate.addComponent(Sprite), { kind: 'sliced', customSize: true }),
      PLATE.picture,
    );

    const row = addNode(player, 'RoleNameLevelNode', 0, PLATE.y);
    row.setSize(0, PLATE.height);
    Object.assign(row.addComponent(Layout), { spacingX: 10, resize: 'container' });
    this.roleLevelLabel = Object.assign(addNode(row, 'RoleLevelLabel').addComponent(Label), LEVEL);
    this.roleNameLabel = Object.assign(addNode(row, 'RoleNameLabel').addComponent(Label), TEXT, { color: '#FFFFFF' });
    onTownTap(row, () => this.onClickRoleNameLevelNode());
    this.nodes = [plate, row];
  }

  show({ uin, level, name }: RoomRoleData): void {
    this.uin = uin;
    this.roleLevelLabel.text = `lv.${level}`;
    this.roleNameLabel.text = MathUtil.substring(plainName(name), NAME_WIDTH);
  }

  /** Beside its player's feet by so much; null hides it. */
  moveAside(offset: number | null): void {
    for (const node of this.nodes) {
      node.active = offset !== null;
      node.x = offset ?? 0;
    }
  }

  onClickRoleNameLevelNode(): void {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    void formMgr.openFormPath(FormPath.ROLE_INFO_FORM, this.uin);
  }
}

/**
 * How far the name of each player steps aside, so that none covers another. The first in the list keep their places;
 * where a crowd leaves no room next to a player, his name is hidden.
 */
export function stepsAside(players: readonly { x: number; y: number }[]): (number | null)[] {
  const taken: { x: number; y: number }[] = [];
  return players.map(({ x, y }) => {
    const near = taken.filter((other) => Math.abs(other.y - y) < ROOM.height).map((other) => other.x);
    const offsets = [x, ...near.flatMap((at) => [at - ROOM.width, at + ROOM.width])]
      .filter((place) => near.every((at) => Math.abs(at - place) >= ROOM.width))
      .map((place) => place - x)
      .filter((offset) => Math.abs(offset) <= ROOM.width)
      .sort((one, other) => Math.abs(one) - Math.abs(other));
    const [offset = null] = offsets;
    if (offset !== null) taken.push({ x: x + offset, y });
    return offset;
  });
}
