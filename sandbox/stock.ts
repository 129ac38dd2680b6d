/*
 * Fills a player's collections from the config tables, in the amounts that a `RoleStock` sets.
 * Cards and equips are stored under their `uniqueId`, props under their numeric id and passed maps
 * under their `mapId`. Tasks are replaced as a whole, while the other collections are added to.
 */
import { analysesCardConfig } from '../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../src/config/analysesChapterConfig';
import { analysesPropConfig } from '../src/config/analysesPropConfig';
import { analysesTaskConfig } from '../src/config/analysesTaskConfig';
import { MathUtil } from '../src/core/mathUtil';
import {
  BATTLE_CARD_TYPE,
  DIST_CURRENCY_PROP,
  EQUIP_WEAR_STATUS,
  MAP_TYPE,
  MODEL_TYPE,
  PLAYER_BASE_EQUIP_ID,
  ROLE_BASE_ID,
  ROLE_GANDER_TYPE,
} from '../src/define';
import type { RoleStock } from './demoAccounts';
import type { Player } from './Player';

const { BOY, GIRL, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;
const PASS_SECONDS = 90;

/** Gives a role what it starts with, out of the demo tables. */
export function fillStock(player: Player, stock: RoleStock): void {
  const { uin } = player;
  const keep = <T extends { uniqueId: string }>(store: Map<string, T>, item: T) => store.set(item.uniqueId, item);

  // Of a transfer line only the first card; the others have to be earned.
  const kinds = Object.values(analysesCardConfig.getCardInfos()).filter(
    ({ cardId, baseCardId, modelType, battleCardType }) =>
      cardId === baseCardId &&
      (modelType === MODEL_TYPE.CARD || modelType === MODEL_TYPE.ENEMY) &&
      battleCardType !== BATTLE_CARD_TYPE.BOSS,
  );
  // Each kind comes once per star: 5 kinds with stars 1 and 3 make ten cards. A count beyond the
  // table takes all kinds.
  for (const { cardId } of kinds.slice(0, stock.cardKinds)) {
    for (const star of stock.cardStars) keep(player.cards, player.newCard(cardId, star));
  }

  // Any `sirdarId` other than `BOY` gets the girl's equip.
  const worn = [stock.sirdarId === ROLE_GANDER_TYPE.BOY ? BOY : GIRL, MAIN_WEAPON];
  const equips = Object.values(analysesCardConfig.getModelInfos()).filter(
    (info) => info.modelType === MODEL_TYPE.EQUIP,
  );
  // Worn equips are left out, or the role would own them twice. Ids are still hex text here and
  // become numbers only when the equip is made.
  const spare = stock.allEquips ? equips.map((info) => info.modelID).filter((id) => !worn.includes(id)) : [];
  for (const id of worn) keep(player.equips, player.newEquip(MathUtil.hex2int(id), EQUIP_WEAR_STATUS.WEARING));
  for (const id of spare) keep(player.equips, player.newEquip(MathUtil.hex2int(id)));

  if (stock.propCount) {
    const props = Object.keys(analysesPropConfig.getPropInfos()).filter((id) => !(id in DIST_CURRENCY_PROP));
    for (const id of props) player.props.set(MathUtil.hex2int(id), stock.propCount);
  }

  player.tasks = analysesTaskConfig.getInitTaskData(uin);
  // Changes the records inside `player.tasks` in place, so the tasks must be assigned first.
  for (const task of Object.values(player.tasks).slice(0, stock.doneTasks)) Object.assign(task, { complete: 1 });

  const passed = analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, 1).slice(0, stock.passedMaps);
  for (const { mapId } of passed) player.maps.set(mapId, { mapId, mapStar: 3, passTime: PASS_SECONDS });
  player.values[ROLE_BASE_ID.COPY_CHAPTER] = 1;
  // Counts the maps found, not those asked for: if 10 are wanted and the table has 8, this is 8.
  player.values[ROLE_BASE_ID.COPY_CHAPTER_INDEX] = passed.length;
}
