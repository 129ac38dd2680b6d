/*
 * Runs the tower screen around one chosen floor. Opening the form builds the rows and picks a
 * floor, and a tap on a row picks another; both paths end in `updateMapInfo`, which stores the
 * floor that drawing and the battle buttons then read. The list is created while the form loads,
 * so loading has to finish before the form is initialised or a floor is chosen.
 */
import { follow, hide, onTap, playTap, setDotted, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { furthestOf } from '../../config/stageProgress';
import { formMgr } from '../../core/formMgr';
import { propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { GAME_PROP_ID, ROLE_BASE_ID, TOTAL_RANK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { fetchIfPossible, told } from '../../dialog/fetchFor';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { starAwardOf } from '../base/mapAwards';
import { showItem } from '../base/PropGrid';
import { isTaken } from '../base/rows/MilestoneRow';
import { StageScreen } from '../chapter/StageScreen';
import { startStage, tellLocked } from '../chapter/stageStart';
import { MagicListItem } from './MagicListItem';
import { highestFloor, isFloor, isOpen, prestige, type Storey, storeys, towerMilestones } from './tower';

/** The magic tower: floors that are cleared one after the other. */
export class MagicTowerForm extends StageScreen {
  magicScrollViewNode!: Node;
  mapNameLabel!: Label;
  floorAwardNode!: Node;
  prestigeAwardNode!: Node;
  propCount1Label!: Label;
  propCount2Label!: Label;
  prestigeCountLabel!: Label;
  startBattleBtn!: Button;
  autoBattleBtn!: Button;
  prestigeShopBtn!: Button;
  magicRankBtn!: Button;
  awardPropBtn!: Button;

  /**
   * Null until a floor is chosen, and it stays so if the tower has no floors. The battle buttons
   * check for that; `draw` needn't, as it is started only after a floor is stored.
   */
  currentMapInfo: Storey | null = null;
  private magicScrollList!: ScrollList<Storey>;

  override async loadForm(): Promise<void> {
    super.loadForm();
    // The battle buttons turn off the usual tap sound. `onClickStartBattle` plays it itself, once
    // the stage has really started.
    onTap(this.startBattleBtn, () => this.onClickStartBattle(), { sound: null });
    onTap(this.autoBattleBtn, () => this.onClickAutoBattle(), { sound: null });
    onTap(this.prestigeShopBtn, () => formMgr.openFormPath(FormPath.MAGIC_SHOP_FORM));
    onTap(this.awardPropBtn, () => formMgr.openFormPath(FormPath.MAGIC_AWARD_FORM));
    onTap(this.magicRankBtn, () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.MAGIC));
    this.magicScrollList = await setUpList(this.magicScrollViewNode, MagicListItem, {
      callBack: (_cell, floor) => this.updateMapInfo(floor),
    });
  }

  /** @param cleared the floor that was just cleared: the next one is chosen. 0 stands for the highest cleared floor. */
  override initForm(cleared = 0): void {
    // `storeys` makes new objects at each call, so the floor must come from these same rows for
    // `indexOf` to find it. With floors 1 to 10 there are 13 rows, highest first, and floor 4 is
    // at position 9.
    const rows = storeys();
    const floor = furthestOf(rows.filter(isFloor), cleared || highestFloor());
    this.magicScrollList.updateListData(rows, floor && rows.indexOf(floor));
    if (floor) this.updateMapInfo(floor);
  }

  /**
   * Expects an object out of the list's own data, because the row is looked up by identity. The
   * floor is stored first, since `draw` reads it from the field. The request for the automatic
   * battle isn't awaited, so the rest appears without waiting for the server.
   */
  updateMapInfo(floor: Storey): void {
    this.currentMapInfo = floor;
    this.magicScrollList.selectOnly(this.magicScrollList.arrItemGridDatas.indexOf(floor));
    this.mapNameLabel.text = floor.mapName;
    void this.updateSweepBtn(floor);
    void follow(this, this.draw);
  }

  /**
   * Reads progress, prestige and awards anew each time, so it can run again for the same floor
   * when they change.
   */
  private draw(): void {
    const floor = this.currentMapInfo!;
    this.magicScrollList.refreshItemData();
    this.startBattleBtn.interactable = isOpen(floor);
    this.showCost(floor);
    this.showAwards(floor);
    this.prestigeCountLabel.text = prestige();
    this.checkMagicRedDot();
  }

  private showAwards({ mapId }: Storey): void {
    const [award] = starAwardOf(mapId);
    // The icon gets a count of 1 because the real amount stands beside it: an award of 5 shows one
    // item and "5" after the "×". A floor without an award empties the place and shows 0.
    showItem(this.floorAwardNode, award ? { ...award, propsCount: 1 } : null);
    this.propCount1Label.text = award?.propsCount ?? 0;
    // The prestige for a floor depends on the VIP level that the player's VIP experience amounts
    // to, not on the floor.
    const vip = analysesRoleConfig.getRoleVipInfoByExp(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.VIP));
    if (!vip) return;
    showItem(this.prestigeAwardNode, propRecord(GAME_PROP_ID.PRESTIGE));
    this.propCount2Label.text = vip.passMagicPrestigeCount;
  }

  private async updateSweepBtn({ mapId }: Storey): Promise<void> {
    // Hidden first, so that the button of the floor chosen before isn't offered while the reply is
    // on its way. Without a reply, or with an empty list, it stays hidden.
    hide(this.autoBattleBtn);
    const reply = await fetchIfPossible(this, () => told(logicClient.ApiGetBattleAutoAwardDataList(mapId)));
    if (reply) setShown(Boolean(reply.arrBattleAwardDataList?.length), this.autoBattleBtn);
  }

  checkMagicRedDot(): void {
    // One award that is reached and not taken is enough. At floor 25, goals of 10 and 20 count,
    // but 30 doesn't.
    const hasAward = towerMilestones().some((step) => step.goal <= highestFloor() && !isTaken(step));
    setDotted(hasAward, this.awardPropBtn);
  }

  private onClickStartBattle(): void {
    if (!this.currentMapInfo) slideTips.addTips('获取地图信息出错');
    else if (startStage(this.currentMapInfo)) playTap();
  }

  /**
   * A floor that isn't open yet gets the message about locked stages instead of the award form.
   */
  private onClickAutoBattle(): unknown {
    const floor = this.currentMapInfo;
    if (!floor) return;
    return isOpen(floor) ? formMgr.openFormPath(FormPath.BATTLE_AUTO_AWARD_FORM, floor.mapId) : tellLocked(floor);
  }
}
register('MagicTowerForm', MagicTowerForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.MAGIC_TOWER_FORM]: MagicTowerForm;
  }
}
