/** The tabs of the collection book and their milestones. Formulas and skill books are to be had here. */
import type { AwardPropInfo } from '../../src/config/records/prop';
import { AWARD_TYPE, AWARD_VERIFY_TYPE, CARD_TRAIN_TYPE } from '../../src/define';
import { award, info, steps } from './awards';
import { type DishName, formulaID } from './cookery';
import type { FeatureTables } from './feature';
import { SCHOOLS } from './training';

/**
 * The ID comes from the same `formulaID` under which `cookery.ts` files the formula's prop record,
 * so award and record agree even when the dishes are renumbered. A milestone gives one copy.
 */
const formula = (dish: DishName): AwardPropInfo => ({ propID: formulaID(dish), propCount: 1 });
/**
 * The kind must have an entry in `SCHOOLS`. The `!` only quiets the compiler, so a kind without
 * one would throw while the tables are being built.
 */
const books = (kind: CARD_TRAIN_TYPE, propCount: number): AwardPropInfo => ({
  propID: SCHOOLS[kind]!.propID,
  propCount,
});
const { LINE, THROW, AUXILIARY } = CARD_TRAIN_TYPE;

/** In `desc`, the count stands in place of "#". */
const tab = (
  type: AWARD_TYPE,
  label: string,
  measure: AWARD_VERIFY_TYPE,
  desc: string,
  list: Parameters<typeof steps>[1],
) => info(type, label, desc.replace('#', AWARD_VERIFY_TYPE[measure]), steps(measure, list));

/**
 * A row opens with the count to reach, then come its awards. The measure's name, not a number,
 * replaces "#": the first tab's text becomes 收藏经验达到COLLECT_LEVEL点. Each dish of the menu has its
 * formula in exactly one row here, so a dish added there needs a row too if its formula is to be
 * won from the book.
 */
const TABS = [
  tab(AWARD_TYPE.TOTAL_COLLECT, '总览', AWARD_VERIFY_TYPE.COLLECT_LEVEL, '收藏经验达到#点', [
    [5, award('spice', 3), award('coin', 2000)],
    [15, award('recipe', 1), formula('hawthornRibs')],
    [30, award('diamond', 50), formula('friedRice'), award('skillBook', 5)],
    [45, award('diamond', 80), formula('plumJuice')],
    [60, award('ingot', 100), formula('lotus'), award('goldClover', 1)],
    [85, award('ingot', 200), award('charm', 2)],
  ]),
  tab(AWARD_TYPE.CARD_COLLECT, '美食', AWARD_VERIFY_TYPE.COLLECT_CARD_COUNT, '收集#种美食', [
    [4, books(LINE, 3), award('coin', 1000)],
    [8, books(THROW, 3), formula('pepperPork')],
    [12, books(AUXILIARY, 3), formula('noodles')],
    [16, books(LINE, 5), formula('tomatoEggs')],
    [20, books(THROW, 5), books(AUXILIARY, 5), formula('prawns')],
    [24, award('diamond', 100), award('transfer', 1)],
  ]),
  tab(AWARD_TYPE.ENEMY_COLLECT, '老鼠', AWARD_VERIFY_TYPE.COLLECT_ENEMY_COUNT, '收集#种老鼠', [
    [5, award('cheese', 100)],
    [10, award('cheese', 200), formula('mapoTofu')],
    [15, award('cheese', 300), formula('chestnutChicken')],
    [20, award('chest', 1), award('key', 1)],
  ]),
  tab(AWARD_TYPE.EQUIP_COLLECT, '装备', AWARD_VERIFY_TYPE.COLLECT_EQUIP_COUNT, '收集#件装备', [
    [2, award('thimble', 5)],
    [5, award('thimble', 10), formula('braisedPork')],
    [8, award('diamond', 60)],
  ]),
  tab(AWARD_TYPE.GEM_COLLECT, '宝石', AWARD_VERIFY_TYPE.COLLECT_GEM_COUNT, '收集#种宝石', [
    [2, award('gemChip', 5)],
    [4, award('gemChip', 10), formula('greens')],
  ]),
  tab(AWARD_TYPE.ATTR_COLLECT, '天赋', AWARD_VERIFY_TYPE.COLLECT_CARD_ATTR, '收集#种天赋', [
    [3, award('talentWater', 1)],
    [9, award('talentWater', 2), formula('fish')],
    [18, award('talentSeal', 1)],
  ]),
  tab(AWARD_TYPE.STORY_COLLECT, '故事', AWARD_VERIFY_TYPE.COLLECT_HISTORY, '走完#章故事', [
    [1, award('vitality', 30)],
    [3, award('vitality', 60), award('skillBook', 5)],
    [5, award('diamond', 100)],
  ]),
];

/**
 * Both tables are built from the same list, and a tab's `menuIndex` is the award type under which
 * its milestones are filed. An award type may therefore appear only once in `TABS`: a second tab
 * of that type would replace the first one's milestones, while the menu still showed both. The
 * order of the tabs on screen comes from the label array.
 */
export default {
  awardInfos: Object.fromEntries(TABS.map((entry) => [entry.awardType, entry])),
  label: { collect: TABS.map(({ awardType, awardTitle }) => ({ menuIndex: awardType, menuLabel: awardTitle })) },
} satisfies FeatureTables;
