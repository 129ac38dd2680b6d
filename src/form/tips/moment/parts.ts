export const part = (name: string) => `image/form/moment/${name}`;

/** Colours for the names of prizes, by grade. They are light because the plates behind them are dark. */
export const GRADE_TINTS = ['#DED2BE', '#C8D9A3', '#B5C7D2', '#D1BFD2', '#F9D499', '#EAAF9D'] as const;

/** Prizes of this grade or a higher one sparkle. */
export const SPARKLING = 3;
