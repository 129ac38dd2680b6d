/** The x of each column in the tables of the team panel, for their heads and rows. */
export const TEAM_COLUMNS = { captain: -192, count: -82, map: 28, actions: 176 };
export const RANK_COLUMNS = { place: -216, name: -84, id: 76, score: 200 };
export const ROW_HEIGHT = 62;
