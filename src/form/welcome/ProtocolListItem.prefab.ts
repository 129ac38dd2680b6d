import { prefab } from '../../engine';
import { ProtocolListItem } from './ProtocolListItem';

export default prefab(ProtocolListItem, { size: [760, 40] }, (ui) => [
  ui.richText('descRichText', {
    fontSize: 18,
    lineHeight: 20,
    maxWidth: 744,
    color: '#A46335',
    anchor: [0, 0.5],
    at: [-372, 0],
  }),
]);
