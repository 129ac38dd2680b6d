import { type NodeOptions, prefab, type Ui } from '../../engine';
import { ProtocolListItem } from './ProtocolListItem';

export const LINE: NodeOptions = { size: [760, 40] };
export const line = (ui: Ui<ProtocolListItem>) => [
  ui.richText('descRichText', {
    fontSize: 18,
    lineHeight: 20,
    maxWidth: 744,
    color: '#A46335',
    anchor: [0, 0.5],
    at: [-372, 0],
  }),
];

export default prefab(ProtocolListItem, LINE, line);
