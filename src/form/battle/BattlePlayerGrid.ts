import { BinderForm, onTap, setShown } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { plainName } from '../../core/words';
import { BATTLE_STATE, MODEL_ACTION_RATE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, SELECT_STATUS } from '../../define/client';
import { type Label, type Node, type ProgressBar, register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { showHead } from './showHead';

/** The player's own cell: a tap on it, and then one on the field, moves the avatar, which has to rest afterwards. */
export class BattlePlayerGrid extends BinderForm {
  headNode!: Node;
  roleNameLabel!: Label;
  /** Lit while the avatar is chosen. */
  selectStatusNode!: Node;
  coolingTimeProgress!: ProgressBar;
  coolingTimeLabel!: Label;

  /** How long the avatar still has to rest after a move, in frames of the HUD, as `MOVE_COOLING`. */
  surplusTime = 0;
  totalCoolingTime = 0;
  /** The length of a frame of the HUD in seconds. */
  frameRate = MODEL_ACTION_RATE;
  /** Whether the avatar doesn't fight on this map. To choose it would bring it onto the field. */
  isAway = false;

  override onLoad(): void {
    onTap(this.node, () => this.toggle());
  }

  updateItem(role: RoomRoleData | null | undefined): void {
    setShown(!!role, this.headNode);
    this.updateItemStatus(SELECT_STATUS.UNSELECT);
    if (!role) return;
    this.roleNameLabel.text = plainName(role.name);
    showHead(this.headNode, role.sirdarId, role.equipIds, -1);
  }

  /** @returns whether the avatar is chosen now */
  updateItemStatus(status: SELECT_STATUS): boolean {
    this.selectStatusNode.active = status === SELECT_STATUS.SELECT;
    return this.selectStatusNode.active;
  }

  setBattleCardData(coolingTime: number, state: BATTLE_STATE): void {
    this.surplusTime = coolingTime;
    this.totalCoolingTime = coolingTime;
    setShown(state !== BATTLE_STATE.READY, this.coolingTimeProgress, this.coolingTimeLabel);
  }

  updateBattleGridFrame(): void {
    const before = this.surplusTime;
    this.surplusTime = Math.max(0, before - 1);
    this.coolingTimeProgress.progress = this.surplusTime / (this.totalCoolingTime || 1);
    this.coolingTimeLabel.text = before > 0 ? Number((before * this.frameRate).toFixed(1)) : '';
  }

  private toggle(): void {
    if (this.isAway || this.surplusTime > 0) return;
    const status = this.selectStatusNode.active ? SELECT_STATUS.UNSELECT : SELECT_STATUS.SELECT;
    this.updateItemStatus(status);
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, BATTLE_CLICK_SELECT_TYPE.PLAYER, status, null);
  }
}
register('BattlePlayerGrid', BattlePlayerGrid);
