/*
 * Lays out the rules popup from the shared text page, naming its title, close button and scroll
 * view after the fields of `HelpListForm`.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { textPage } from '../base/screens/textPage';
import { HelpListForm } from './HelpListForm';

export default prefab(HelpListForm, POPUP, (ui) =>
  textPage(ui, {
    art: 'lesson',
    title: '帮助',
    titleName: 'promptTitleLabel',
    close: 'closeButton',
    cards: 'helpScrollViewNode',
  }),
);
