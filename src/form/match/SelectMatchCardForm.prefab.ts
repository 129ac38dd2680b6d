/*
 * Lays out the arena's deck picker as two panels of equal size, foods above and mice below. Each
 * is a caption over slots, bound by name to the node in which the form places the chosen cards.
 */
import { FONT, onPicture, stage, text } from '../../components/kit';
import type { Bound, Node, Ui } from '../../engine';
import { cardSlots, deckPickerPrefab } from '../team/deckLook';
import { SelectMatchCardForm } from './SelectMatchCardForm';

const side = (
  ui: Ui<SelectMatchCardForm>,
  name: Bound<SelectMatchCardForm, Node>,
  caption: string,
  color: string,
  y: number,
) =>
  stage(ui, { size: [552, 216], color, at: [0, y] }, [
    text(ui, caption, { ...onPicture(FONT.body), at: [0, 82] }),
    cardSlots(ui, name, 8, 4, [0, -18]),
  ]);

/**
 * Panels 216 high, centred at 112 and -112, leave a gap of 8 between them.
 */
export default deckPickerPrefab(SelectMatchCardForm, (ui) => [
  side(ui, 'matchBattleCardNode', '美食', '#C8523A', 112),
  side(ui, 'matchBattleEnemyNode', '老鼠', '#4A4F86', -112),
]);
