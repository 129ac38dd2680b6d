/*
 * Lays out the log pop-up as a diary page around one scroll list, whose quiet text speaks of a
 * ledger without entries.
 */
import { POPUP } from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { TEXT, textFrame } from '../base/screens/textPage';
import { LogForm } from './LogForm';

/**
 * The names closeBtn and noticeScrollViewNode are those of the fields that LogForm uses, so a
 * rename has to happen in both.
 */
export default prefab(LogForm, POPUP, (ui) =>
  textFrame(
    ui,
    { art: 'diary', title: '日志', close: 'closeBtn' },
    ui.scrollList('noticeScrollViewNode', {
      ...TEXT,
      with: [quiet('ledger', '账本还是新的，一笔也没有', '今天先记到这儿')],
    }),
  ),
);
