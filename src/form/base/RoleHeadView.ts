import { newestRequest, SkeletonView } from '../../components/base';
import { FONT } from '../../components/kit';
import { plainName } from '../../core/words';
import type { PLAYER_ANI_TYPE } from '../../define';
import { Label, Mask, Node, register, Sprite } from '../../engine';
import { Appearance } from './Appearance';
import { ANIMATION_NAMES, isCostume, RoleFigure, wear } from './RoleFigure';

/** The visible part of a figure in a frame, measured from the middle of the face. */
const FRAMED = { width: 100, above: 50, below: 50 };
/** The visible part of a figure without a frame. It is higher, so that whole hats are visible. */
const FREE = { width: 124, above: 86, below: 50 };

/** A player's head: his costume behind a mask. Its animation is paused once loaded, which keeps long lists fast. */
export class RoleHeadView extends RoleFigure {
  roleNameLabel: Label | null = null;
  private readonly appearance = new Appearance();
  private costume: SkeletonView | null = null;

  /** Creates a head on a new child node of `parent`. */
  static create(parent: Node): RoleHeadView {
    const view = new Node('RoleHeadView').addComponent(RoleHeadView);
    parent.addChild(view.node);
    return view;
  }

  /** Creates the mask and the costume in it, unless they exist. `initRoleEquipData` does this as well. */
  bindComponent(): SkeletonView {
    this.costume ??= this.addWindow();
    return this.costume;
  }

  /** `name` is shown under the head, unless it is empty. If called again while loading, only the last call counts. */
  async initRoleEquipData(
    name: string | null,
    sirdarId: number,
    equipIds: readonly number[] = [],
    onReady: ((costume: SkeletonView) => void) | null = null,
  ): Promise<void> {
    this.sirdarId = sirdarId;
    if (name) {
      this.roleNameLabel ??= this.addNameLabel();
      this.roleNameLabel.text = plainName(name);
    }
    const isNewest = newestRequest(this);
    const costume = this.bindComponent();
    const costumeId = equipIds.find(isCostume) ?? this.baseCostume;
    await this.appearance.change(String(costumeId), async () => {
      costume.hide();
      if (!(await wear(costume, costumeId))) return false;
      costume.play('IDLE1', true);
      costume.paused = true;
    });
    if (isNewest() && costume.node.active) onReady?.(costume);
  }

  setAnimation(animation: PLAYER_ANI_TYPE): void {
    this.costume?.loop(ANIMATION_NAMES[animation] ?? '');
    this.pausedAnimation(false);
  }

  pausedAnimation(paused: boolean): void {
    if (this.costume) this.costume.paused = paused;
  }

  private addWindow(): SkeletonView {
    const window = new Node('RoleHeadMaskNode');
    window.addComponent(Mask);
    const { width, above, below } = this.node.parent?.getComponent(Sprite) ? FRAMED : FREE;
    window.setSize(width, above + below);
    window.setAnchor(0.5, below / (above + below));
    const figure = new Node('PlayerEquipNode');
    figure.setScale(0.8);
    figure.setPosition(-5, -100);
    window.addChild(figure);
    this.node.addChild(window, 0);
    return SkeletonView.create(figure, 'EquipIcon1');
  }

  private addNameLabel(): Label {
    const label = new Node('RoleNameLabel').addComponent(Label);
    label.node.y = -80;
    this.node.addChild(label.node);
    return Object.assign(label, { fontSize: FONT.body, lineHeight: 20, bold: true, color: '#9B6139' });
  }
}
register('RoleHeadView', RoleHeadView);
