import { COLOR } from '../../components/kit';
import { prefab } from '../../engine';
import { NoticeListItem } from './NoticeListItem';

export default prefab(NoticeListItem, { size: [760, 48] }, (ui) => [
  ui.richText('descRichText', {
    ...{ fontSize: 20, lineHeight: 24, maxWidth: 744, color: COLOR.text },
    ...{ anchor: [0, 0.5], at: [-372, 0] },
  }),
]);
