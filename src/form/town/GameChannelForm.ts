/*
 * Lists the lines of the town in areas of ten and asks the server to move the player to the one he
 * taps. `loadForm` has to finish before `initForm`, which fills the lists created there. From then
 * on a tap on an area refills the right list, and a tap on a line sends the request. The answer is
 * only passed on as an event; this screen keeps nothing of it.
 */
import { BaseForm } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { EventListener } from '../../core/EventListener';
import { type AreaGroup, accountServerData } from '../../data/accountServerData';
import { roleServerData } from '../../data/roleServerData';
import { ACCOUNT_WHITE } from '../../define';
import { FORM_EVENT, FormPath, SELECT_STATUS } from '../../define/client';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { roomClient } from '../../net/RoomClient';
import type { ChannelRoleCount } from '../../protocols/records';
import { AreaListItem } from '../group/AreaListItem';
import { GameChannelListItem } from './GameChannelListItem';

const LINES_PER_AREA = 10;

/**
 * Undefined while the player has no role data in a room.
 */
const ownLine = () => roleServerData.getRoomRoleData()?.channelId;

/**
 * Lets the player go to another line (a parallel copy) of the town. Areas are on the left, their lines on the right.
 */
export class GameChannelForm extends BaseForm {
  static override prefabPath = FormPath.GAME_CHANNEL_FORM;

  closeBtn!: Button;
  formTitleLabel!: Label;
  areaScrollViewNode!: Node;
  channelScrollViewNode!: Node;
  areaScrollList!: ScrollList<AreaGroup>;
  channelScrollList!: ScrollList<ChannelRoleCount>;

  /**
   * All lines as last given to `initForm`; `selectArea` filters them anew for each area.
   */
  arrChannelRoleCountList: readonly ChannelRoleCount[] = [];
  selectAreaGroupOpen: AreaGroup | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.channelScrollList = await setUpList(this.channelScrollViewNode, GameChannelListItem, {
      colCount: 2,
      itemSpaceX: 12,
      itemSpaceY: 8,
      callBack: (_cell, { channelId }) => this.switchTo(channelId),
    });
    this.areaScrollList = await setUpList(this.areaScrollViewNode, AreaListItem, {
      itemSpaceY: 7,
      callBack: (_cell, area) => this.selectArea(area),
    });
  }

  override initForm(arrChannelRoleCountList: readonly ChannelRoleCount[]): void {
    this.arrChannelRoleCountList = arrChannelRoleCountList;
    this.formTitleLabel.text = titleOf(arrChannelRoleCountList);
    const areas = areasOf(arrChannelRoleCountList);
    this.areaScrollList.updateListData(areas);
    // Opens the area of the player's own line. If no area contains it, null leaves the right list
    // empty.
    this.selectArea(areas.find(({ groupIds }) => groupIds.some((id) => id === ownLine())) ?? null);
  }

  private selectArea(area: AreaGroup | null): void {
    this.selectAreaGroupOpen = area;
    // The old mark goes first, or two areas could look selected.
    this.areaScrollList.resetItemStatus(SELECT_STATUS.UNSELECT);
    if (area) this.areaScrollList.updateItemStatus(area, SELECT_STATUS.SELECT);
    // Without an area the condition is undefined for each line, so none is kept.
    const lines = this.arrChannelRoleCountList.filter(({ channelId }) => area?.groupIds.includes(channelId));
    this.channelScrollList.updateListData(lines);
  }

  private switchTo(channelId: number): void {
    // A tap on the player's own line sends nothing and leaves the popup open.
    if (channelId === ownLine()) return;
    void request(null, () => roomClient.ApiSwitchChannel(channelId), {
      as: 'toast',
      lost: null,
      granted: ({ distEntityStateDataList, arrChannelRoleCountList }) =>
        EventListener.emit(FORM_EVENT.SWITCH_ROOM_CHANNEL, distEntityStateDataList, arrChannelRoleCountList),
      // The popup may be gone by the time the request ends, hence the check.
      done: () => this.isValid && this.close(),
    });
  }
}
register('GameChannelForm', GameChannelForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GAME_CHANNEL_FORM]: GameChannelForm;
  }
}

/** The title. Testers see two numbers there: all players online, and the players whose data this client has. */
function titleOf(lines: readonly ChannelRoleCount[]): string {
  // An account without a group gets the plain title.
  const white = accountServerData.getCurrentGroup()?.white ?? ACCOUNT_WHITE.NONE;
  if (white === ACCOUNT_WHITE.NONE) return '游戏频道';
  // Lines with 12 and 30 players give 42; with 8 roles known to this client, the title ends in
  // "42:8".
  const onLine = lines.reduce((sum, { roleCount }) => sum + roleCount, 0);
  return `在线人数:${onLine}:${roleServerData.getRoomRoleDataList().length}`;
}

/** Groups the lines into areas of ten. An area's name counts places in the list, not the ids of the lines. */
function areasOf(lines: readonly ChannelRoleCount[]): AreaGroup[] {
  // 23 lines make three areas, and an empty list makes none. The last slice stops at the end of
  // the list, so the third area holds 3 lines under the name "21-30线".
  return Array.from({ length: Math.ceil(lines.length / LINES_PER_AREA) }, (_, i) => {
    const [first, end] = [i * LINES_PER_AREA, (i + 1) * LINES_PER_AREA];
    const groupIds = lines.slice(first, end).map(({ channelId }) => channelId);
    return { areaId: i + 1, areaName: `${first + 1}-${end}线`, groupIds };
  });
}
