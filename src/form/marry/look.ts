/** Colours, pictures and measures that the screens for couples share. */

/** The colour behind the pictures. */
export const ROSE = '#C9586B';

export const marryPicture = (name: string) => `image/form/marry/${name}`;

/** The prop with which couples pay in their shop. */
export const LOVE_COIN = '0x10011115';

/** The x of each column of the couples' leaderboard, from the middle of a row. */
export const RANK_COLUMNS = { 排名: -322, 角色: -150, 热恋度: 50, 奖励: 244 };
