/** Size and place of the list of players who may join the guild. */
export const CANDIDATES = { size: [888, 406], at: [0, -23] } as const;
