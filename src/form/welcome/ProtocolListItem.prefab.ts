import { prefab } from '../../engine';
import { ProtocolListItem } from './ProtocolListItem';

const PADDING = { left: 0, right: 0, top: 8, bottom: 8 };

export default prefab(
  ProtocolListItem,
  { size: [760, 0], layout: { kind: 'vertical', resize: 'container', padding: PADDING } },
  (ui) => [
    ui.richText('descRichText', {
      ...{ fontSize: 18, lineHeight: 30, maxWidth: 744, color: '#A46335' },
      ...{ anchor: [0, 0.5], at: [-372, 0] },
    }),
  ],
);
