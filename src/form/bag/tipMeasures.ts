/** The measures of the tip panels. */
export const TIP_SIZE = [564, 520] as const;

/** The height (y) at which the text begins, from the middle of the panel. */
export const BODY_TOP = 136;
/** The height (y) of the buttons, from the middle of the panel. Only the bag shows them there. */
export const ACTIONS_Y = -216;
export const GAP = 12;
/** The greatest height of the list of sources outside the bag. */
export const MOST_SOURCES = 235;
export const ACTION_HEIGHT = 54;

/** The colours of the panel's head, by the item's grade. */
export const HEAD_COLORS = ['#776254', '#586C2E', '#3C5271', '#654672', '#9F641F', '#893025'];
