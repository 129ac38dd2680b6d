/** What each tab of the bag holds, in which order, and how many cells it has. */
import type { PropInfo } from '../../config/records/prop';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { cardServerData } from '../../data/cardServerData';
import { equipServerData } from '../../data/equipServerData';
import type { ItemRecord, PropRecord } from '../../data/items';
import { heldProps } from '../../data/propServerData';
import {
  DATA_TYPE,
  DIST_MATERIAL_SORT_LIST,
  DIST_PROP_SORT_LIST,
  DIST_PROP_SUBTYPE_LIST,
  GRID_TYPE,
  PROP_TYPE,
} from '../../define';
import { BAG_MENU_INDEX } from '../../define/client';
import { roomFor } from '../base/bagRoom';
import { propInfoOf } from './propKinds';

export const CARD_COLUMNS = 4;
export const PROP_COLUMNS = 6;
/** Formulas and ingredients come after the props that count as materials. */
const FIRST_MATERIAL_RANK = 10;

/** The player's props, sorted by rank. Props without a rank are left out. */
function propsBy(rankOf: (info: PropInfo) => number | undefined): PropRecord[] {
  // Returning an empty array from flatMap drops a prop, so filtering and ranking happen in one
  // pass.
  const ranked = heldProps().flatMap((prop) => {
    const info = propInfoOf(prop);
    const rank = info && rankOf(info);
    // Compared with undefined and not just tested for truth, because 0 is a real rank: `equipment`
    // gives it to its props.
    return rank === undefined ? [] : [{ prop, rank }];
  });
  // The sort is stable, so props of equal rank keep the order in which heldProps lists them.
  return ranked.sort((one, other) => one.rank - other.rank).map(({ prop }) => prop);
}

/**
 * Highest level first, and among equal levels the lowest cardId. The added dataType is what the
 * tip panels go by to tell the kinds of item apart.
 */
const cards = () =>
  [...cardServerData.getCardDataList().values()]
    .map((card) => ({ ...card, dataType: DATA_TYPE.CARD }))
    .sort((one, other) => other.level - one.level || one.cardId - other.cardId);

/**
 * Pieces of equipment come first, by itemId. Props of the equipment type follow as a block of
 * their own, all with rank 0.
 */
const equipment = () => [
  ...equipServerData
    .getAllEquipDataList(systemTimeMgr.systemTime)
    .map((equip) => ({ ...equip, dataType: DATA_TYPE.EQUIP }))
    .sort((one, other) => one.itemId - other.itemId),
  ...propsBy(({ propType }) => (propType === PROP_TYPE.EQUIPMENT ? 0 : undefined)),
];

const materials = () =>
  propsBy(({ propType, subType }) => {
    // A material of subtype 3 gets rank 13, so it comes after a listed prop with rank 5.
    if (propType === PROP_TYPE.MATERIAL) return FIRST_MATERIAL_RANK + subType;
    // A subtype in DIST_PROP_SUBTYPE_LIST needs a rank in DIST_MATERIAL_SORT_LIST too. Without one
    // it is left out here, and `props` skips it as well.
    return propType === PROP_TYPE.PROP && subType in DIST_PROP_SUBTYPE_LIST
      ? DIST_MATERIAL_SORT_LIST[subType]
      : undefined;
  });

/**
 * Takes the subtypes that `materials` doesn't claim. One without an entry in the sort list is
 * ranked by its own number, so it still appears.
 */
const props = () =>
  propsBy(({ propType, subType }) =>
    propType === PROP_TYPE.PROP && !(subType in DIST_PROP_SUBTYPE_LIST)
      ? (DIST_PROP_SORT_LIST[subType] ?? subType)
      : undefined,
  );

interface BagTab {
  gridType: GRID_TYPE;
  /** Copies of the player's records. */
  items(): ItemRecord[];
}

export const BAG_TABS: Record<BAG_MENU_INDEX, BagTab> = {
  [BAG_MENU_INDEX.CARD]: { gridType: GRID_TYPE.CARD, items: cards },
  [BAG_MENU_INDEX.EQUIP]: { gridType: GRID_TYPE.EQUIPMENT, items: equipment },
  [BAG_MENU_INDEX.MATERIAL]: { gridType: GRID_TYPE.MATERIAL, items: materials },
  [BAG_MENU_INDEX.PROP]: { gridType: GRID_TYPE.PROP, items: props },
};

export const roomOf = (tab: BAG_MENU_INDEX) => roomFor(BAG_TABS[tab].gridType);
