/*
 * Gives the shared deck picker nine card slots on a lunch box and, below them, a label in which
 * FourSelectCardForm states the lowest star level allowed.
 */
import { COLOR, label, niche, plate } from '../../components/kit';
import { cardSlots, deckPickerPrefab } from '../team/deckLook';
import { teamPicture } from '../team/look';
import { FourSelectCardForm } from './FourSelectCardForm';

export default deckPickerPrefab(FourSelectCardForm, (ui) => [
  niche(ui, { size: [552, 440] }, [
    ui.plain({ sprite: teamPicture('lunch_box'), at: [0, 30] }),
    cardSlots(ui, 'selectCardNode', 9, 3, [0, 10]),
    plate(ui, { size: [340, 40], at: [0, -182] }, [label(ui, 'limitStarLabel', { bold: true, color: COLOR.enamel })]),
  ]),
]);
