/*
 * Lays out the popup of the three-day tiers: one banner for each tier, a common award list, the
 * purchase line, and tabs at the side. FirstRechargeForm shows the banner of the selected tab.
 */
import { COLOR, FONT, HEADING, label, POPUP, panel, row } from '../../components/kit';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { banner } from '../activity/look';
import { pricedButton } from '../base/yuan';
import { FirstRechargeForm } from './FirstRechargeForm';

/**
 * Shared by the panel and its side tabs, so that the tabs keep to the panel's edge when it is
 * moved or resized.
 */
const FRAME = { size: [948, 560], at: [40, -20] } as const;
/**
 * The order counts: the tab with index 0 shows rechargeNode1, and so on.
 */
const TIERS = [
  ['rechargeNode1', 'breakfast', '小灶开张'],
  ['rechargeNode2', 'firewood', '添柴加火'],
  ['rechargeNode3', 'feast', '满汉全席'],
] as const;

/**
 * The buy button and the row with price and status share one place. The form hides the button for
 * a bought tier and empties both labels for an unbought one.
 */
export default prefab(FirstRechargeForm, POPUP, (ui) => [
  ...panel(ui, { ...FRAME, title: '首充', close: 'closeBtn' }, [
    ...TIERS.map(([name, art, title]) =>
      ui.node(name, {}, [banner(ui, { art, title, note: '买一次，连领三天', at: [0, 170] })]),
    ),
    ui.scrollList('awardScrollViewNode', { size: [892, 266], at: [0, -35] }),
    pricedButton(ui, 'rechargeRmbBtn', [0, -210]),
    row(ui, { gap: 16, at: [0, -210] }, [
      label(ui, 'rechargeValueLabel', { ...HEADING, fontSize: FONT.name }),
      label(ui, 'rechargeStatusLabel', { ...HEADING, fontSize: FONT.name, color: COLOR.good }),
    ]),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: FRAME.size, at: FRAME.at }),
]);
