/** The measures of the tip panels. */
export const TIP_SIZE = [564, 520] as const;

/** From the panel's middle: where the words begin, and in the bag the line of buttons. */
export const BODY_TOP = 136;
export const ACTIONS_Y = -216;
export const GAP = 12;
/** So high the list of sources grows outside the bag. */
export const MOST_SOURCES = 235;
export const ACTION_HEIGHT = 54;

/** By the item's grade. */
export const HEAD_COLORS = ['#776254', '#586C2E', '#3C5271', '#654672', '#9F641F', '#893025'];
