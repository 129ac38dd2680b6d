export const hudPicture = (name: string) => `image/form/battle/${name}`;
