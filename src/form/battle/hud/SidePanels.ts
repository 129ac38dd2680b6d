import { fillSlots, hide, playTap, setShown, show } from '../../../components/base';
import { analysesAwardConfig } from '../../../config/analysesAwardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { AwardPropInfo } from '../../../config/records/prop';
import { AudioMgr } from '../../../core/AudioMgr';
import { formMgr } from '../../../core/formMgr';
import { activityServerData } from '../../../data/activityServerData';
import { battleServerData } from '../../../data/battleServerData';
import { propRecord } from '../../../data/items';
import { roleServerData } from '../../../data/roleServerData';
import { hasNewRoleOrders } from '../../../data/warOrders';
import { ARR_WAR_NEW_AWARD_LIST, MAP_TYPE } from '../../../define';
import { ALL_STARS } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import type { Node } from '../../../engine';
import { showItem } from '../../base/PropGrid';
import type { BattleForm } from '../BattleForm';
import { BattleTeamGrid } from '../BattleTeamGrid';

/** What stands around the battle: the other members of a team, or the awards that a lone player is working towards. */
export class SidePanels {
  constructor(private readonly hud: BattleForm) {}

  /** Shows the other members of the team. Called again when one of them leaves. */
  async initBattleTeamData(): Promise<void> {
    const { hud } = this;
    const team = battleServerData.getTeamData();
    if (!team) return;
    const others = team.arrTeamStatusList.filter(({ uin }) => uin !== roleServerData.getCurrentUin());
    await fillSlots(hud.teamGridNode, BattleTeamGrid, others);
    const { enableMic, audioVolume } = AudioMgr.instance();
    show(hud.teamGridNode);
    setShown(enableMic, hud.enableMicNode);
    setShown(audioVolume === 0, hud.audioVolumeNode);
    if (hud.mapInfo.mapType === MAP_TYPE.FOUR_PASS) show(hud.speedValueBtn);
  }

  showAwards(): void {
    this.showStarAward();
    this.showNewRoleAward();
  }

  /** The chapter's first star award that is still to be earned, or still to be taken. */
  private showStarAward(): void {
    const { starAwardNode, starAwardStatusNode, starCountLabel, mapInfo } = this.hud;
    const { mapType, chapterId } = mapInfo;
    const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
    const stars = maps.reduce((sum, { mapId }) => sum + battleServerData.getMapStarById(mapId), 0);
    const award = analysesAwardConfig
      .getStarAwardInfoListById(mapType, chapterId)
      .find(
        (one) => one.maxCount > stars || !activityServerData.checkAcceptStarAward(mapType, chapterId, one.awardIndex),
      );
    if (!award) {
      hide(starAwardNode);
      return;
    }
    starCountLabel.text = `${stars}/${ALL_STARS * maps.length}`;
    setShown(award.maxCount <= stars, starAwardStatusNode);
    this.addAwardCell(starAwardNode, award, () => formMgr.openFormPath(FormPath.STAR_AWARD_FORM, mapType, chapterId));
  }

  /** The last prize of the war orders for new players. All of them have the same. */
  private showNewRoleAward(): void {
    const [award] = hasNewRoleOrders() ? ARR_WAR_NEW_AWARD_LIST : [];
    if (award) this.addAwardCell(this.hud.totalAwardNode, award, () => formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
    else hide(this.hud.newRoleAwardNode);
  }

  /** The guide's buttons lie over these cells. */
  private addAwardCell(holder: Node, { propID, propCount }: AwardPropInfo, open: () => unknown): void {
    const cell = showItem(holder, propRecord(propID, propCount));
    cell.addGridEvent(() => {
      if (this.hud.guide.hasJustSpoken) return;
      playTap();
      open();
    });
    cell.node.setPosition(0, 4);
    cell.node.setIndex(0);
  }
}
