/** One line for each feature that has pictures. */
export { battleMarkPictures } from './battleMarks';
export { cardPictures } from './card';
export { cellMarkPictures } from './cellMarks';
export { cellPictures } from './cells';
export { chapterPictures } from './chapter';
export { clipPictures } from './clips';
export { groundPictures } from './grounds';
export { iconPictures } from './icons';
export { kitPictures } from './kit';
export { rankPictures } from './rank';
export { rechargePictures } from './recharge';
export { rolePictures } from './role';
export { scenePictures } from './scenes';
export { taskPictures } from './task';
export { townButtonPictures } from './townButtons';
export { wishPictures } from './wish';
export { townPictures } from './town';
