/** Ends the game when the server ends the session, or when maintenance begins. */
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { screensWithWork, startAnew } from '../../core/leavingPage';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { dateText } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { MESSAGE_TYPE } from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { host } from '../../hosts';
import { commClient } from '../../net/CommClient';
import { logicClient } from '../../net/LogicClient';
import { roomClient } from '../../net/RoomClient';
import { teamClient } from '../../net/TeamClient';
import type { GameGroupData } from '../../protocols/records';

/**
 * The server doesn't say why it ends a session: another device may have logged in, but it may also be a ban or a
 * maintenance. So these words name no reason. The welcome screen does, as soon as it knows one.
 */
export const LOGGED_OUT = '您已下线，请重新进入游戏';

export async function backToWelcome(): Promise<void> {
  await roomClient.stop(true);
  await commClient.stop(true);
  // Otherwise the player's team could call him from the welcome screen into its next battle.
  await teamClient.stop(true);
  baseData.stopTimer();
  // Screens with unsaved work stay open, so that the player can copy it.
  formMgr.closeAllForm([FormPath.WELCOME_FORM, ...screensWithWork()]);
  host.logout?.();
  await formMgr.openFormPath(FormPath.WELCOME_FORM);
  const welcome = formMgr.getComponentByUid(FormPath.WELCOME_FORM);
  // The welcome screen may have been open already, waiting for a login: its start button has to come back.
  welcome?.errorCallBack();
  // A screen with unsaved work may fill the window too, and must stay in front.
  welcome?.node.setIndex(0);
  AudioMgr.instance().stopMusic();
  // With a callback, this message replaces any open question, which was meant for the player who has gone.
  void baseTips.interrupt(LOGGED_OUT, () => {});
}

type Maintenance = Pick<GameGroupData, 'logicGroupId' | 'maintainStartTime' | 'maintainCompleteTime'>;

const spanOf = ({ maintainStartTime: start, maintainCompleteTime: end }: Maintenance) =>
  `${dateText(start)} 到 ${dateText(end)}`;

/** What the player reads of a maintenance that is still to come. Empty if it is over, or called off by empty times. */
const announcementOf = (maintenance: Maintenance, groupName: string): string =>
  systemTimeMgr.systemTime < maintenance.maintainStartTime
    ? `${spanOf(maintenance)}  ${groupName} 进行维护,请宝宝及时下线`
    : '';

/** The announcement for the player's server group, as far as he should know of it already. */
export function currentAnnouncement(): string {
  const group = accountServerData.getCurrentGroup();
  return group ? announcementOf(group, group.groupName) : '';
}

/** Maintenance that has begun ends the game; any other is announced, or no longer announced. */
export async function notifyGameGroupMaintain(maintenance: Maintenance): Promise<void> {
  const { logicGroupId, maintainStartTime: start, maintainCompleteTime: end } = maintenance;
  const group = accountServerData.getCurrentGroup();
  if (group?.logicGroupId !== logicGroupId) return;
  accountServerData.expectMaintenance();
  const now = systemTimeMgr.systemTime;
  if (now < start || now > end) {
    const message = announcementOf(maintenance, group.groupName);
    EventListener.emit(FORM_EVENT.SYSTEM_GROUP_MAINTAIN, { messageType: MESSAGE_TYPE.CLIENT, message });
    return;
  }
  await Promise.all([logicClient, commClient, roomClient, teamClient].map((client) => client.stop(true)));
  // Who fights alone can end his battle first, as after a lost line. A team's battle has ended with its connection.
  const battle = battleServerData.isFightingAlone ? formMgr.getComponentByUid(FormPath.BATTLE_FORM) : null;
  const text = `${spanOf(maintenance)} ${group.groupName} 进行维护,请宝宝下线`;
  void baseTips.show({
    text,
    onSure: startAnew,
    ...(battle?.wayOut.isAtStake ? { unasked: 'connection' } : { isSudden: true }),
  });
}
