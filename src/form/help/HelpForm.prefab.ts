import { POPUP, panel, section, text } from '../../components/kit';
import { prefab, WebView } from '../../engine';
import { HelpForm } from './HelpForm';

const SCREEN = { size: [808, 454], at: [0, -10] } as const;

export default prefab(HelpForm, POPUP, (ui) =>
  panel(ui, { size: [900, 560], title: '帮助', titleName: 'formTitleLabel', close: 'closeBtn' }, [
    // Seen only when the film can't be loaded: otherwise the film covers it.
    section(ui, SCREEN, [
      ui.plain({ sprite: 'image/form/quiet/steamer', at: [0, 28] }),
      text(ui, '影片没能放出来，过会儿再来看看', { at: [0, -106] }),
    ]),
    ui.node('webViewNode', { ...SCREEN, with: [WebView] }),
  ]),
);
