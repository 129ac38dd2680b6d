// Spare: players never see the administrator.

/** Role id of the administrator. */
export const ROOT_ROLE_ID = 1;
