/*
 * Shows one guild building and lets the player upgrade it or claim its awards.
 * updateGuildBuildingData stores the ID and gives draw to follow; draw reads the building from the
 * client's server data and hands the parts on to showContribution, showConstruction and showAward.
 * The award part rests on awardsOf and statusOf, which the claim button asks again when it is
 * tapped. Upgrading happens in a form of its own, opened with the stored ID.
 */
import { BinderForm, binder, follow, onTap, setPicture, setShown } from '../../../components/base';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesGameConfig } from '../../../config/analysesGameConfig';
import type { ActivityAwardInfo } from '../../../config/records/activity';
import { formMgr } from '../../../core/formMgr';
import { activityServerData } from '../../../data/activityServerData';
import { guildServerData } from '../../../data/guildServerData';
import { awardRecords, propNameOf, propRecord } from '../../../data/items';
import { ownedCount } from '../../../data/ownedCount';
import { roleServerData } from '../../../data/roleServerData';
import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_ID,
  DIST_GUILD_BUILDING_NAME,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../../define/client';
import { onClaim } from '../../../dialog/claim';
import {
  type Button,
  type Label,
  type Node,
  type ProgressBar,
  type RichText,
  register,
  type Sprite,
} from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { GuildBuilding } from '../../../protocols/records';
import { fillItems, showItem } from '../../base/PropGrid';
import { constructionOf, contributionTo, showProgress } from './levels';

/** One of the guild's buildings: its level, what the player has contributed to it, and the awards for that. */
export class GuildBuildingItem extends BinderForm {
  buildingSprite!: Sprite;
  nameLabel!: Label;
  levelLabel!: Label;
  descRichText!: RichText;
  guildContributionLabel!: Label;
  contributionLabel!: Label;
  contributionLevelLabel!: Label;
  contributionBar!: ProgressBar;
  levelBar!: ProgressBar;
  levelPropNode!: Node;
  materialLabel!: Label;
  levelUpBtn!: Button;
  awardDescLabel!: Label;
  awardGridNode!: Node;
  getAwardBtn!: Button;

  /**
   * Stays 0 until updateGuildBuildingData has run. Drawing and both tap handlers read it, so it
   * has to name the building on display.
   */
  currentBuildingId = 0;

  bindComponent(): void {
    // Has to come first: the lines below pass on levelUpBtn and getAwardBtn, which are declared
    // without a value and get one through the binder.
    binder.bindComponent(this);
    onTap(this.levelUpBtn, () => this.onClickLevelUpBuilding());
    onClaim(this.getAwardBtn, () => this.onClickGetAwardProp(), { holdsRefused: true });
  }

  updateGuildBuildingData(buildingId: number): Promise<void> {
    this.currentBuildingId = buildingId;
    return follow(this, this.draw);
  }

  private async draw(): Promise<void> {
    // Read once, so that the texts, the awards and the picture of one drawing all belong to the
    // same building.
    const buildingId = this.currentBuildingId;
    const building = guildServerData.getGuildBuildingById(buildingId);
    // Without data for the building, the page keeps what it showed before.
    if (!building) return;
    this.guildContributionLabel.text = `公会总贡献:${guildServerData.getGuildData()?.contribution ?? 0}`;
    this.nameLabel.text = DIST_GUILD_BUILDING_NAME[buildingId];
    this.levelLabel.text = `lv.${building.level}`;
    // Building IDs count from 1 and the help list from 0, so building 1 reads entry 0. A missing
    // list or entry gives an empty text.
    this.descRichText.text =
      analysesGameConfig.getHelpInfoByType(HELP_POP_UP_TYPE.GUILD_BUILDING)?.[buildingId - 1]?.desc ?? '';
    this.showContribution(buildingId);
    this.showConstruction(building);
    // The award items and the picture load side by side, and the drawing counts as done only when
    // both are. If either fails, the promise of draw rejects.
    await Promise.all([this.showAward(buildingId), setPicture(this.buildingSprite, `image/form/guild/${buildingId}`)]);
  }

  /** Shows the player's contribution, or empties its labels, since they may still belong to another building. */
  private showContribution(buildingId: number): void {
    // Gives null in two cases: the player isn't among the guild's members, or contributionTo finds
    // no further step in the tables.
    const own = guildServerData.getGuildMemberByUin(roleServerData.getCurrentUin()) ? contributionTo(buildingId) : null;
    const name = DIST_GUILD_BUILDING_NAME[buildingId];
    this.contributionLabel.text = own ? `我的公会贡献:${own.total}` : '';
    this.contributionLevelLabel.text = own ? `我的${name}贡献等级:lv${own.level}` : '';
    setShown(own !== null, this.contributionBar);
    // Given null, showProgress fills the bar as for the highest level. That isn't seen, because
    // the line above has just hidden the bar.
    showProgress(this.contributionBar, own);
  }

  private showConstruction(building: GuildBuilding): void {
    const work = constructionOf(building);
    // At the highest level there is no work, and held becomes 0. The lines below then empty the
    // material label and turn the upgrade button off.
    const held = work ? ownedCount(work.propID) : 0;
    showProgress(this.levelBar, work);
    showItem(this.levelPropNode, work && propRecord(work.propID, held));
    this.materialLabel.text = work ? `${propNameOf(work.propID)}:${held}` : '';
    this.levelUpBtn.interactable = held > 0;
  }

  /** Shows the first award that the player doesn't have yet. When he has all, the last award shows without its text. */
  private showAward(buildingId: number): Promise<unknown> {
    const awards = awardsOf(buildingId);
    // Goes by the order of the list. With the first award received and the second still unearned,
    // the second is shown, even if a later one could be claimed.
    const next = awards.find((award) => statusOf(award) !== STATUS.RECEIVED);
    this.awardDescLabel.text = next
      ? analysesActivityConfig.dealActivityAwardDesc(next.awardDesc ?? '', next.verifyAwardValues)
      : '';
    // The award on display may not be earned yet. Its text then tells what to do for it, while the
    // button stays off.
    this.getAwardBtn.interactable = next !== undefined && statusOf(next) === STATUS.RECEIVE_AWARD;
    // When all awards are received, next is undefined and the last one stands in. With an empty
    // list, at(-1) gives undefined too, and so does the whole argument.
    return fillItems(this.awardGridNode, awardRecords((next ?? awards.at(-1))?.arrAwardPropInfoList));
  }

  onClickLevelUpBuilding(): Promise<unknown> {
    return formMgr.openFormPath(FormPath.GUILD_BUILD_LEVEL_UP_FORM, this.currentBuildingId);
  }

  onClickGetAwardProp() {
    // Searches anew rather than keeping what showAward found, so the claim goes by the status at
    // the moment of the tap. With nothing due it returns undefined and the server isn't called.
    const due = awardsOf(this.currentBuildingId).find((award) => statusOf(award) === STATUS.RECEIVE_AWARD);
    return due && logicClient.ApiReceiveGameActivityReward(due.uniqueId!, due.awardIndex);
  }
}
register('GuildBuildingItem', GuildBuildingItem);

/**
 * The building's ID serves as the activity index, so the awards come from the activity that
 * belongs to this building. Without a running activity or a config record the list is empty, and
 * callers needn't check for null.
 */
function awardsOf(buildingId: number): ActivityAwardInfo[] {
  const running = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.GUILD_BUILD, buildingId);
  return (running && analysesActivityConfig.getActivityInfoById(running.uniqueId)?.arrActivityAwardInfoList) || [];
}

function statusOf(award: ActivityAwardInfo): STATUS {
  // Awards that name no map in their conditions are looked up with map ID 0. The status check gets
  // whatever that lookup returns.
  const map = analysesChapterConfig.getMapInfoById(award.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAP_ID] ?? 0);
  return activityServerData.checkActivityAwardReceiveStatus(award, map);
}
