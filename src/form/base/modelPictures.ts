/** The pictures of foods and mice. Those made in the editor have none of their own, and show that of their figure. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { assets } from '../../engine';

/** A model has two records that name its figure. Battles go by the second, which an author may have changed alone. */
const figuresOf = (modelID: string) =>
  [analysesCardConfig.getModelInfoByID(modelID), analysesCardConfig.getModelData(modelID)].flatMap(
    (model) => model?.resourceID || [],
  );

const pictureIn = (folder: string) => (modelID: string) => {
  const pictures = [modelID, ...figuresOf(modelID)].map((id) => `${folder}/${id}`);
  return pictures.find((path) => assets.hasFile(path)) ?? pictures[0]!;
};

/** On a card, with or without its frame. */
export const cardFace = pictureIn('image/card');
/** In an item cell. */
export const foodIcon = pictureIn('image/props');
export const mouseIcon = pictureIn('image/enemy');
