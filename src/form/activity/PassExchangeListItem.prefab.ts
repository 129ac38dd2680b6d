/*
 * Lays out an exchange as a card: name, limit and button on top, and below them a row that leads
 * from the cost places over an arrow to the item received. All of it sits inside `exchangeNode`,
 * so switching that node off empties the card but keeps its background.
 */
import { button, HEADING, LEFT, label, NOTE, picture, RIGHT, row } from '../../components/kit';
import { prefab } from '../../engine';
import { PROP_SIZE } from '../base/propParts';
import { COST_PLACES } from '../base/rows/AwardRow';
import { itemPlaces } from '../base/rows/look';
import { PassExchangeListItem } from './PassExchangeListItem';

export default prefab(PassExchangeListItem, { size: [442, 142], sprite: picture('section') }, (ui) => [
  ui.node('exchangeNode', {}, [
    label(ui, 'awardNameLabel', { ...HEADING, ...LEFT, maxWidth: 210, at: [-198, 40] }),
    label(ui, 'limitLabel', { ...NOTE, ...RIGHT, bold: true, maxWidth: 70, at: [88, 40] }),
    button(ui, 'exchangeActivityAwardBtn', { text: '兑换', kind: 'secondary', look: 's', at: [152, 40] }),
    row(ui, { anchor: [0, 0.5], at: [-202, -24] }, [
      itemPlaces(ui, 'costGridNode', COST_PLACES, { gap: 4 }),
      ui.plain({ sprite: picture('arrow_to') }),
      ui.node('exchangeAwardNode', { size: PROP_SIZE, sprite: picture('cell') }),
    ]),
  ]),
]);
