import { prefab } from '../../engine';
import { LINE, line } from '../welcome/ProtocolListItem.prefab';
import { NoticeListItem } from './NoticeListItem';

export default prefab(NoticeListItem, LINE, line);
