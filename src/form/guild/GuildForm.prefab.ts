/*
 * Lays out the guild's popup: a menu column, and an empty node into which the form puts the chosen
 * panel.
 */
import { POPUP, panel } from '../../components/kit';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { GuildForm } from './GuildForm';

export default prefab(GuildForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '公会', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    ui.node('panelNode', { at: [116, -8] }),
  ]),
);
