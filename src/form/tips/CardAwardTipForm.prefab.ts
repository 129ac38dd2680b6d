import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { CardAwardTipForm } from './CardAwardTipForm';
import { itemListPanel } from './itemListLook';

export default prefab(CardAwardTipForm, POPUP, (ui) => itemListPanel(ui, { list: [550, 300] }));
