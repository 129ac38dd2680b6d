/** A part of every drawn file's name. Change it when the way of drawing changes, so that all are drawn anew. */
export const DRAWN_WITH = '3';
