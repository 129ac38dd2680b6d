export const markPictures: import('./picture').PictureSource[] = [];
