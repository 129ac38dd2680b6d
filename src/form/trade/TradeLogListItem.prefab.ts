import { LEFT, label, picture } from '../../components/kit';
import { Mask, prefab } from '../../engine';
import { TradeLogListItem } from './TradeLogListItem';

export default prefab(TradeLogListItem, { size: [590, 96], sprite: picture('section') }, (ui) => [
  ui.plain({ sprite: 'image/icon/book', at: [-254, 0] }),
  // The text names other players, and may be of any length.
  ui.plain({ size: [510, 84], at: [34, 0], with: [Mask] }, [
    label(ui, 'logLabel', { ...LEFT, wrapWidth: 504, lineHeight: 27, at: [-253, 0] }),
  ]),
]);
