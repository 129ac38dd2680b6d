/*
 * Lets a player choose how much of a building's material to donate, and sends that count to the
 * server. initForm stores the building and hands updateGuildBuildingData to follow; that method
 * works out ratio, propsId and maxCount from the tables and from what the player holds. The four
 * count buttons read these fields and go through choose, which sets the count. The sure button
 * then sends whatever count stands at that moment.
 */
import { follow, isDoubleTap, onTap } from '../../../components/base';
import { MathUtil } from '../../../core/mathUtil';
import { donationGain } from '../../../data/guildLevels';
import { guildServerData } from '../../../data/guildServerData';
import { ownedCount } from '../../../data/ownedCount';
import { DIST_GUILD_BUILDING_NAME } from '../../../define';
import { FormPath } from '../../../define/client';
import { tellSuccess } from '../../../dialog/claim';
import { errorLabel, onRequest } from '../../../dialog/request';
import { type ProgressBar, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { CountPicker } from '../../tips/item/CountPicker';
import { hasGuild } from '../rules';
import { constructionOf, contributionTo, showProgress } from './levels';

/** Donates material to a guild building. The buttons change the count by what one point of contribution costs. */
export class GuildBuildLevelUpForm extends CountPicker {
  static override prefabPath = FormPath.GUILD_BUILD_LEVEL_UP_FORM;
  override onlyWhile = hasGuild;

  levelBar!: ProgressBar;

  buildingId = 0;
  override count = 0;
  /** How many props make one point of contribution; 0 while nothing can be donated. */
  private ratio = 0;

  override loadForm(): void {
    super.loadForm();
    onTap(this.startBtn, () => this.onClickStartCount());
    onTap(this.prevBtn, () => this.onClickPrevCount());
    onTap(this.nextBtn, () => this.onClickNextCount());
    onTap(this.endBtn, () => this.onClickEndCount());
    onRequest(
      this.sureBtn,
      () => this.onClickSureLevelUp(),
      this.spending({
        refusal: errorLabel,
        granted: ({ contribution }) => tellSuccess(`增加贡献${contribution}`),
        // The screen stays open, so that the player can donate again.
        done: undefined,
      }),
    );
  }

  override initForm(buildingId: number): Promise<void> {
    // Stored before follow gets the method, because updateGuildBuildingData takes no argument and
    // reads the ID from this field.
    this.buildingId = buildingId;
    return follow(this, this.updateGuildBuildingData);
  }

  updateGuildBuildingData(): void {
    const { buildingId } = this;
    const building = guildServerData.getGuildBuildingById(buildingId);
    if (!building) return;
    const work = constructionOf(building);
    this.formTitleLabel!.text = `lv.${building.level}${DIST_GUILD_BUILDING_NAME[buildingId]}`;
    showProgress(this.levelBar, work);
    // An operator may give several points for one prop.
    this.ratio = Math.ceil((work && contributionTo(buildingId)?.ratio) ?? 0);
    // At the highest level work is null and the ID becomes 0, so no material is left over from the
    // level before.
    this.propsId = work ? MathUtil.hex2int(work.propID) : 0;
    const held = ownedCount(this.propsId);
    // Needs a ratio and at least one prop. At the highest level ratio is 0, which keeps the button
    // off.
    this.sureBtn.interactable = this.ratio > 0 && held > 0;
    if (!work || !this.ratio) return;
    // The limit is what the player holds or what the level still lacks, whichever is less. With 70
    // held and 150 of 200 reached, it is 50.
    this.maxCount = Math.min(held, work.needed - work.reached);
    // After a donation, the player may hold less than the count that was chosen.
    this.setCount(Math.min(this.count || this.ratio, held));
  }

  protected override describe(): void {
    this.updateLevelPropGrid();
  }

  updateLevelPropGrid(): void {
    const { gain } = this;
    this.showProp(this.propsId, this.maxCount);
    this.showDesc(`增加个人${DIST_GUILD_BUILDING_NAME[this.buildingId]}${gain}贡献和公会${gain}贡献`);
  }

  /** What the chosen count brings. */
  private get gain(): number {
    return donationGain(this.buildingId, this.count);
  }

  /**
   * Goes back to the price of one point, or to all that is held if that is less: with a ratio of
   * 10 and 4 props, the count becomes 4.
   */
  onClickStartCount(): void {
    this.choose(this.ratio, ownedCount(this.propsId));
  }

  onClickPrevCount(): void {
    // With a ratio of 10, a count of 25 goes to 15, while 10 or less goes to 10. The result is
    // capped by what is held.
    this.choose(this.count > this.ratio ? this.count - this.ratio : this.ratio, ownedCount(this.propsId));
  }

  onClickNextCount(): void {
    // The cap can end a step early, so the count needn't be a multiple of the ratio: with a ratio
    // of 10 and a maxCount of 25, 20 goes to 25.
    this.choose(this.count + this.ratio, this.maxCount);
  }

  onClickEndCount(): void {
    this.choose(this.maxCount, this.maxCount);
  }

  private choose(count: number, limit: number): void {
    // While ratio is 0 the count buttons do nothing, as there is no step to go by.
    if (this.ratio) this.setCount(Math.min(count, limit));
  }

  onClickSureLevelUp() {
    const guild = guildServerData.getGuildData();
    // Without a guild, with a count of 0 or on a double tap, it returns undefined and the server
    // isn't called.
    if (!guild || this.count <= 0 || isDoubleTap(this.sureBtn.node)) return;
    return logicClient.ApiGuildBuildingLevelUp(guild.guildId, this.buildingId, this.count);
  }
}
register('GuildBuildLevelUpForm', GuildBuildLevelUpForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.GUILD_BUILD_LEVEL_UP_FORM]: GuildBuildLevelUpForm;
  }
}
