import { bossItemPrefab } from '../../chapter/look';
import { GuildChapterListGrid } from './GuildChapterListGrid';

export default bossItemPrefab(GuildChapterListGrid, () => []);
