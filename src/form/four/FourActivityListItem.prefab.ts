import { button, COLOR, HEADING, LEFT, label, NOTE, picture, row } from '../../components/kit';
import { prefab } from '../../engine';
import { FourActivityListItem } from './FourActivityListItem';

export default prefab(FourActivityListItem, { size: [270, 170], sprite: picture('section') }, (ui) => [
  ui.node('propNode', { scale: 1.15, at: [-80, 28] }),
  label(ui, 'nameLabel', { ...HEADING, ...LEFT, maxWidth: 150, at: [-28, 44] }),
  label(ui, 'countLabel', { ...NOTE, ...LEFT, at: [-28, 12] }),
  ui.plain({ sprite: picture('divider'), size: [238, 2], at: [0, -24] }),
  row(ui, { gap: 4, anchor: [0, 0.5], at: [-118, -53] }, [
    label(ui, 'costText', { maxWidth: 70 }),
    label(ui, 'costLabel', { ...HEADING, color: COLOR.chilliDark, maxWidth: 96 }),
  ]),
  button(ui, 'exchangeBtn', { text: '购买', kind: 'secondary', look: 's', width: 84, at: [80, -53] }),
]);
