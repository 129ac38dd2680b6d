/** Cards and equipment that are lent for some days disappear everywhere when that time is over. */
import { expect, test } from 'vitest';
import { FOOD_IDS, THINGS } from '../../content/cast';
import { battleCardsOf, battlePlayerOf } from '../../sandbox/logic/battle';
import { layouts } from '../../sandbox/logic/layouts';
import type { Player } from '../../sandbox/Player';
import { cardServerData } from '../../src/data/cardServerData';
import { EQUIP_WEAR_STATUS } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { openAs } from '../play/openAs';
import { inTown } from '../town/fixture';

const { bun } = FOOD_IDS;
const coat = THINGS.winterCoat.modelID;
const FIELD = 'chapter 1';

/** The player's only bun, which stands on his field as well, and the coat that he wears. */
function lend(player: Player, expiredTime: number) {
  // Other buns would keep the kind in hand and field after the lent one has gone. A Map allows
  // deletion while it is being walked.
  for (const [id, { cardId }] of player.cards) if (cardId === Number(bun)) player.cards.delete(id);
  // Everything else is taken off, so that the coat alone decides how the player looks.
  for (const worn of player.wornEquips) worn.status = EQUIP_WEAR_STATUS.UN_WEAR;
  const card = { ...player.newCard(Number(bun), 9), expiredTime };
  const worn = { ...player.newEquip(Number(coat), EQUIP_WEAR_STATUS.WEARING), expiredTime };
  player.cards.set(card.uniqueId, card);
  player.equips.set(worn.uniqueId, worn);
  // The ice is not lent and stands beside the bun, to show that only the expired card leaves the
  // field.
  const cells = [FOOD_IDS.ice, bun].map((modelID, row) => ({ row, column: 1, modelID, level: 9 }));
  layouts(player)[FIELD] = { surplusFireValue: 0, arrBattleGridDataList: cells };
  // The card in the form in which it is brought to battle, which the test passes to battleCardsOf.
  return { uniqueId: card.uniqueId, cardId: card.cardId, star: 9, cardCount: 1 };
}

test('a lent card and a lent coat leave bag, field, hand and figure when their time is over', async () => {
  let card!: ReturnType<typeof lend>;
  // Assigned while the player is being prepared, so the card is known as soon as the session is
  // open. It lasts 30 seconds from then.
  const { me } = await inTown('demo', (player) => (card = lend(player, player.world.now() + 30)));
  const toldLook = () => {
    const entries = me.line.calls('room/EnterRoom').map(({ roomRoleData }) => roomRoleData);
    // Updates are put after entries, so the last one is what the town was told most recently, or
    // the entry itself if there has been no update.
    return [...entries, ...me.line.calls('room/UpdateRoomRoleData')].at(-1)!;
  };
  // Asks anew in five places at each call, as both the state before the end and the one after it
  // are needed.
  const where = () => ({
    bag: cardServerData.getCardDataList().has(card.uniqueId),
    field: layouts(me.player)[FIELD]!.arrBattleGridDataList.some(({ modelID }) => modelID === bun),
    hand: bun in battleCardsOf(me.player, [card]),
    battle: battlePlayerOf(me.player).costumeEquipID === coat,
    town: toldLook().equipIds.includes(Number(coat)),
  });
  expect(where()).toEqual({ bag: true, field: true, hand: true, battle: true, town: true });
  // Well beyond the 30 seconds, which leaves time for the news to reach bag and town.
  await me.wait(90);
  expect(where()).toEqual({ bag: false, field: false, hand: false, battle: false, town: false });
  expect(layouts(me.player)[FIELD]!.arrBattleGridDataList).toMatchObject([{ modelID: FOOD_IDS.ice }]);
});

test('others do not see what was lent to a player and has expired while he is away', async () => {
  const me = await openAs();
  const other = me.player.world.accounts.find('demo2')!.player;
  other.unpack();
  // Already over by a second, and this player has no session that could clear it away: it has to
  // be left out when others ask.
  const { cardId } = lend(other, me.player.world.now() - 1);
  const cards = (await me.finish(logicClient.ApiGetRoleCardDataListByUin(other.uin)))!;
  const role = (await me.finish(logicClient.ApiGetRoomRoleDataByUin(other.uin)))!;
  const { equipIds } = role;
  // The other cards must still be there, or the missing one would prove nothing. Nothing else is
  // worn, so without the coat the list of equipment is empty.
  expect({ hasCards: cards.length > 0, hasLentCard: cards.some((card) => card.cardId === cardId), equipIds }).toEqual({
    hasCards: true,
    hasLentCard: false,
    equipIds: [],
  });
});
