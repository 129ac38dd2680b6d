import { playTap } from '../../components/base';
import { FONT } from '../../components/kit';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { plainName } from '../../core/words';
import { FormPath } from '../../define/client';
import { Label, Layout, type Node, Sprite } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { addNode, onTownTap, type TownAssets } from './parts';

const PLATE = { picture: 'title/0x15100001', y: -32, height: 34 };
const PADDING = { left: 14, right: 14, top: 0, bottom: 0 };
/** Frames in which a name fades in or out. */
const FADE = 8;
/** Frames for which there must be room before a hidden name returns. Otherwise names would flicker in a crowd. */
const REST = 20;
const TEXT = { fontSize: FONT.body, lineHeight: 20, bold: true };
const LEVEL = { ...TEXT, color: '#79FC83', outline: { color: '#461C1C', width: 1 } };
/** Characters of a name that are shown; a Chinese character counts as two. */
const NAME_WIDTH = 10;

/** Level and name under a player's feet. A tap opens the player's profile. */
export class NamePlate {
  readonly roleLevelLabel: Label;
  readonly roleNameLabel: Label;
  private readonly plate: Node;
  private uin = 0;
  /** `FADE` when the plate is fully visible, 0 or less while it is hidden. */
  private presence = 0;

  constructor(player: Node, art: TownAssets) {
    this.plate = addNode(player, 'RoleNameNode', 0, PLATE.y);
    this.plate.setSize(0, PLATE.height);
    this.plate.opacity = 0;
    Object.assign(this.plate.addComponent(Layout), { resize: 'container', padding: PADDING });
    const ground = Object.assign(this.plate.addComponent(Sprite), { kind: 'sliced', customSize: true });
    void art.showPicture(ground, PLATE.picture);

    const row = addNode(this.plate, 'RoleNameLevelNode');
    row.setSize(0, PLATE.height);
    Object.assign(row.addComponent(Layout), { spacingX: 10, resize: 'container' });
    this.roleLevelLabel = Object.assign(addNode(row, 'RoleLevelLabel').addComponent(Label), LEVEL);
    this.roleNameLabel = Object.assign(addNode(row, 'RoleNameLabel').addComponent(Label), TEXT, { color: '#FFFFFF' });
    onTownTap(row, () => this.onClickRoleNameLevelNode());
  }

  show({ uin, level, name }: RoomRoleData): void {
    this.uin = uin;
    this.roleLevelLabel.text = `lv.${level}`;
    this.roleNameLabel.text = MathUtil.substring(plainName(name), NAME_WIDTH);
  }

  get width(): number {
    return this.plate.width;
  }

  /** How far the plate lies beside its player's feet, in pixels; null while it is hidden. */
  get aside(): number | null {
    return this.presence > 0 ? this.plate.x : null;
  }

  /** Called once per frame: puts the plate `place` pixels beside the feet. With null it fades out where it is. */
  moveAside(place: number | null): void {
    const { plate, presence } = this;
    if (place !== null) plate.x = place;
    if (place !== null) this.presence = Math.min(presence + 1, FADE);
    else this.presence = presence > 1 ? presence - 1 : -REST;
    plate.active = this.presence > 0;
    plate.opacity = (255 * Math.max(0, this.presence)) / FADE;
  }

  onClickRoleNameLevelNode(): void {
    playTap();
    void formMgr.openFormPath(FormPath.ROLE_INFO_FORM, this.uin);
  }
}
