/** Change it when the way of drawing changes: it is part of every drawn file's name. */
export const DRAWN_WITH = '2';
