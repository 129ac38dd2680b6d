import { POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { AgreementForm } from './AgreementForm';

export default prefab(AgreementForm, POPUP, (ui) =>
  panel(ui, { size: [1100, 600], close: 'closeBtn' }, [ui.webView('webView', { size: [1040, 530], at: [0, -8] })]),
);
