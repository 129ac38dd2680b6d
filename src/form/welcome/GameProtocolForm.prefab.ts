/*
 * Builds the agreement screen from the shared text page. Its title is a label, as it varies.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { textPage } from '../base/screens/textPage';
import { GameProtocolForm } from './GameProtocolForm';

export default prefab(GameProtocolForm, POPUP, (ui) =>
  textPage(ui, { art: 'contract', titleName: 'titleLabel', close: 'closeBtn', cards: 'protocolScrollViewNode' }),
);
