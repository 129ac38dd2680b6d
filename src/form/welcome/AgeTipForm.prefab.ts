/*
 * Builds the notice from the shared text page, with a fixed title.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { textPage } from '../base/screens/textPage';
import { AgeTipForm } from './AgeTipForm';

export default prefab(AgeTipForm, POPUP, (ui) =>
  textPage(ui, { art: 'contract', title: '适龄提醒', close: 'closeBtn', cards: 'noticeScrollViewNode' }),
);
