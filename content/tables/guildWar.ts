/** The guild's four buildings, and the battles that their levels open. */
import {
  ACTIVITY_ID,
  GUILD_BUILDING_ID as BUILDING,
  CHAPTER_ID,
  DIST_GUILD_BUILDING_NAME,
  MAP_TYPE,
} from '../../src/define';
import { type FoodName, MOUSE_IDS } from '../cast';
import { type ActivityRow, activityTables, claim, rankTiers } from './activityRows';
import { award } from './awards';
import { dropsProp, type Loot, type MapEntry, mapTables, road } from './battle/maps';
import { type Raid, raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';
import { GUILD_PROPS, type GuildProp, guildAward } from './guildWarProps';
import { PROPS } from './propIDs';

// ---------------------------------------------------------------- buildings

const TOP_LEVEL = 6;

/** The buildings, each with its material and the name under which awards ask for its level. */
const BUILDINGS = [
  [BUILDING.TASK, 'plank', 'TASK'],
  [BUILDING.BATTLE, 'iron', 'BATTLE'],
  [BUILDING.EXPEDITION, 'cloth', 'EXPEDITION'],
  [BUILDING.TEAM, 'brick', 'TEAM'],
] as const;

const levelsOf = (material: GuildProp) =>
  [1, 2, 3, 4, 5, TOP_LEVEL].map((level) => ({ level, ...guildAward(material, 100 * level) }));

const buildingAwards = BUILDINGS.map(
  ([id, , name]): ActivityRow => ({
    id: ACTIVITY_ID.GUILD_BUILD,
    index: id,
    title: `${DIST_GUILD_BUILDING_NAME[id]}奖励`,
    desc: `建筑达到${name}_BUILD_LEVEL级，我的贡献等级达到${name}_LEVEL级`,
    entries: [1, 2, 3, 4].map((level) =>
      claim(
        { [`${name}_BUILD_LEVEL`]: level + 1, [`${name}_LEVEL`]: level },
        award('coin', 2000 * level),
        guildAward('key', 2 * level),
        award(level > 2 ? 'goldClover' : 'clover', level),
      ),
    ),
  }),
);

// ---------------------------------------------------------------- maps

const HAND: FoodName[] = ['stove', 'xiaolong', 'saucer', 'hotpot', 'egg', 'mooncake'];
const { WORLD_MONSTERS, GUILD_TEAMING, LEMON, PINEAPPLE_CITY } = CHAPTER_ID;

/** A guild's maps. They cost keys instead of vitality, and give their prize for every win, not only the first. */
const guildRoad = (mapType: MAP_TYPE, chapterId: number, level: number, lines: Raid[]) =>
  road(
    800001 + 100 * chapterId,
    mapType,
    chapterId,
    raids(level, HAND, lines).map((stage) => ({ ...stage, more: { costVitality: 0, arrFirstPassPropList: [] } })),
  );

// biome-ignore format: one stage a line
const BOSSES = guildRoad(MAP_TYPE.GUILD_BOSS, WORLD_MONSTERS, 3, [
  ['大王叫阵', '叉冠大王堵在公会门口，点名要吃席。', 'porch', ['thimble', 'spring', 'thimble'], 'clover', 'king'],
  ['元帅压境', '漏勺元帅带齐了人马，要端走公会的大锅。', 'granary', ['thimble', 'ladder', 'spring'], 'goldClover', 'general'],
  ['男爵夜宴', '磁铁男爵看上了全公会的铁锅。', 'ruins', ['thimble', 'spring', 'ladder'], 'transfer', 'baron'],
]);

// biome-ignore format: one stage a line
const TEAM_MAPS = guildRoad(MAP_TYPE.GUILD_TEAM, GUILD_TEAMING, 4, [
  ['双灶守夜', '一人看一口灶，谁也别打盹。', 'banquet', ['thimble', 'spring', 'thimble'], 'clover', 'general'],
  ['合守钱柜', '公会的家底都在这只柜子里。', 'vault', ['thimble', 'ladder', 'spring'], 'goldClover', 'baron'],
]);

// The field is carried from map to map, so a chapter keeps to one ground.
// biome-ignore format: one stage a line
export const EXPEDITIONS = [
  ...guildRoad(MAP_TYPE.GUILD_EXPEDITION, LEMON, 0, [
    ['青柠渡口', '远征的第一站，留下的卡会跟着队伍走。', 'basket', ['scout', 'thimble', 'scout'], 'spice'],
    ['酸风小径', '风一吹，连老鼠都眯起了眼。', 'basket', ['thimble', 'scout', 'spring'], 'spice'],
    ['果皮坡', '坡上滑得很，弹簧鼠倒是高兴。', 'basket', ['thimble', 'spring', 'scout'], 'spice'],
    ['蜜渍营地', '甜味把整窝老鼠都招来了。', 'basket', ['thimble', 'spring', 'thimble'], 'clover'],
    ['柠檬王座', '叉冠大王酸得龇牙，还是不肯让座。', 'basket', ['thimble', 'scout', 'spring'], 'clover', 'king'],
  ]),
  ...guildRoad(MAP_TYPE.GUILD_EXPEDITION, PINEAPPLE_CITY, 2, [
    ['菠萝城门', '城墙扎手，老鼠搬来了梯子。', 'granary', ['thimble', 'ladder', 'scout'], 'spice'],
    ['盐水长街', '泡过盐水的街，走起来不麻嘴。', 'granary', ['thimble', 'spring', 'ladder'], 'clover'],
    ['凤梨金殿', '漏勺元帅在金殿上等着远征队。', 'granary', ['thimble', 'ladder', 'spring'], 'goldClover', 'general'],
  ]),
];

const MATERIAL_OF_MAP: Partial<Record<number, GuildProp>> = {
  [MAP_TYPE.GUILD_BOSS]: 'iron',
  [MAP_TYPE.GUILD_EXPEDITION]: 'cloth',
  [MAP_TYPE.GUILD_TEAM]: 'brick',
};

/** Every battle brings what its own building is made of, and wood for the task board. */
function loot({ info, stage }: MapEntry): Loot {
  const prize = PROPS[stage.gifts[0] as keyof typeof PROPS];
  return {
    scout: [dropsProp(GUILD_PROPS[MATERIAL_OF_MAP[info.mapType]!].propID, 70, 12)],
    thimble: [dropsProp(GUILD_PROPS.plank.propID, 50, 6), dropsProp(PROPS.flour, 20, 3)],
    [stage.bosses?.[0] ?? 'spring']: [dropsProp(prize, 100, 1)],
  };
}

// ---------------------------------------------------------------- which level opens what

const ALL_DAY = { startData: '00:00:00', endData: '23:59:59' };

/** Row `i` of `count` serves two levels, and the last one all that follow. */
const battleRow = (i: number, count: number, keys: number) => ({
  uniqueId: i + 1,
  minLevel: 2 * i + 1,
  maxLevel: i === count - 1 ? TOP_LEVEL : 2 * i + 2,
  ...guildAward('key', keys),
});

export default {
  ...mapTables([...BOSSES, ...TEAM_MAPS, ...EXPEDITIONS], {
    chapters: {
      [WORLD_MONSTERS]: '公会战场',
      [GUILD_TEAMING]: '公会组队',
      [LEMON]: '柠檬谷',
      [PINEAPPLE_CITY]: '菠萝城',
    },
    loot,
    awards: () => null,
  }),
  propInfos: Object.fromEntries(Object.values(GUILD_PROPS).map((prop) => [prop.propID, prop])),
  guildBuildingLevelUp: Object.fromEntries(BUILDINGS.map(([id, material]) => [id, levelsOf(material)])),
  // Members can donate until they reach the last level, so that one is out of reach.
  contributionLevelUp: [20, 50, 100, 200, 999_999].map((contribution, i) => ({ level: i + 1, contribution, ratio: 2 })),
  guildBattleBoss: BOSSES.map(({ info }, i) => ({
    ...battleRow(i, BOSSES.length, 2),
    ...ALL_DAY,
    mapId: info.mapId,
    bossCount: 20,
    arrLogicGroupCountList: [],
  })),
  guildBattleTeam: TEAM_MAPS.map(({ info: { mapId, mapName }, stage }, i) => ({
    ...battleRow(i, TEAM_MAPS.length, i + 1),
    ...ALL_DAY,
    mapId,
    mapName,
    bossID: MOUSE_IDS[stage.bosses![0]!],
  })),
  guildBattleExpedition: [[LEMON], [LEMON, PINEAPPLE_CITY]].map((chapters, i, rows) => ({
    ...battleRow(i, rows.length, 1),
    arrChapterIdList: chapters.map((chapterId) => ({ chapterId })),
  })),
  label: {
    guild_battle_team_rank: ['队伍', '排行', '奖励'].map((menuLabel, menuIndex) => ({ menuIndex, menuLabel })),
  },
  ...activityTables(...buildingAwards, {
    id: ACTIVITY_ID.GUILD_TEAM_RANK,
    index: 1,
    title: '每日组队排行',
    desc: '每日结算，次日发放',
    reset: 'DAILY',
    entries: rankTiers(
      [1, award('ingot', 30), guildAward('brick', 30), award('goldClover', 1)],
      [3, award('ingot', 15), guildAward('brick', 20), award('clover', 2)],
      [20, guildAward('brick', 10), award('clover', 1)],
    ),
  }),
} satisfies FeatureTables;
