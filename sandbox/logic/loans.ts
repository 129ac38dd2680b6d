/** Cards and clothes that were lent for some days are taken back then, wherever the player has them. */
import { MathUtil } from '../../src/core/mathUtil';
import type { CardData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { asTimePasses } from './daily';
import { layouts } from './layouts';

asTimePasses((player) => {
  const cards = [...player.cards.values()].filter((card) => player.isDueBack(card));
  const equips = [...player.equips.values()].filter((equip) => player.isDueBack(equip));
  if (cards.length) {
    player.updateCards([], idsOf(cards));
    for (const card of cards) clearFields(player, card);
  }
  if (equips.length) player.updateEquips([], idsOf(equips));
});

const idsOf = (items: { uniqueId: string }[]) => items.map(({ uniqueId }) => uniqueId);

/**
 * A field that is carried from stage to stage tells only the kinds and stars of its cards: one that may be another of
 * his, since it had fewer stars then, stays.
 */
function clearFields(player: Player, { cardId, level }: CardData): void {
  if ([...player.cards.values()].some((card) => card.cardId === cardId && card.level >= level)) return;
  for (const layout of Object.values(layouts(player))) {
    layout.arrBattleGridDataList = layout.arrBattleGridDataList.filter(
      (cell) => MathUtil.hex2int(cell.modelID) !== cardId || cell.level !== level,
    );
  }
}
