/*
 * Puts a web view into the shared text frame. The title stays a label, filled on opening.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { TEXT, textFrame } from '../base/screens/textPage';
import { AgreementForm } from './AgreementForm';

export default prefab(AgreementForm, POPUP, (ui) =>
  textFrame(ui, { art: 'contract', titleName: 'titleLabel', close: 'closeBtn' }, ui.webView('webView', TEXT)),
);
