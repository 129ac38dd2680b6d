export const groundPictures: import('./picture').PictureSource[] = [];
