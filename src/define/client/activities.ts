/** The activities of the recall event, by `activityIndex`. The event is open while the first one is. */
export enum RECALL {
  INVITES,
  INVITEE_RECHARGE,
  TEAM,
  OWN_RECHARGE,
  LOGIN_TASKS,
  TEAM_TASKS,
}

/** The `activityIndex` of the floating islands' season, among the activities with the id `PASS_RANK`. */
export const FUSION_SEASON_INDEX = 5;

/** The props that can pay for goods in the shop of past events. Ingots are accepted too. */
export const HISTORY_PROPS = { TOKEN: '0x12310050', COUPON: '0x12311004' } as const;
