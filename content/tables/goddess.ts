/** The goddess's ruins: three times six maps with their awards, and the cards that she offers. */
import type { GoddessSelectCardInfo } from '../../src/config/records/game';
import { ACTIVITY_ID, CHAPTER_ID, DIST_EQUIP_POS_TYPE, EQUIP_POS_TYPE, MAP_TYPE } from '../../src/define';
import { GODDESS_TAB } from '../../src/define/client';
import { FOOD_IDS, type FoodName, type MouseName } from '../cast';
import { activityTables, claim } from './activityRows';
import { award } from './awards';
import { mapTables, road } from './battle/maps';
import { type Raid, raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';

/** All ruins are dry and bright, so that any team can fight there. */
const RUINS: { title: string; level: number; ground: Raid[2]; boss: MouseName }[] = [
  { title: '奶油外殿', level: 1, ground: 'porch', boss: 'king' },
  { title: '果酱回廊', level: 3, ground: 'basket', boss: 'general' },
  { title: '糖霜圣坛', level: 5, ground: 'granary', boss: 'baron' },
];

// biome-ignore format: one floor a line
const FLOORS: [numeral: string, desc: string, squad: Raid[3], gift: Raid[4], x: number, y: number][] = [
  ['一', '顶针方阵正在啃门槛。', ['thimble', 'scout', 'thimble'], 'thimble', -210, -192],
  ['二', '弹簧鼠想蹦过台阶，后排也要有人。', ['thimble', 'spring', 'scout'], 'jujube', 0, -192],
  ['三', '梯子已经架到了柱子上。', ['spring', 'ladder', 'thimble'], 'clover', 210, -192],
  ['四', '鼓点一响，它们走得飞快。', ['thimble', 'drummer', 'spring'], 'skillBook', 115, -84],
  ['五', '线团滚下楼梯，又大又沉。', ['thimble', 'yarn', 'ladder'], 'charm', -115, -84],
  ['六', '首领守在女神脚下，赶走它。', ['thimble', 'spring', 'ladder'], 'goldClover', 0, 24],
];

const HAND: FoodName[] = ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'];

const maps = RUINS.map(({ title, level, ground, boss }, i) => {
  const floors = FLOORS.map(([numeral, desc, squad, gift], floor): Raid => {
    const bosses = floor === FLOORS.length - 1 ? [boss] : [];
    return [`${title}${numeral}层`, desc, ground, squad, gift, ...bosses];
  });
  const stages = raids(level, HAND, floors).map((stage, floor) => ({
    ...stage,
    more: { costVitality: 4 + i * 2 + floor },
  }));
  return road(210101 + i * 100, MAP_TYPE.GODDESS_COPY, CHAPTER_ID.GODDESS, stages);
});

/** The cards on offer. Those that are only of use on water or at night are left out. */
const OFFERED: FoodName[] = [
  ...HAND,
  'zongzi',
  'flourBag',
  'ice',
  'bun',
  'tofu',
  'steamer',
  'tangyuan',
  'lemon',
  'ricecake',
  'anise',
  'noodle',
  'shrimp',
];

/** A team that lacks a stove soon gets the offer of one. */
const offer = (stars: Record<number, number>): GoddessSelectCardInfo => ({
  arrSelectCardInfoList: OFFERED.map((food) => ({ cardID: FOOD_IDS[food], probability: food === 'stove' ? 600 : 100 })),
  arrStarProbabilityList: Object.entries(stars).map(([star, probability]) => ({ star: Number(star), probability })),
});

/** An entry of the menu with its sub-entries by number: those of the positions are not in a row. */
const menuEntry = (menuIndex: number, menuLabel: string, subs: Record<number, string>) => ({
  menuIndex,
  menuLabel,
  arrSubMenuLabelList: Object.entries(subs).map(([index, subMenuLabel]) => ({
    menuIndex,
    subMenuIndex: Number(index),
    subMenuLabel,
  })),
});
const { [EQUIP_POS_TYPE.VIP]: _vip, ...POSITIONS } = DIST_EQUIP_POS_TYPE;

export default {
  ...mapTables(maps.flat(), {
    chapters: { [CHAPTER_ID.GODDESS]: '女神遗迹' },
    pointOf(_chapter, place) {
      const [, , , , x, y] = FLOORS[place % FLOORS.length]!;
      return { x, y };
    },
  }),
  ...activityTables(
    ...RUINS.map(({ title }, index) => ({
      id: ACTIVITY_ID.GODDESS,
      index,
      title,
      note: '每通关一层，都有谢礼',
      desc: '通关MAP_ID',
      entries: maps[index]!.map(({ info }) =>
        claim(
          { MAP_ID: info.mapId },
          award('diamond', 10 * (index + 1)),
          award('thimble', info.index + 1),
          award('spice', 3),
        ),
      ),
    })),
  ),
  goddessSelectCardInfos: { 1: offer({ 8: 500, 9: 350, 10: 150 }), 2: offer({ 10: 600, 12: 350, 15: 50 }) },
  label: {
    goddess: [
      menuEntry(GODDESS_TAB.RUINS, '女神挑战', {}),
      menuEntry(GODDESS_TAB.FORGE, '装备打造', POSITIONS),
      menuEntry(GODDESS_TAB.REFINE, '属性洗练', POSITIONS),
      menuEntry(GODDESS_TAB.WISHES, '女神许愿', { 1: '护佑', 2: '真言' }),
    ],
  },
} satisfies FeatureTables;
