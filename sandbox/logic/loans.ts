/** Takes back lent cards and equipment when their time is over, wherever the player has them. */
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
 * Removes a lent card from saved battlefields. These only tell the kind and the stars of a card, so it stays there if
 * the player still has a card of that kind with as many stars.
 */
function clearFields(player: Player, { cardId, level }: CardData): void {
  if ([...player.cards.values()].some((card) => card.cardId === cardId && card.level >= level)) return;
  for (const layout of Object.values(layouts(player))) {
    layout.arrBattleGridDataList = layout.arrBattleGridDataList.filter(
      (cell) => MathUtil.hex2int(cell.modelID) !== cardId || cell.level !== level,
    );
  }
}
