import { POPUP, panel, scrollBar, section } from '../../components/kit';
import { COLUMN } from '../../components/list';
import { prefab } from '../../engine';
import { HelpListForm } from './HelpListForm';

export default prefab(HelpListForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], title: '帮助', titleName: 'promptTitleLabel', close: 'closeButton' }, [
    section(ui, { size: [840, 472], at: [0, -14] }, [
      ui.scrollView('helpScrollViewNode', { ...COLUMN, size: [808, 448], bar: scrollBar(408) }),
    ]),
  ]),
);
