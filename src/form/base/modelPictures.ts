/** Finds the pictures of foods and mice. Models made in the editor have none, and show the picture of their figure. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { assets } from '../../engine';

/** Two records of a model name its figure. Battles use the second record, and an author may have changed only this. */
const figuresOf = (modelID: string) =>
  [analysesCardConfig.getModelInfoByID(modelID), analysesCardConfig.getModelData(modelID)].flatMap(
    (model) => model?.resourceID || [],
  );

const pictureIn = (folder: string) => (modelID: string) => {
  const pictures = [modelID, ...figuresOf(modelID)].map((id) => `${folder}/${id}`);
  return pictures.find((path) => assets.hasFile(path)) ?? pictures[0]!;
};

/** The picture for a card's cell. */
export const cardFace = pictureIn('image/card');
/** The picture of a food for an item cell. */
export const foodIcon = pictureIn('image/props');
/** The picture of a mouse for an item cell. */
export const mouseIcon = pictureIn('image/enemy');
