/*
 * Shows the running privileges with their remaining time and lets the player pick from the daily
 * ones. `loadForm` sets up the list, then `initForm` fetches the server's data and fills list and
 * slots. After that `draw` refreshes texts and cells in place, and `update` repeats it so that the
 * times keep moving. A tap on a cell's button comes back through the list's callback to `pick`,
 * which sends the request.
 */
import { BaseForm, fillSlots, follow, isDoubleTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { waits } from '../../core/waits';
import { ARR_DAILY_PRIVILEGE_LIST, ARR_PRIVILEGE_TYPE_LIST, ROLE_PRIVILEGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { PrivilegeGrid } from './PrivilegeGrid';
import { type Choice, PrivilegeUseGrid } from './PrivilegeUseGrid';
import { DAILY_PICKS, picksUsed, propDesc } from './privileges';

/** Leaves out bans from the chat, which are stored among the privileges too. */
const isBonus = ({ privilegeType }: { privilegeType: number }) => privilegeType !== ROLE_PRIVILEGE_TYPE.LIMIT_WORD;

/** The privileges that are active, and those that the player may choose from each day. */
export class PrivilegeForm extends BaseForm {
  static override prefabPath = FormPath.PRIVILEGE_FORM;

  closeBtn!: Button;
  countLabel!: Label;
  privilegeGridNode!: Node;
  useScrollViewNode!: Node;
  private choices!: ScrollList<Choice>;
  private kinds: PrivilegeGrid[] = [];
  private sinceRefresh = 0;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.choices = await setUpList(this.useScrollViewNode, PrivilegeUseGrid, {
      colCount: 2,
      itemSpaceX: 5,
      itemSpaceY: 2,
      callBack: (_cell, choice) => this.pick(choice),
    });
  }

  override async initForm(): Promise<void> {
    await waits.soon(logicClient.ApiGetSystemPrivilegeDataList());
    // The player may have closed the form during the request, and its nodes must not be filled
    // after that.
    if (!this.isValid) return;
    this.choices.updateListData(ARR_DAILY_PRIVILEGE_LIST.filter(isBonus));
    this.kinds = await fillSlots(this.privilegeGridNode, PrivilegeGrid, ARR_PRIVILEGE_TYPE_LIST.filter(isBonus));
    await follow(this, this.draw);
  }

  override update(dt: number): void {
    this.sinceRefresh += dt;
    // Adds up frame times and redraws once they exceed one second. `draw` resets the sum, so a
    // redraw for another reason also puts off the next timed one.
    if (this.sinceRefresh > 1) this.draw();
  }

  private draw(): void {
    this.sinceRefresh = 0;
    this.countLabel.text = `每日可自由选择10大特权中的${picksUsed()}/${DAILY_PICKS}项特权使用。`;
    for (const kind of this.kinds) kind.refreshItem();
    this.choices.refreshItemData();
  }

  private pick({ privilegeType }: Choice): unknown {
    // Stops the second of two quick taps, which would otherwise send another request and could use
    // up another pick.
    if (isDoubleTap(this.useScrollViewNode)) return;
    return request(this.choices, () => logicClient.ApiUseDailyPrivilege(privilegeType), {
      done({ privilegePropInfo }) {
        const gain = propDesc(privilegePropInfo?.propID);
        // Names the prop that the server drew; without a description no message opens.
        if (gain) void baseTips.openView(`获得:${gain}`);
      },
    });
  }
}
register('PrivilegeForm', PrivilegeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.PRIVILEGE_FORM]: PrivilegeForm;
  }
}
