import { button, label, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { BaseTips } from './BaseTips';

export default prefab(BaseTips, POPUP, (ui) =>
  panel(ui, { size: [560, 300], title: '提示', titleName: 'titleText' }, [
    label(ui, 'descLabel', { fontSize: 22, lineHeight: 34, wrapWidth: 480, at: [0, 30] }),
    ui.plain({ layout: { kind: 'horizontal', spacingX: 40, resize: 'container' }, size: [0, 60], at: [0, -96] }, [
      button(ui, 'closeBtn', { text: '取消', textName: 'cancelDesc', kind: 'secondary' }),
      button(ui, 'sureBtn', { text: '确定', textName: 'sureDesc' }),
    ]),
  ]),
);
