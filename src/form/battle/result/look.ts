/**
 * Turns bare names into asset paths for the result screens.
 */
export const resultPicture = (name: string) => `image/form/result/${name}`;
export const resultFigure = (name: 'stars' | 'levelUp') => `spine/form/result/${name}/root`;
