/** The sea god's stages with their rules, and what his crystals buy. */
import type { SeaGodRule, SeaGodScript } from '../../src/config/records/activity';
import type { PropInfo } from '../../src/config/records/prop';
import {
  ACTIVITY_ID,
  CHAPTER_ID,
  EQUIP_SUB_TYPE,
  GEM_SKILL_TYPE,
  SEA_VERIFY_PASS_TYPE as LIMIT,
  MAP_TYPE,
  PROP_TYPE,
} from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import { THINGS } from '../cast';
import { activityTables, exchange } from './activityRows';
import { award } from './awards';
import { mapTables, props, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import { gemAtLevel, gemTables } from './equipment';
import type { FeatureTables } from './feature';
import { MODE_PROPS, modeAward, modeProps } from './modeProps';
import { wrapped } from './propIDs';

// biome-ignore format: one stage a line
const MAPS = road(816001, MAP_TYPE.SEA_GOD, CHAPTER_ID.SEA_GOD, raids(4, ['stove', 'xiaolong', 'saucer', 'hotpot', 'egg', 'mooncake'], [
  ['清汤浅滩', '镜子里是一片汤海，叉冠大王正在涨潮。', 'shore', ['thimble', 'cork', 'spring'], 'clover', 'king'],
  ['浓汤漩涡', '漏勺元帅把海搅成了漩涡。', 'shore', ['thimble', 'cork', 'ladder'], 'goldClover', 'general'],
  ['老汤深渊', '沉在海底的锅都归磁铁男爵。', 'shore', ['thimble', 'cork', 'spring'], 'transfer', 'baron'],
]));

/**
 * The limit goes in twice, as a number under its type and as text in place of `N`. Only the first
 * `N` of the text is replaced, so a description should contain just one.
 */
const script = (scriptName: string, limit: LIMIT, value: number, text: string): SeaGodScript => ({
  scriptName,
  verifyPassValues: { [limit]: value },
  scriptDesc: text.replace('N', String(value)),
});

/**
 * The rules get stricter along MAPS, because each limit falls with the position i. The first stage
 * allows 420 seconds, 6 lost cards and 8 kinds of card, the second 390, 5 and 7, the third 360, 4
 * and 6. Map ID and name come from the stage itself, so they follow changes in MAPS, but moving a
 * stage also changes its limits.
 */
const rules = MAPS.map(
  ({ info: { mapId, mapName } }, i): SeaGodRule => ({
    mapId,
    mapName,
    arrSeaGodScriptList: [
      script('IsPassTime', LIMIT.PASS_TIME, 420 - 30 * i, 'N秒内通关'),
      script('IsNotDieCardCount', LIMIT.NOT_DIE_CARD_COUNT, 6 - i, '损卡不超过N张'),
      script('IsHaveCardCount', LIMIT.HAVE_CARD_COUNT, 8 - i, '最多用N种卡'),
    ],
  }),
);

/** Gems that only the javelin takes, with their strength by level. */
const TREASURES = [
  { prop: MODE_PROPS.seaHp, type: GEM_SKILL_TYPE.HEALTH_BONUS, values: [10, 20, 35] },
  { prop: MODE_PROPS.seaAttack, type: GEM_SKILL_TYPE.ATTACK_POWER_BONUS, values: [10, 15, 25] },
  { prop: MODE_PROPS.seaCount, type: GEM_SKILL_TYPE.ADD_STAR_BULLETS, values: [1, 2, 3] },
].map(({ prop, ...gem }) => ({ ...gem, prop, id: prop.propID, name: prop.propName, skill: prop.propName, cd: 0 }));

/** Level 0 stands for the kind of gem, as the mirror and the collection book show it. */
const treasureProps = TREASURES.flatMap(({ prop, id, name }) =>
  [0, 1, 2, 3].map(
    (level): PropInfo => ({
      ...prop,
      propID: gemAtLevel(id, level),
      propName: level ? `${level}级${name}` : name,
      propType: PROP_TYPE.EQUIPMENT,
      subType: EQUIP_SUB_TYPE.GEM,
    }),
  ),
);

/** Exchanges a treasure and crystals for a treasure of the same kind that is one level higher. */
const betters = (id: string, level: number, crystals: number) =>
  exchange(1, modeAward('crystal', -crystals), props(gemAtLevel(id, level - 1), -1), props(gemAtLevel(id, level)));

/**
 * The spreads are shallow: if two of them held a table of the same name, the later one would
 * replace the earlier as a whole. `propInfos` is therefore put together in one place, from the
 * crystal and the treasures at levels 0 to 3. In the exchange, negative amounts are what the
 * player pays. A treasure costs 20 crystals at level 1, then 20 more for level 2 and 40 for level
 * 3, each time with the lower gem handed in, so 80 crystals in all.
 */
export default {
  ...mapTables(MAPS, {
    chapters: { [CHAPTER_ID.SEA_GOD]: '海神魔镜' },
    // The number of crystals is the stage's own index, while the spice stays at 2. The prices of
    // the exchange below are paid from these crystals, so the two should be balanced together.
    awards: ({ info }) => ({ 3: { arrPropAwardList: [modeAward('crystal', info.index), award('spice', 2)] } }),
  }),
  seaGodRules: Object.fromEntries(rules.map((rule) => [rule.mapId, rule])),
  propInfos: { ...modeProps('crystal'), ...Object.fromEntries(treasureProps.map((prop) => [prop.propID, prop])) },
  ...gemTables(TREASURES, [THINGS.javelin]),
  ...activityTables({
    id: ACTIVITY_ID.EXCHANGE,
    index: ACTIVITY_INDEX.EXCHANGE.SEA,
    title: '海神标枪兑换',
    note: '每赢一场都有海神结晶',
    desc: '可兑换MAX_COUNT次',
    entries: [
      exchange(1, modeAward('crystal', -30), props(wrapped(THINGS.javelin.modelID))),
      ...TREASURES.map(({ id }) => exchange(1, modeAward('crystal', -20), props(gemAtLevel(id, 1)))),
      exchange(5, modeAward('crystal', -5), award('goldClover', 1)),
      exchange(10, modeAward('crystal', -2), award('clover', 1)),
      ...TREASURES.flatMap(({ id }) => [betters(id, 2, 20), betters(id, 3, 40)]),
    ],
  }),
} satisfies FeatureTables;
