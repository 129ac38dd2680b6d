/*
 * Pairs enum values from battles and items with the Chinese labels that an editor or a player
 * reads. Some lists are written out by hand, while the star levels, the music tracks and
 * `mapTypes` are computed once, when the module loads. `FixedConfig` in index.ts hands out these
 * same arrays and objects without copying them, so a change to an entry at run time would be seen
 * by every reader.
 */
import { ENEMY_GROUP_TYPE, ENEMY_OUT_TYPE, MAP_TYPE, MODEL_ATTRIBUTE } from '../enum/battle';
import { PROP_TYPE } from '../enum/item';

/** Attribute flags in the order of the enum. */
export const modelAttributes = [
  { attribute: MODEL_ATTRIBUTE.NULL, desc: '放空' },
  { attribute: MODEL_ATTRIBUTE.MACHINE, desc: '机器' },
  { attribute: MODEL_ATTRIBUTE.BREAD, desc: '面包' },
  { attribute: MODEL_ATTRIBUTE.BIG_BREAD, desc: '大面包' },
  { attribute: MODEL_ATTRIBUTE.WATER, desc: '水' },
  { attribute: MODEL_ATTRIBUTE.AIR, desc: '天空' },
  { attribute: MODEL_ATTRIBUTE.HOLE, desc: '老鼠洞' },
  { attribute: MODEL_ATTRIBUTE.PLUG, desc: '木塞子' },
  { attribute: MODEL_ATTRIBUTE.CAR, desc: '汽车' },
  { attribute: MODEL_ATTRIBUTE.CLEAR_CD, desc: '清理CD' },
  { attribute: MODEL_ATTRIBUTE.MOUSE_BREAD, desc: '老鼠面包' },
  { attribute: MODEL_ATTRIBUTE.COFFEE, desc: '咖啡豆' },
  { attribute: MODEL_ATTRIBUTE.BIG_MOUSE, desc: '大老鼠' },
  { attribute: MODEL_ATTRIBUTE.EAT_MOUSE_BREAD, desc: '吃老鼠面包' },
  { attribute: MODEL_ATTRIBUTE.PART_SLAVE, desc: '从属部分' },
  { attribute: MODEL_ATTRIBUTE.SMALL_BULLET, desc: '小子弹' },
  { attribute: MODEL_ATTRIBUTE.PUT_ON_DISH, desc: '放在盘子里' },
  { attribute: MODEL_ATTRIBUTE.PVP_TOWER, desc: 'PVP塔' },
  { attribute: MODEL_ATTRIBUTE.ATTACKED_BY_SELF, desc: '被自己攻击' },
  { attribute: MODEL_ATTRIBUTE.ATTACK_WITH_SELF, desc: '自我攻击' },
  { attribute: MODEL_ATTRIBUTE.FAN, desc: '风扇' },
  { attribute: MODEL_ATTRIBUTE.TIME_SPACE, desc: '时间-空间' },
  { attribute: MODEL_ATTRIBUTE.SMALL_MOUSE, desc: '小老鼠' },
  { attribute: MODEL_ATTRIBUTE.NOT_BOTTOM, desc: '非底部' },
  { attribute: MODEL_ATTRIBUTE.PUT_ALL, desc: '全部投入' },
  { attribute: MODEL_ATTRIBUTE.ATTACK_AIR, desc: '对空攻击' },
  { attribute: MODEL_ATTRIBUTE.DEFENSE_AIR, desc: '防空' },
  { attribute: MODEL_ATTRIBUTE.SEED_HIDE, desc: '感知' },
  { attribute: MODEL_ATTRIBUTE.SINGLE_ATTACK, desc: '单次攻击' },
  { attribute: MODEL_ATTRIBUTE.OUT_MAP, desc: '离开地图不销毁' },
  { attribute: MODEL_ATTRIBUTE.MAGMA, desc: '岩浆' },
  { attribute: MODEL_ATTRIBUTE.REPLACE_ID, desc: '替换ID' },
];

/** Ways in which a single enemy of a wave can enter. */
export const enemyOutTypes = [
  { type: ENEMY_OUT_TYPE.USUAL, desc: '正常出怪' },
  { type: ENEMY_OUT_TYPE.SPECIAL, desc: '老鼠洞出怪' },
];

/**
 * Tells ordinary enemies from a boss for a group, whereas `enemyOutTypes` is about the way in
 * which an enemy enters.
 */
export const enemyGroupTypes = [
  { type: ENEMY_GROUP_TYPE.ENEMY, desc: '小兵' },
  { type: ENEMY_GROUP_TYPE.BOSS, desc: 'BOSS' },
];

/** Star levels of enemies and fixed models. */
export const enemyStars = Array.from({ length: 22 }, (_, star) => ({ star, desc: `${star}星` }));

/**
 * Yields 23 tracks, '01' to '23'. The name is just the ID again, so a further track at the end
 * needs only a greater length.
 */
export const battleMusic = Array.from({ length: 23 }, (_, index) => {
  // The index starts at 0 and the tracks at 1: index 0 gives '01', index 9 gives '10', and index
  // 22 gives '23'.
  const name = String(index + 1).padStart(2, '0');
  // The ID stays a string, since a number would lose the leading zero.
  return { mapMusicID: name, musicName: name };
});

/**
 * The source of `mapTypes`, which adds the numeric type to each name; a new kind of map needs its
 * name only here. `Object.entries` returns the keys as strings, hence the `Number` there. The
 * compiler does not report a kind that is left out: looking it up gives undefined, although the
 * type promises a value.
 */
const mapTypeNames: Record<number, string> = {
  [MAP_TYPE.BASE]: '普通模式',
  [MAP_TYPE.ELITE]: '精英',
  [MAP_TYPE.PVP]: 'PVP',
  [MAP_TYPE.DEMONIC]: '魔像',
  [MAP_TYPE.MAGIC_TOWER]: '魔塔',
  [MAP_TYPE.GUILD_TEAM]: '公会组队',
  [MAP_TYPE.GUILD_EXPEDITION]: '公会副本',
  [MAP_TYPE.SEA_GOD]: '海神魔境',
  [MAP_TYPE.NIGHTMARE]: '噩梦模式',
  [MAP_TYPE.HELL]: '地狱模式',
  [MAP_TYPE.GUILD_BOSS]: '世界BOSS',
  [MAP_TYPE.FOUR_PASS]: '四人本',
  [MAP_TYPE.FOUR_VS_FOUR]: '4V4',
  [MAP_TYPE.SCHOOL_EXAM]: '教师证考试',
  [MAP_TYPE.CHALLENGE]: '无限本',
  [MAP_TYPE.SEASON]: '排位赛',
  [MAP_TYPE.YEAR_MONSTER]: '年兽',
  [MAP_TYPE.ACTIVITY_COPY]: '活动副本',
  [MAP_TYPE.WED_COPY]: '结婚礼堂',
  [MAP_TYPE.COUPLE_COPY]: '夫妻',
  [MAP_TYPE.GODDESS_COPY]: '女神遗迹',
  [MAP_TYPE.ACTIVITY_NEW_COPY]: '新年活动',
  [MAP_TYPE.HERO_COPY]: '英雄副本',
  [MAP_TYPE.FUSION]: '合成活动',
};

/** Names of the map kinds, which players see too. */
export const mapTypes: Record<number, { mapType: number; mapTypeName: string }> = Object.fromEntries(
  Object.entries(mapTypeNames).map(([mapType, mapTypeName]) => [mapType, { mapType: Number(mapType), mapTypeName }]),
);

/** Names of the item kinds, which players see too. */
export const propTypeNames: Record<number, string> = {
  [PROP_TYPE.MATERIAL]: '材料',
  [PROP_TYPE.EQUIPMENT]: '装备',
  [PROP_TYPE.PROP]: '道具',
};
