import { expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { cardRecordOfModel } from '../../../src/form/base/items';
import { showItem } from '../../../src/form/base/PropGrid';
import { openAs } from '../../play/openAs';
import { picturesIn, place } from './fixture';

/** As somebody has made them in the editor: numbers of their own, and a figure that was there. */
function make(modelID: string, resourceID: string): void {
  analysesCardConfig.updateModelInfo({ ...analysesCardConfig.getModelInfoByID(resourceID)!, modelID, resourceID });
  analysesCardConfig.updateCardInfo({ ...analysesCardConfig.getCardInfoByID(resourceID)!, modelID });
}

it.each([
  ['food', '0x11130fff', FOOD_IDS.xiaolong, 'props'],
  ['mouse', '0x00000fff', MOUSE_IDS.scout, 'enemy'],
])(
  'a %s that was made in the editor has the picture of its figure, on its card and in the bag',
  async (_, modelID, figure, folder) => {
    const me = await openAs('demo');
    make(modelID, figure);
    const [card, item] = [CardGrid.create(place()), showItem(place(), cardRecordOfModel(modelID))];
    card.updateItem(cardRecordOfModel(modelID));
    await me.wait();
    expect(picturesIn(card.node)).toContain(`card/${figure}`);
    expect(picturesIn(item.node)).toContain(`${folder}/${figure}`);
  },
);
