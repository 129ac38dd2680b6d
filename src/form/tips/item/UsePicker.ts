/*
 * Puts the chosen count of a prop into words and into one use request, on top of the counting of
 * `CountPicker`.
 */
import { propInfoById } from '../../../data/items';
import { tellSuccess } from '../../../dialog/claim';
import { request } from '../../../dialog/request';
import { logicClient } from '../../../net/LogicClient';
import { CountPicker } from './CountPicker';

/** Base of the pop-ups that open or use props. */
export class UsePicker extends CountPicker {
  protected override describe(): void {
    // An unknown prop leaves the former description standing.
    const info = propInfoById(this.propsId);
    if (info) this.showDesc(`选择开启${info.propName}数量`);
  }

  protected use(): Promise<unknown> {
    // Reads prop and count when it runs.
    const send = () => logicClient.ApiRequestUsePropData(this.propsId, this.count);
    return request(this.sureBtn, send, this.spending({ granted: () => tellSuccess('使用成功') }));
  }
}
