/*
 * Words the question of how many props to use, and sends the chosen count. Subclasses decide when
 * use() runs; it sends through sureBtn and answers a success with a sound and a toast.
 */
import { logicClient } from '../../net/LogicClient';
import { propInfoById } from '../base/items';
import { CountPicker } from './CountPicker';
import { tellSuccess } from './claim';
import { request } from './request';

/** Base of the pop-ups that open or use props. */
export class UsePicker extends CountPicker {
  protected override describe(): void {
    const info = propInfoById(this.propsId);
    if (info) this.showDesc(`选择开启${info.propName}数量`);
  }

  protected use(): Promise<unknown> {
    const send = () => logicClient.ApiRequestUsePropData(this.propsId, this.count);
    return request(this.sureBtn, send, this.spending({ granted: () => tellSuccess('使用成功') }));
  }
}
