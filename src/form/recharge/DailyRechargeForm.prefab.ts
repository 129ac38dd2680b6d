/*
 * Lays out the daily purchase popup: a banner, the list of packs, and a bottom line with the offer
 * text and the button that buys everything.
 */
import { button, COLOR, FONT, HEADING, LEFT, label, POPUP, panel } from '../../components/kit';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { yuanTag } from '../base/yuan';
import { DailyRechargeForm } from './DailyRechargeForm';

/**
 * The list spans y from -212 to 142, between the banner and the bottom line at -254. Inside the
 * button the price stands left of rechargeStatusLabel, whose text DailyRechargeForm changes.
 */
export default prefab(DailyRechargeForm, POPUP, (ui) =>
  panel(ui, { size: [948, 640], at: [0, -26], title: '每日直购', close: 'closeBtn' }, [
    banner(ui, { art: 'breakfast', title: '今日加菜', note: '每份每天限购一次，零点上新', at: [0, 212] }),
    ui.scrollList('awardScrollViewNode', { size: [892, 354], at: [0, -35] }),
    label(ui, 'giveVipExpLabel', { ...HEADING, ...LEFT, color: COLOR.chilliDark, at: [-426, -254] }),
    button(ui, 'rechargeRmbBtn', { look: 'l', width: 280, at: [302, -254] }, [
      yuanTag(ui, { fontSize: FONT.value, at: [-72, 2] }),
      label(ui, 'rechargeStatusLabel', { ...HEADING, fontSize: FONT.value, at: [46, 2] }),
    ]),
  ]),
);
