/** The player's settings for the automatic upgrade. The logic server keeps them in the role's temporary data. */
import { roleServerData } from '../../data/roleServerData';
import { ARR_AUTO_SET_UPGRADE_INFO_LIST } from '../../define';
import { AUTO_UPGRADE_VALUE_ID, ROLE_TEMP_DATA_ID } from '../../define/client';
import { logicClient } from '../../net/LogicClient';

const { AUTO_UPGRADE_VALUE, AUTO_UPGRADE_INFO } = ROLE_TEMP_DATA_ID;
const { AUTO_UPGRADE_BIND_VALUE, AUTO_3_STAR_VALUE } = AUTO_UPGRADE_VALUE_ID;

/** How cards with a certain number of stars (`star`) are upgraded. */
export interface Recipe {
  star: number;
  /** The stars of the cards that are used up, and how many of them each upgrade takes. */
  materialLevel: number;
  materialCount: number;
  /** The level of the clover that raises the chance; 0 for none. */
  assistantLevel: number;
  /** 1 if charms protect the card's stars. */
  protect: number;
}

export type SettingsRow = (typeof ARR_AUTO_SET_UPGRADE_INFO_LIST)[number];

export interface RunOptions {
  /** 1 to upgrade bound cards, 0 to upgrade the others. */
  bind: number;
  /** 1 if any card below three stars can be the material of another card below three stars. */
  anyBelow3: number;
}

const FIXED_RECIPES: Recipe[] = [0, 0, 1].map((materialLevel, star) => ({
  star,
  materialLevel,
  materialCount: 1,
  assistantLevel: 0,
  protect: 0,
}));

const recipeOf = ({ star, materialLevel, materialCount, assistantLevel, protect }: Recipe): Recipe => ({
  star,
  materialLevel,
  materialCount,
  assistantLevel,
  protect,
});

function read(id: ROLE_TEMP_DATA_ID): unknown {
  try {
    return JSON.parse(roleServerData.distRoleTempDataList[id] ?? '');
  } catch {
    return null;
  }
}

/** Stored settings that never arrived are not overwritten: then the new ones last until the game ends. */
function write(id: ROLE_TEMP_DATA_ID, value: string): void {
  if (roleServerData.hasTempData) void logicClient.ApiUpdateRoleTempDataById(id, value);
  else roleServerData.distRoleTempDataList[id] = value;
}

export function loadOptions(): RunOptions {
  const saved = read(AUTO_UPGRADE_VALUE) as Record<number, unknown> | null;
  return { bind: Number(saved?.[AUTO_UPGRADE_BIND_VALUE] === 1), anyBelow3: Number(saved?.[AUTO_3_STAR_VALUE] === 1) };
}

export const saveOptions = ({ bind, anyBelow3 }: RunOptions): void =>
  write(AUTO_UPGRADE_VALUE, `${JSON.stringify({ [AUTO_UPGRADE_BIND_VALUE]: bind, [AUTO_3_STAR_VALUE]: anyBelow3 })} `);

/** Copies of the preset rows. A row is active if it was saved and the player's month card allows it. */
export function loadRows(): SettingsRow[] {
  const saved = read(AUTO_UPGRADE_INFO);
  const recipes: (Recipe | null)[] = Array.isArray(saved) ? saved : [];
  return ARR_AUTO_SET_UPGRADE_INFO_LIST.map((preset) => {
    const recipe =
      preset.monthLevel <= roleServerData.getMonthLevel() && recipes.find((one) => one?.star === preset.star);
    return recipe ? { ...preset, ...recipeOf({ ...preset, ...recipe }), status: 1 } : { ...preset };
  });
}

const activeRecipes = (rows: readonly SettingsRow[]) => rows.filter(({ status }) => status === 1).map(recipeOf);

export const saveRows = (rows: readonly SettingsRow[]): void =>
  write(AUTO_UPGRADE_INFO, JSON.stringify(activeRecipes(rows)));

export const loadRecipes = (): Recipe[] => [...activeRecipes(loadRows()), ...FIXED_RECIPES];

/** A typed number, moved into its range, and a text for the player if it was out of range. */
type Typed = [value: number, toast?: string];

export const TYPED = {
  materialLevel(typed: number, star: number): Typed {
    const least = ARR_AUTO_SET_UPGRADE_INFO_LIST.find((preset) => preset.star === star)?.materialLevel ?? 0;
    if (typed < least) return [least, `最低必须设置${least}星卡牌`];
    return typed > star ? [star, `最高必须设置${star}星卡牌`] : [typed];
  },
  materialCount(typed: number): Typed {
    if (typed < 0) return [1, '最低必须设置1张副卡'];
    return typed > 3 ? [3, '最高设置3张副卡'] : [typed || 1];
  },
  assistantLevel: (typed: number): Typed => (typed > 9 ? [1, '四页草药最多只能设置9级'] : [Math.max(0, typed)]),
};
