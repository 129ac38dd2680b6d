import { COLOR } from '../../components/kit';
import { prefab } from '../../engine';
import { NoticeListItem } from './NoticeListItem';

const PADDING = { left: 0, right: 0, top: 8, bottom: 8 };

export default prefab(
  NoticeListItem,
  { size: [760, 0], layout: { kind: 'vertical', resize: 'container', padding: PADDING } },
  (ui) => [
    ui.richText('descRichText', {
      ...{ fontSize: 20, lineHeight: 30, maxWidth: 744, color: COLOR.text },
      ...{ anchor: [0, 0.5], at: [-372, 0] },
    }),
  ],
);
