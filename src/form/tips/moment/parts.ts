export const part = (name: string) => `image/form/moment/${name}`;

/** The names of prizes, by grade: light enough for their dark plates. */
export const GRADE_TINTS = ['#DED2BE', '#C8D9A3', '#B5C7D2', '#D1BFD2', '#F9D499', '#EAAF9D'] as const;

/** From this grade on. */
export const SPARKLING = 3;
