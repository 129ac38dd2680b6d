/**
 * Turns a bare picture name into its path under `image/form/team/`, without adding an extension.
 */
export const teamPicture = (name: string) => `image/form/team/${name}`;
