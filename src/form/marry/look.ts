/** What the screens of couples have in common. */

/** The ground of their pictures. */
export const ROSE = '#C9586B';

export const marryPicture = (name: string) => `image/form/marry/${name}`;

/** What couples pay with. */
export const LOVE_COIN = '0x10011115';

/** Of the ranking's head and rows, from their middle. */
export const RANK_COLUMNS = { 排名: -322, 角色: -150, 热恋度: 50, 奖励: 244 };
