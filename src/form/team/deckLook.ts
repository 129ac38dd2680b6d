import { button, heading, type Pair, POPUP, panel, section } from '../../components/kit';
import { type Bound, type ComponentClass, type Entry, type Node, prefab, type Ui } from '../../engine';
import { CARD_SIZE, seatsForCards } from '../base/cardParts';
import type { DeckPicker } from './DeckPicker';

/** A grid of places for card cells. */
export const cardSlots = <C>(ui: Ui<C>, name: Bound<C, Node>, count: number, columns: number, at: Pair): Entry =>
  ui.slots(name, count, { size: CARD_SIZE, stepX: CARD_SIZE[0] + 6, stepY: CARD_SIZE[1] + 6, columns, at });

/** The prefab of a `DeckPicker`: the bag on the left, and `deck` on the right, in an area of 552 x 440. */
export const deckPickerPrefab = <C extends DeckPicker>(type: ComponentClass<C>, deck: (ui: Ui<C>) => Entry[]) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<DeckPicker>(type);
    return panel(ui, { size: [1180, 640], at: [0, -26], title: '出战配置', close: 'closeBtn' }, [
      section(ui, { size: [552, 568], at: [-284, -8] }, [
        heading(ui, '背包', { width: 512, at: [0, 254] }),
        ui.scrollList('cardScrollViewNode', { size: [532, 512], at: [0, -22], with: [seatsForCards] }),
      ]),
      heading(ui, '出战卡牌', { width: 540, at: [284, 246] }),
      ui.plain({ at: [284, 4] }, deck(own)),
      button(ui, 'saveBattleCardBtn', { text: '选好了', look: 'l', width: 280, at: [284, -260] }),
    ]);
  });
