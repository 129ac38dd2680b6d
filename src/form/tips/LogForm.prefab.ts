import { POPUP, panel, section } from '../../components/kit';
import { fitted, quiet } from '../../components/list';
import { prefab } from '../../engine';
import { LogForm } from './LogForm';

export default prefab(LogForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], title: '日志', close: 'closeBtn' }, [
    section(ui, { size: [840, 472], at: [0, -14] }, [
      ui.scrollList('noticeScrollViewNode', {
        size: [812, 448],
        with: [fitted(5), quiet('ledger', '账本还是新的，一笔也没有')],
      }),
    ]),
  ]),
);
