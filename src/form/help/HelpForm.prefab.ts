import { POPUP, panel, picture } from '../../components/kit';
import { prefab, WebView } from '../../engine';
import { HelpForm } from './HelpForm';

export default prefab(HelpForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], title: '帮助', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    ui.node('webViewNode', { sprite: picture('plate'), size: [808, 454], at: [0, -10], with: [WebView] }),
  ]),
);
