/*
 * Builds the chapter's cell from the shared boss layout, adding no nodes.
 */
import { bossItemPrefab } from '../../chapter/stageLook';
import { GuildChapterListGrid } from './GuildChapterListGrid';

export default bossItemPrefab(GuildChapterListGrid, () => []);
