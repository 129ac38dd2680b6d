export const chatPicture = (name: string) => `image/form/chat/${name}`;
