import { BaseForm, follow, loadPrefab, newestRequest, onTap, PanelHost, playTap } from '../../components/base';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { dateText } from '../../core/timeUtil';
import { activityServerData } from '../../data/activityServerData';
import { FormPath, HELP_POP_UP_TYPE, RECALL } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { loadInvitees } from '../../net/playerLoading';
import type { RecallRoleData } from '../../protocols/records';
import { RecallAwardItem } from './RecallAwardItem';
import { RecallTaskItem, RecallTeamItem } from './RecallGoalList';
import { RecallRoleItem } from './RecallRoleItem';
import { RecallRoleListItem } from './RecallRoleListItem';
import { ownRecord, switchOf } from './recall';

/** Shows the panel of each tab, by `menuIndex`. */
const PANELS: ((host: PanelHost) => Promise<unknown>)[] = [
  async (host) => (await host.show(RecallAwardItem))?.updateAwardData(),
  async (host) => (await host.show(RecallRoleItem))?.updateData(),
  async (host) => (await host.show(RecallTaskItem))?.updateData(),
  async (host) => (await host.show(RecallTeamItem))?.updateData(),
  async (host) => (await host.show(RecallRoleListItem))?.updateData(),
];
/** The tabs that everybody sees. All others are only for players who have returned themselves. */
const TABS_OF_EVERYBODY = [0, 3, 4];

/** The recall event, which rewards returning players and those who called them back. */
export class RecallForm extends BaseForm {
  static override prefabPath = FormPath.RECALL_FORM;

  closeBtn!: Button;
  helpBtn!: Button;
  deadlineLabel!: Label;
  baseMenuNode!: Node;
  panelNode!: Node;
  baseMenu!: BaseMenu;
  panels!: PanelHost;

  /**
   * The request for the players whom the logged-in player called back. All awards count their progress from this list.
   */
  private invitees: Promise<unknown> | null = null;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.RECALL_ROLE));
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    this.panels = new PanelHost(this.panelNode);
  }

  /** @param known the records about returning players, when the caller has them; otherwise they are fetched */
  override async initForm(known?: RecallRoleData[], tab = 0): Promise<void> {
    const fetch = () => logicClient.ApiGetRecallRoleDataListById();
    const records = known ?? (await fetchFor(this, fetch, 'records', () => this.close()));
    if (!records) return;
    const own = ownRecord(records) ?? activityServerData.recallRoleData;
    if (own) activityServerData.setRecallRoleData(own);
    // When this fails, the list that is known so far stays, and with it the progress of the awards.
    this.invitees = loadInvitees(logicClient);
    const labels = analysesConfig.getFormMenuLabelByType('recall') ?? [];
    const tabs = labels.filter((_label, i) => own || TABS_OF_EVERYBODY.includes(i));
    await this.baseMenu.init({
      menuNode: await loadPrefab(this.node, 'RecallMenuGrid'),
      direction: 'horizontal',
      arrMenuLabelInfoList: tabs,
      callBack: (menuIndex) => {
        playTap();
        void this.updateSelectMenu(menuIndex);
      },
    });
    const shown = tabs.find(({ menuIndex }) => menuIndex === tab) ?? tabs[0];
    if (this.isValid && shown) await this.updateSelectMenu(shown.menuIndex);
  }

  async updateSelectMenu(menuIndex: number): Promise<void> {
    this.baseMenu.updateMenuStatus(menuIndex);
    this.panels.hide();
    void follow(this, this.draw);
    const isNewest = newestRequest(this, 'tab');
    await this.invitees;
    if (isNewest()) await PANELS[menuIndex]?.(this.panels);
  }

  private draw(): void {
    const open = switchOf(RECALL.INVITEE_RECHARGE);
    this.deadlineLabel.text = open ? `活动时间截止:${dateText(open.endTime)}` : '已邀请玩家';
  }
}
register('RecallForm', RecallForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.RECALL_FORM]: RecallForm;
  }
}
