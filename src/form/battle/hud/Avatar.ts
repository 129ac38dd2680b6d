import { binder, hide, setShown } from '../../../components/base';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { EventListener } from '../../../core/EventListener';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_STATE, GAME_FRAME_RATE, MAP_TYPE, MODEL_ACTION_RATE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { SELECT_STATUS } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import type { BattleGemModel } from '../../../scene/battle/model/BattleGemModel';
import type { BattleForm } from '../BattleForm';
import { BattleGemGrid } from '../BattleGemGrid';
import { BattlePlayerGrid } from '../BattlePlayerGrid';

/** How long the avatar has to rest after a move, in frames of the HUD: a logic frame of a battle alone, a tick in a team. */
const MOVE_COOLING = 475;

/** The cell of the player's own avatar, and the buttons of the gems that it brings along. */
export class Avatar {
  readonly arrBattleGemGridList: BattleGemGrid[] = [];

  constructor(private readonly hud: BattleForm) {}

  get battlePlayerGrid(): BattlePlayerGrid {
    return this.hud.battlePlayerNode.getComponent(BattlePlayerGrid)!;
  }

  initBattlePlayerGrid(): void {
    const { battlePlayerGrid } = this;
    binder.bindComponent(battlePlayerGrid);
    battlePlayerGrid.updateItem(roleServerData.getRoomRoleData());
    battlePlayerGrid.frameRate = this.hud.teamId === 0 ? MODEL_ACTION_RATE : GAME_FRAME_RATE;
    battlePlayerGrid.isAway = this.hud.mapInfo.mapType === MAP_TYPE.FUSION;
  }

  /** Before a battle the avatar does not have to rest. */
  wake(): void {
    this.battlePlayerGrid.setBattleCardData(0, BATTLE_STATE.READY);
  }

  /** After a move the avatar has to rest. */
  updateBattlePlayerGridTime(): void {
    this.battlePlayerGrid.setBattleCardData(MOVE_COOLING, this.hud.battleState);
  }

  /** The avatar is no longer chosen for a move. */
  resetBattlePlayerGrid(): void {
    this.battlePlayerGrid.updateItemStatus(SELECT_STATUS.UNSELECT);
  }

  showFrame(): void {
    this.battlePlayerGrid.updateBattleGridFrame();
  }

  // ---------------------------------------------------------------- gems

  initBattleGemGrid(gems: readonly BattleGemModel[]): void {
    const { battleGemGroupNode } = this.hud;
    setShown(gems.length > 0, battleGemGroupNode);
    battleGemGroupNode.children.forEach((slot, index) => {
      const gem = gems[index];
      setShown(!!gem, slot);
      if (!gem) return;
      this.arrBattleGemGridList[index] ??= wireGemGrid(slot.findComponent(BattleGemGrid)!);
      this.arrBattleGemGridList[index].updateGemGrid(gem);
    });
  }

  hideGems(): void {
    hide(this.hud.battleGemGroupNode);
  }

  showGemsFrame(): void {
    for (const gem of this.arrBattleGemGridList) gem.updateBattleFrameView();
  }
}

function wireGemGrid(cell: BattleGemGrid): BattleGemGrid {
  binder.bindComponent(cell);
  cell.addCallBack((gem) => {
    const name = analysesPropConfig.getPropInfoByID(gem.gemID)?.propName;
    if (name) slideTips.addTips(name);
    EventListener.emit(BATTLE_EVENT.CLICK_GEM_GRID, gem);
  });
  return cell;
}
