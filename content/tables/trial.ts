/** The trial ruins: the bosses, alone and in pairs. */
import { CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { mapTables, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';

// biome-ignore format: one stage a line
const TRIALS = raids(5, ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'], [
  ['刀工试炼', '叉冠大王占了食神的案板。', 'ruins', ['thimble', 'spring', 'ladder'], 'clover', 'king'],
  ['火候试炼', '漏勺元帅守着千年不灭的灶眼。', 'ruins', ['thimble', 'cracker', 'spring'], 'skillBook', 'general'],
  ['器皿试炼', '磁铁男爵把供桌上的家什全吸走了。', 'ruins', ['thimble', 'sock', 'ladder'], 'skillBook', 'baron'],
  ['冷盘试炼', '冰格太后在地窖里等了很久。', 'ruins', ['thimble', 'umbrella', 'spring'], 'charm', 'empress'],
  ['双拼试炼', '元帅和大王一起上桌。', 'ruins', ['thimble', 'spring', 'drummer'], 'goldClover', 'general', 'king'],
  ['满席试炼', '食神的最后一道题。', 'ruins', ['thimble', 'spring', 'umbrella'], 'transfer', 'king', 'empress'],
]).map((stage) => ({ ...stage, more: { costVitality: 10 } }));

/**
 * The stages keep their written order: four with one boss each, then two with a pair. Each has
 * already been given a vitality cost of 10, which replaces any `more` that `raids` had set. Only
 * the chapter's name is passed as an option, so unlike the tower and the volcano this road adds no
 * awards of its own.
 */
export default mapTables(road(2328001, MAP_TYPE.HERO_COPY, CHAPTER_ID.HERO, TRIALS), {
  chapters: { [CHAPTER_ID.HERO]: '食神遗迹' },
}) satisfies FeatureTables;
