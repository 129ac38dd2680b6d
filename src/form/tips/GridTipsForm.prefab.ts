/*
 * Builds the tapped cell's tip from the shared item tips tray.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { GridTipsForm } from './GridTipsForm';
import { itemTipsTray } from './item/itemTipsLook';

export default prefab(GridTipsForm, POPUP, itemTipsTray);
