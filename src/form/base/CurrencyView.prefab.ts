/*
 * Lays out a bar at the top right with three amounts in a row, each with a label and two buttons.
 */
import { currency, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { CurrencyView } from './CurrencyView';

/**
 * The first word forms node names such as `coinAddBtn`, which must match the fields of
 * `CurrencyView`; the second picks the icon.
 */
const CURRENCIES = [
  ['coin', 'coin'],
  ['money', 'ingot'],
  ['insurance', 'gem'],
] as const;
const STEP = 172;

export default prefab(CurrencyView, { size: [1600, 720], widget: 'fill' }, (ui) => [
  ui.node(
    'barNode',
    // The plate covers the town's buttons, which would otherwise show between the amounts.
    { sprite: picture('plate'), size: [3 * STEP + 4, 52], widget: { right: 16, top: 2 } },
    CURRENCIES.map(([name, icon], i) =>
      ui.plain({ at: [(i - 1) * STEP + 6, 0] }, [
        currency(ui, `${name}Label`, { icon }),
        ui.button(`${name}Btn`, { size: [120, 40], at: [-22, 0] }),
        ui.button(`${name}AddBtn`, { size: [36, 40], at: [56, 0] }),
      ]),
    ),
  ),
]);
