// Nothing uses this yet: players have no dealings with the administrator.

/** Role id of the administrator. */
export const ROOT_ROLE_ID = 1;
