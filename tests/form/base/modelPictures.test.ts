/*
 * Checks that a model made in the editor borrows the pictures of an existing figure, both on a
 * card and in an item cell. The test registers such a model in the shared configuration, draws it
 * in both cells and looks for the figure's picture path.
 */
import { expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesBattleConfig } from '../../../src/config/analysesBattleConfig';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { cardRecordOfModel } from '../../../src/data/items';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { showItem } from '../../../src/form/base/PropGrid';
import { openAs } from '../../play/openAs';
import { picturesIn, place } from './fixture';

/** Makes a model as the editor would: with an id of its own, and the figure of an existing model. */
async function make(modelID: string, figure: string, record: 'info' | 'script'): Promise<void> {
  const info = analysesCardConfig.getModelInfoByID(figure)!;
  const data = (await analysesBattleConfig.loadModelData(info.modelType, figure))!;
  // Either the info names the figure as its resource, or it names the new model itself and the
  // figure can be found only through the model data set below.
  analysesCardConfig.updateModelInfo({ ...info, modelID, resourceID: record === 'info' ? figure : modelID });
  analysesCardConfig.updateCardInfo({ ...analysesCardConfig.getCardInfoByID(figure)!, modelID });
  // The copied data keeps what it says of the figure; only its modelID is new.
  if (record === 'script') analysesCardConfig.setModelData({ ...data, modelID });
}

it.each([
  ['food', '0x11130fff', FOOD_IDS.xiaolong, 'info', 'props'],
  ['mouse', '0x00000fff', MOUSE_IDS.scout, 'info', 'enemy'],
  ['mouse', '0x00000ffe', MOUSE_IDS.scout, 'script', 'enemy'],
] as const)(
  'a %s that was made in the editor (%s) has the picture of its figure (%s, as its %s says), on its card and in the bag',
  async (_, modelID, figure, record, folder) => {
    const me = await openAs('demo');
    await make(modelID, figure, record);
    const [card, item] = [CardGrid.create(place()), showItem(place(), cardRecordOfModel(modelID))];
    card.updateItem(cardRecordOfModel(modelID));
    await me.wait();
    expect(picturesIn(card.node)).toContain(`card/${figure}`);
    expect(picturesIn(item.node)).toContain(`${folder}/${figure}`);
  },
);
