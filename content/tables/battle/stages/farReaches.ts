/** Chapters three to five. */
import { raids, type Strength, undermined } from './raids';

// How strong each stage is, as `npm run campaign` has found it right for players who improve their cards. To make a
// stage harder, raise the level of its mice: if more than three times as many come, players can't tell them apart.
// biome-ignore format: one stage a pair
const TEA: Strength[] = [[6, 1.75], [23, 2.5], [13, 2], [16, 2.5], [18, 3], [22, 2.5], [26, 2.5], [33, 3], [20, 2.5], [32, 3]];
// biome-ignore format: one stage a pair
const GREENS: Strength[] = [[9, 1.75], [22, 2.5], [21, 2.5], [14, 2.5], [21, 3], [26, 2.5], [26, 2.5], [29, 2.5], [25, 2.5], [28, 3]];
// biome-ignore format: one stage a pair
const RICE: Strength[] = [[10, 1.75], [35, 2.5], [21, 2.5], [24, 2.5], [24, 3], [23, 3], [21, 3], [34, 3], [26, 2.5], [30, 3]];

// biome-ignore format: one stage a line
export const THIRD_CHAPTER = undermined(raids(TEA, ['stove', 'xiaolong', 'saucer', 'hotpot', 'egg', 'mooncake'], [
  ['茶席开张', '桌布刚铺好，茶水淌成了一条河。先摆青花渡碟，再上射手。', 'teaTable', ['thimble', 'cork', 'spring'], 'clover'],
  ['方糖小贼', '弹簧鼠盯上了糖罐，一蹦就是一格。后排也得有人。', 'teaTable', ['spring', 'cork', 'cracker'], 'skillBook'],
  ['伞下躲茶', '撑伞的挡在前头，鼓手在后面催。火力要够猛。', 'teaTable', ['umbrella', 'drummer', 'cork'], 'charm'],
  ['蛋挞争夺', '最后一只蛋挞就在你身后，飞车一辆接着一辆。', 'teaTable', ['thimble', 'racer', 'cork'], 'goldClover'],
  ['大王来喝茶', '叉冠大王不请自来，还带了一船随从。', 'teaTable', ['thimble', 'cork', 'spring'], 'charm', 'king'],
  ['加一张桌', '客人多了，桌子也拼长了。新开的一行别空着。', 'teaParty', ['spring', 'ladder', 'cork'], 'key'],
  ['茶壶底下', '线团滚过桌布，又大又沉。早点请铜锅师傅上场。', 'teaParty', ['thimble', 'yarn', 'cork'], 'skillBook'],
  ['生日蜡烛', '蜡烛和炮仗凑到了一起，别让它们靠近。', 'teaParty', ['cracker', 'candle', 'cork'], 'clover'],
  ['曲终人不散', '鼓点一响，顶针方阵走得飞快。', 'teaParty', ['thimble', 'drummer', 'umbrella'], 'transfer'],
  ['男爵收餐具', '磁铁男爵看上了整套银勺。打跑它，茶会才能散场。', 'teaParty', ['thimble', 'cork', 'ladder'], 'chest', 'baron'],
]));

// biome-ignore format: one stage a line
export const FOURTH_CHAPTER = undermined(raids(GREENS, ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'], [
  ['菜篮入口', '菜叶子比屋檐还高，老鼠从叶子底下钻出来。', 'basket', ['thimble', 'spring', 'sock'], 'goldClover'],
  ['萝卜坑', '萝卜刚拔走，梯子队就从坑边架了上来。', 'basket', ['ladder', 'thimble', 'cracker'], 'skillBook'],
  ['豆角藤下', '藤蔓挡不住飞车。把爆栗埋在路中间。', 'basket', ['spring', 'racer', 'thimble'], 'charm'],
  ['白菜迷宫', '一层叶子一层兵，伞兵后面还是伞兵。', 'basket', ['umbrella', 'thimble', 'drummer'], 'key'],
  ['元帅买菜', '漏勺元帅亲自来挑菜，而且不打算付钱。', 'basket', ['thimble', 'spring', 'cracker'], 'chest', 'general'],
  ['瓜棚深处', '地方宽了，路也多了。每一行都要照顾到。', 'thicket', ['thimble', 'sock', 'ladder'], 'clover'],
  ['滚下来的南瓜', '那不是南瓜，是三只线团。', 'thicket', ['spring', 'yarn', 'drummer'], 'skillBook'],
  ['辣椒田', '炮仗鼠在辣椒田里点火，谁都别想安生。', 'thicket', ['cracker', 'racer', 'candle'], 'goldClover'],
  ['丛林鼓声', '鼓声从四面传来，大块头都跟着跑了起来。', 'thicket', ['thimble', 'drummer', 'yarn'], 'transfer'],
  ['太后要保鲜', '冰格太后想把整只菜篮冻起来带走。', 'thicket', ['thimble', 'ladder', 'umbrella'], 'chest', 'empress'],
]));

// biome-ignore format: one stage a line
export const FIFTH_CHAPTER = undermined(raids(RICE, ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'], [
  ['米山脚下', '老鼠的老家就在米山顶上。这一回轮到你上门了。', 'granary', ['thimble', 'spring', 'ladder'], 'goldClover'],
  ['漏米的口袋', '米袋破了个洞，闻着味来的可不止一两只。', 'granary', ['spring', 'sock', 'thimble'], 'skillBook'],
  ['量米斗', '斗里藏着炮仗，斗外排着伞兵。', 'granary', ['cracker', 'umbrella', 'thimble'], 'charm'],
  ['下坡飞车', '顺着米坡冲下来的飞车，刹不住。', 'granary', ['thimble', 'racer', 'drummer'], 'key'],
  ['半山关卡', '叉冠大王守着半山腰，说此路是它开。', 'granary', ['thimble', 'spring', 'cracker'], 'charm', 'king'],
  ['糯米栈道', '越往上越宽，守军也越来越硬。', 'summit', ['thimble', 'yarn', 'spring'], 'goldClover'],
  ['秤杆桥', '梯子搭上了秤杆，一队接一队往下滑。', 'summit', ['ladder', 'umbrella', 'racer'], 'skillBook'],
  ['山顶的灯', '蜡烛鼠点起了烽火，全山的老鼠都醒了。', 'summit', ['cracker', 'candle', 'drummer'], 'transfer'],
  ['最后的粮仓', '能动的全出来了，连线团都滚了下来。', 'summit', ['thimble', 'yarn', 'racer'], 'goldClover'],
  ['米山之巅', '元帅和太后都在山顶等你。赢了这一仗，厨房就是你的。', 'summit', ['thimble', 'ladder', 'spring'], 'chest', 'general', 'empress'],
]));
