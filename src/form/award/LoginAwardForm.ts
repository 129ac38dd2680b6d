/*
 * Shows the login awards of a new role, one activity per tab. initForm builds the tabs from the
 * config, writes the dates and opens a tab. Each choice of a tab goes through updateSelectMenu,
 * which changes the texts and the list and then has the claim states and red dots refreshed.
 */
import { BaseForm, follow, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { dateText, TimeUtil } from '../../core/timeUtil';
import { baseData } from '../../data/baseData';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { LoginAwardListItem, startDayOf } from './LoginAwardListItem';

/**
 * Used for the dates in the text; it closes no tab and hides no award.
 */
const LASTS_DAYS = 10;

/** The awards for a new role's first days, a tab for each day that brings some. */
export class LoginAwardForm extends BaseForm {
  static override prefabPath = FormPath.LOGIN_AWARD_FORM;

  closeBtn!: Button;
  baseMenuNode!: Node;
  loginAwardDescLabel!: Label;
  loginAwardTimeLabel!: Label;
  activityNameLabel!: Label;
  loginScrollViewNode!: Node;
  awardScrollList!: ScrollList<ActivityAwardInfo>;
  baseMenu!: BaseMenu;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.awardScrollList = await setUpList(this.loginScrollViewNode, LoginAwardListItem, { itemSpaceY: 4 });
  }

  /**
   * The caller may name the day whose tab should open; otherwise it is day 1.
   */
  override async initForm(startDay = 1): Promise<void> {
    const activities = analysesActivityConfig.getActivityInfoByActivityId(ACTIVITY_ID.OPEN_LOGIN);
    await this.baseMenu.init({
      direction: 'vertical',
      arrMenuLabelInfoList: activities.map(({ title }, menuIndex) => ({ menuIndex, menuLabel: title })),
      callBack: (tab) => {
        // The sound belongs to the tap. The first tab is opened by a direct call to
        // updateSelectMenu below, which plays none.
        playTap();
        void this.updateSelectMenu(tab, activities[tab]);
      },
    });
    // Building the tabs takes time, and the form may have closed meanwhile.
    if (!this.isValid) return;
    const buildTime = roleServerData.getRoleData()?.buildTime ?? 0;
    const span = `${dateText(buildTime, 'yyyy-MM-dd')}到${dateText(TimeUtil.systemTime(LASTS_DAYS, buildTime))}`;
    this.loginAwardTimeLabel.text = `活动时间:${span},每日可以领取5点vip经验值`;
    // Looks for the tab whose awards start on the given day. With start days 1, 2 and 3, day 3
    // opens tab 2, while day 9 is not found, gives -1 and falls back to tab 0. If several tabs
    // share a day, the last one wins.
    const tab = Math.max(0, activities.map(startDayOf).lastIndexOf(startDay));
    await this.updateSelectMenu(tab, activities[tab]);
  }

  /**
   * Without an activity, as when the config has none, the texts are emptied and the list gets
   * undefined.
   */
  updateSelectMenu(tab: number, activity: ActivityInfo | undefined): Promise<void> {
    this.baseMenu.updateMenuStatus(tab);
    this.activityNameLabel.text = activity?.title ?? '';
    this.loginAwardDescLabel.text = activity?.titleDesc ?? '';
    this.awardScrollList.updateListData(activity?.arrActivityAwardInfoList);
    return follow(this, this.notifyUpdateActivityAwardData);
  }

  notifyUpdateActivityAwardData(): void {
    // Redraws the cells of the open tab, while the dots are set for the whole menu, since awards
    // can wait under other tabs too.
    this.awardScrollList.refreshItemData();
    this.baseMenu.showRedDots(baseData.dottedPlaces(FormPath.LOGIN_AWARD_FORM));
  }
}
register('LoginAwardForm', LoginAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.LOGIN_AWARD_FORM]: LoginAwardForm;
  }
}
