/** The pictures of foods and mice. Those made in the editor have none of their own, and show that of their figure. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { assets } from '../../engine';

const pictureIn = (folder: string) => (modelID: string) => {
  const own = `${folder}/${modelID}`;
  const figure = analysesCardConfig.getModelInfoByID(modelID)?.resourceID;
  return !figure || assets.hasFile(own) ? own : `${folder}/${figure}`;
};

/** On a card, with or without its frame. */
export const cardFace = pictureIn('image/card');
/** In an item cell. */
export const foodIcon = pictureIn('image/props');
export const mouseIcon = pictureIn('image/enemy');
