import { COLOR, HEADING, POPUP, panel, plate, text } from '../../components/kit';
import { fitted, quiet } from '../../components/list';
import { prefab } from '../../engine';
import { PassMapDataForm } from './PassMapDataForm';

const CAPTIONS = { 地图名称: -166, 星级: 60, 通关时间: 230 };

export default prefab(PassMapDataForm, POPUP, (ui) =>
  panel(ui, { size: [720, 620], at: [0, -16], title: '通关记录', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    plate(
      ui,
      { size: [648, 40], at: [0, 244] },
      Object.entries(CAPTIONS).map(([words, x]) => text(ui, words, { ...HEADING, color: COLOR.enamel, at: [x, 0] })),
    ),
    ui.scrollList('mapDataListNode', {
      ...{ size: [652, 504], at: [0, -32] },
      with: [fitted(5), quiet('search', '这一章还没有通关记录')],
    }),
  ]),
);
