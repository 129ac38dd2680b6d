import { button, label, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { BaseTips } from './BaseTips';

export default prefab(BaseTips, POPUP, (ui) =>
  panel(ui, { size: [520, 280], title: '提示', titleName: 'titleText' }, [
    label(ui, 'descLabel', { fontSize: 20, lineHeight: 34, wrapWidth: 440, at: [0, 22] }),
    ui.plain({ layout: { kind: 'horizontal', spacingX: 16, resize: 'container' }, size: [0, 60], at: [0, -81] }, [
      button(ui, 'closeBtn', { text: '取消', textName: 'cancelDesc', kind: 'secondary', width: 180 }),
      button(ui, 'sureBtn', { text: '确定', textName: 'sureDesc', width: 180 }),
    ]),
  ]),
);
