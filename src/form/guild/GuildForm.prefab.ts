import { POPUP, panel, section } from '../../components/kit';
import { slideMenu } from '../../components/menu/looks';
import { prefab } from '../../engine';
import { GuildForm } from './GuildForm';

export default prefab(GuildForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '公会', close: 'closeBtn' }, [
    section(ui, { size: [220, 572], at: [-452, -8] }, [slideMenu(ui, 'slideMenuNode', { size: [220, 556] })]),
    ui.node('panelNode', { at: [116, -8] }),
  ]),
);
