/** The activities of the recall event, by `activityIndex`. The event is open while the first one is. */
export enum RECALL {
  INVITES,
  INVITEE_RECHARGE,
  TEAM,
  OWN_RECHARGE,
  LOGIN_TASKS,
  TEAM_TASKS,
}

/** The `activityIndex` of activities that belong to a certain screen or game mode, by their ACTIVITY_ID. */
export const ACTIVITY_INDEX = {
  /** Awards for what a player has done today. */
  DAILY: { PASS: 1, VOTE: 3, VOLCANO: 4, SNOW: 5, DESERT: 6, SKY: 7 },
  /** Packs that are sold for yuan each day. */
  DAILY_FIRST_RECHARGE_RMB: { ALL_PLAYERS: 1, VOTE: 2, VOLCANO: 3, SNOW: 4, DESERT: 5, SKY: 6, FUSION: 7 },
  /** Rankings. That of the floating islands is their season. */
  PASS_RANK: { VOLCANO: 1, SNOW: 2, DESERT: 3, SKY: 4, FUSION: 5, VOTE: 100 },
  /** Where a mode's tokens buy something. The volcano shares its own with the castle, the desert and the sky. */
  EXCHANGE: { FOUR: 11, SEA: 14, VOLCANO: 45, FUSION: 46 },
} as const;

/** The props that can pay for goods in the shop of past events. Ingots are accepted too. */
export const HISTORY_PROPS = { TOKEN: '0x12310050', COUPON: '0x12311004' } as const;
