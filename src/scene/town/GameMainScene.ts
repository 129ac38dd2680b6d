import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../define/constant';
import { Component, register } from '../../engine';
import { baseTips } from '../../form/tips/BaseTips';
import type { WelcomeForm } from '../../form/welcome/WelcomeForm';
import { commClient } from '../../net/CommClient';
import { roomClient } from '../../net/RoomClient';
import type { Res } from '../../protocols';
import { host } from '../../startup/hosts';

type TownLine = Required<Pick<Res<'room/EnterRoom'>, 'distEntityStateDataList' | 'arrChannelRoleCountList'>>;

/** The town. */
export class GameMainScene extends Component {
  /** How many players walk on each line of the town. */
  arrChannelRoleCountList: TownLine['arrChannelRoleCountList'] = [];

  override onEnable(): void {
    EventListener.on(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_KICK_ACCOUNT, this.notifyKickAccount, this);
  }

  override onDisable(): void {
    EventListener.off(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_KICK_ACCOUNT, this.notifyKickAccount, this);
  }

  setRoomData(
    _distEntityStateDataList: TownLine['distEntityStateDataList'],
    arrChannelRoleCountList: TownLine['arrChannelRoleCountList'],
  ): void {
    this.arrChannelRoleCountList = arrChannelRoleCountList;
  }

  initTownSceneView(): void {
    formMgr.closeFormPath(FormPath.WELCOME_FORM);
    formMgr.hideLoadingScene();
    commClient.entryComm();
    baseData.startCheckTimer();
  }

  /** Another device has logged in with this account. */
  async notifyKickAccount(): Promise<void> {
    await roomClient.stop(true);
    await commClient.stop(true);
    baseData.stopTimer();
    formMgr.closeAllForm([FormPath.WELCOME_FORM]);
    host.logout?.();
    await formMgr.openFormPath(FormPath.WELCOME_FORM);
    // It may have been there already, on its way into the game.
    formMgr.getBaseForm<WelcomeForm>('WelcomeForm')?.errorCallBack();
    AudioMgr.instance().stopMusic();
    baseTips.openView('您的账号在其他设备登录，请重新进入游戏');
  }
}
register('GameMainScene', GameMainScene);
