/** Lines for the log screen. */
export const arrLogList: string[] = [];
