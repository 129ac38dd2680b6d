/*
 * Lays out the login awards: a panel with a banner, the list of awards and a line for the dates,
 * and the tabs of the days at its side.
 */
import { label, NOTE, POPUP, panel } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { LoginAwardForm } from './LoginAwardForm';

const TRAY = { size: [948, 520], at: [40, -14] } as const;

/**
 * The tabs stand beside the panel, not inside it. Both take size and position from TRAY, so they
 * move together.
 */
export default prefab(LoginAwardForm, POPUP, (ui) => [
  ...panel(ui, { ...TRAY, title: '登录奖励', close: 'closeBtn' }, [
    banner(ui, { art: 'breakfast', at: [0, 152], titleName: 'activityNameLabel', noteName: 'loginAwardDescLabel' }),
    ui.scrollList('loginScrollViewNode', { size: [892, 280], at: [0, -58] }),
    label(ui, 'loginAwardTimeLabel', { ...NOTE, maxWidth: 880, at: [0, -214] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: TRAY.size, at: TRAY.at }),
]);
