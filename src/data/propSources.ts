/*
 * Turns one recorded source of a prop into the opening of a screen. `openPropFrom` picks a handler
 * by `fromType`, and the handler reads the text `value` in its own way: as a map id, a pair of
 * numbers, a row key or a form path. The handlers hold no state and open screens through the
 * `FormOpener` they are given.
 */
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import type { PropFromInfo } from '../config/records/scene';
import { ACTIVITY_ID, MAP_TYPE, PROP_FROM_TYPE } from '../define';
import { ARR_FROM_ACTIVITY_LIST, ARR_FROM_AWARD_LIST, ARR_FROM_SHOP_LIST, FormPath } from '../define/constant';

/** How screens are opened. */
export interface FormOpener {
  openFormPath(formPath: string, ...args: unknown[]): Promise<unknown>;
  /** Opens nothing while the guide bars the screen. */
  checkOpenForm(formPath: string, menuIndex?: number): Promise<unknown>;
}

/**
 * The result is undefined when nothing matches the value, so no screen is asked for.
 */
type Jump = (value: string, forms: FormOpener) => Promise<unknown> | undefined;

/** These screens show one activity of several. */
const ACTIVITIES_BY_INDEX: number[] = [ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB, ACTIVITY_ID.EXCHANGE];

/** Where a prop can be had leads to the screen where it can be had. */
const JUMPS: Record<number, Jump> = {
  [PROP_FROM_TYPE.PASS]: (value, forms) => {
    const map = analysesChapterConfig.getMapInfoById(Number(value));
    switch (map?.mapType) {
      case MAP_TYPE.BASE:
      case MAP_TYPE.NIGHTMARE:
      case MAP_TYPE.HELL:
        return forms.openFormPath(FormPath.CHAPTER_FORM, map.mapType, map.chapterId);
      case MAP_TYPE.MAGIC_TOWER:
        return forms.checkOpenForm(FormPath.MAGIC_TOWER_FORM);
      case MAP_TYPE.CHALLENGE:
        return forms.checkOpenForm(FormPath.CHALLENGE_FORM);
    }
  },
  [PROP_FROM_TYPE.ACTIVITY]: (value, forms) => {
    // "12-3" gives activity 12 with index 3. A plain "12" leaves the index undefined, which then
    // matches a row without an index.
    const [activityId = 0, activityIndex] = value.split('-').map(Number);
    const row = ARR_FROM_ACTIVITY_LIST.find(
      (entry) => entry.activityId === activityId && entry.activityIndex === activityIndex,
    );
    // An activity without a row still leads somewhere: to the general activity screen.
    if (!row) return forms.openFormPath(FormPath.ACTIVITY_FORM, 1);
    return ACTIVITIES_BY_INDEX.includes(activityId)
      ? forms.openFormPath(row.formPath, activityId, activityIndex)
      : forms.checkOpenForm(row.formPath);
  },
  [PROP_FROM_TYPE.SHOP]: (value, forms) => {
    const row = ARR_FROM_SHOP_LIST.find((entry) => entry.shopTypeIndex === Number(value));
    // A row with an empty `formPath` is treated like a missing row.
    return row?.formPath ? forms.checkOpenForm(row.formPath) : undefined;
  },
  [PROP_FROM_TYPE.AWARD]: (value, forms) => {
    const row = ARR_FROM_AWARD_LIST.find((entry) => entry.awardType === Number(value));
    return row && forms.checkOpenForm(row.formPath, row.menuIndex);
  },
  [PROP_FROM_TYPE.STAR]: (_value, forms) => forms.openFormPath(FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 1),
  [PROP_FROM_TYPE.COMPOSE]: (value, forms) => forms.openFormPath(FormPath.COMPOSE_FORM, Number(value)),
  [PROP_FROM_TYPE.GIFT]: (value, forms) => forms.openFormPath(value),
};

export async function openPropFrom({ fromType, value }: PropFromInfo, forms: FormOpener): Promise<void> {
  // A `fromType` without a handler resolves quietly, while a failure to open a screen reaches the
  // caller.
  await JUMPS[fromType]?.(value, forms);
}
