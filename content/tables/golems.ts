/** The golems, their tickets, and the stages that take turns through the week. */
import type { GolemInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo, PropInfo } from '../../src/config/records/prop';
import { CHAPTER_ID, MAP_TYPE, PROP_SUBTYPE } from '../../src/define';
import { MOUSE_IDS, type MouseName } from '../cast';
import { award } from './awards';
import { dropsFirstPrize, dropsProp, type MapEntry, mapTables, road, throughTheWeek } from './battle/maps';
import type { Stage } from './battle/stages/stage';
import { many, wave } from './battle/waves';
import type { FeatureTables } from './feature';
import { PROPS, type PropName } from './propIDs';
import { boundProp } from './tokens';

/**
 * One entry yields a chapter, three maps, a ticket and a row in demonicPass, so a new golem needs
 * no other table here.
 */
interface Golem {
  /**
   * Must differ from golem to golem, since the map ids are worked out from it and golemOf finds
   * the golem by it.
   */
  chapterId: CHAPTER_ID;
  name: string;
  desc: string;
  ticket: string;
  /**
   * Fights in all three stages and is also the bossID of the golem's entry.
   */
  boss: MouseName;
  /** What the golem's thieves drop. */
  loot: PropName;
  /** The prize for the first win. */
  gift: PropName;
  /** The award for three stars. */
  prize: AwardPropInfo;
  /**
   * The names go with THIEVES by position, so the second stage meets the umbrella.
   */
  stages: [string, string, string];
}

// biome-ignore format: a golem in two lines
export const GOLEMS: Golem[] = [
  { chapterId: CHAPTER_ID.COIN_DEMONIC, name: '金币魔像', ticket: '0x13c00010', boss: 'king', loot: 'coinBag', gift: 'lunchBox', prize: award('coin', 5000),
    desc: '一群老鼠抬着存钱罐要跑。截住它们，罐里的金币归你。', stages: ['存钱罐失窃案', '铜钱滚一地', '大王数钱'] },
  { chapterId: CHAPTER_ID.EXP_DEMONIC, name: '经验魔像', ticket: '0x13c00011', boss: 'general', loot: 'skillBook', gift: 'clover', prize: award('exp', 600),
    desc: '这只罐子里存的是老师傅的手记，漏勺元帅想拿去垫桌脚。', stages: ['手记保卫战', '元帅的夜校', '啃书的耗子'] },
  { chapterId: CHAPTER_ID.SPICE_DEMONIC, name: '香料魔像', ticket: '0x13c00012', boss: 'baron', loot: 'spice', gift: 'jujube', prize: award('spice', 10),
    desc: '摇一摇沙沙响，满肚子都是八角。磁铁男爵闻着味就来了。', stages: ['香飘十里', '男爵的卤味', '八角大盗'] },
];

/**
 * Needs as many names as a golem has stages, because mapsOf takes them by index and asserts that
 * they exist.
 */
const THIEVES: MouseName[] = ['spring', 'umbrella', 'ladder'];

/**
 * The golem's three stages differ only in name and thief. With the umbrella, the second wave is
 * three umbrellas and two thimbles.
 */
const heist = ({ desc, boss, gift }: Golem, name: string, thief: MouseName): Stage => ({
  name,
  desc,
  ground: 'vault',
  level: 2,
  hand: ['stove', 'xiaolong', 'mooncake', 'egg', 'chestnut'],
  gifts: [gift],
  waves: [
    wave(11, 'scout', 'scout', 'thimble', 'thimble', 'thimble'),
    wave(7, thief, many(2, 'thimble'), many(2, thief)),
  ],
  finale: wave(9, 'thimble', thief),
  bosses: [boss],
});

/**
 * The factor 100 keeps the chapters' ids apart, as a golem has only three maps. Both the map
 * tables and entryOf call this, and their ids agree because the result depends on nothing but the
 * golem.
 */
const mapsOf = (golem: Golem) =>
  road(
    30001 + 100 * golem.chapterId,
    MAP_TYPE.DEMONIC,
    golem.chapterId,
    golem.stages.map((name, i) => heist(golem, name, THIEVES[i]!)),
  );
/**
 * The assertion holds because the maps given to it are built from GOLEMS, with the golem's own
 * chapterId.
 */
const golemOf = ({ info }: MapEntry) => GOLEMS.find(({ chapterId }) => chapterId === info.chapterId)!;

/**
 * Lists map ids by weekday, so the three maps recur within the week.
 */
const entryOf = (golem: Golem): GolemInfo => ({
  demonicName: golem.name,
  demonicDesc: golem.desc,
  bossID: MOUSE_IDS[golem.boss],
  propID: golem.ticket,
  arrMapIdList: throughTheWeek(mapsOf(golem)).map(({ info }) => info.mapId),
});

const ticketOf = ({ name, ticket }: Golem): PropInfo =>
  boundProp(
    ticket,
    `${name}通行证`,
    `挑战${name}的凭证，打赢才收走。精英关卡的首领身上有。`,
    2,
    PROP_SUBTYPE.BOSS_PROPS,
  );

/**
 * The keys of demonicPass count from 1 in the order of GOLEMS, so moving a golem changes its
 * number.
 */
export default {
  ...mapTables(GOLEMS.flatMap(mapsOf), {
    chapters: Object.fromEntries(GOLEMS.map(({ chapterId, name }) => [chapterId, name])),
    // Thimbles carry the golem's own goods. Scouts carry the prize for the first win, and flour
    // besides.
    loot: (map) => ({
      thimble: [dropsProp(PROPS[golemOf(map).loot], 30, 3)],
      scout: [...dropsFirstPrize(map), dropsProp(PROPS.flour, 30, 2)],
    }),
    // All three stages of a golem give the same prize for three stars.
    awards: (map) => ({ 3: { arrPropAwardList: [golemOf(map).prize] } }),
  }),
  demonicPass: Object.fromEntries(GOLEMS.map((golem, i) => [i + 1, entryOf(golem)])),
  propInfos: Object.fromEntries(GOLEMS.map((golem) => [golem.ticket, ticketOf(golem)])),
} satisfies FeatureTables;
