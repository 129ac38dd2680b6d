import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { logicClient } from '../../net/LogicClient';
import { propInfoById } from '../base/items';
import { CountPicker } from './CountPicker';
import { request } from './request';
import { slideTips } from './slideTips';

/** What the pop-ups that open and use props have in common. */
export class UsePicker extends CountPicker {
  protected override describe(): void {
    const info = propInfoById(this.propsId);
    if (info) this.showDesc(`选择开启${info.propName}数量`);
  }

  protected use(): Promise<unknown> {
    const send = () => logicClient.ApiRequestUsePropData(this.propsId, this.count);
    return request(this.sureBtn, send, this.spending({ granted: tellUsed }));
  }
}

function tellUsed(): void {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  slideTips.addTips('使用成功');
}
