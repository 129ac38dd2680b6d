/** Players for battles without servers, with the data that the logic server would send. */
import { BOSSES, FOOD_IDS, MOUSE_IDS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { type MATCH_CAMP_GROUP, NullEquip, PLAYER_BASE_EQUIP_ID } from '../../src/define';
import type { BattleCardData, BattlePlayerData } from '../../src/protocols/records';

export interface HeadlessPlayer {
  data: BattlePlayerData;
  /** The player's cards and worn equipment, by model id. */
  cards: Record<string, BattleCardData>;
}

interface Belongings {
  cardIDs?: string[];
  star?: number;
  /** Star levels of single cards that differ from `star`. */
  stars?: Record<string, number>;
  /** Gems in the main weapon. */
  gemIDs?: string[];
  campGroup?: MATCH_CAMP_GROUP;
}

const ALL_FOODS = Object.values(FOOD_IDS);
/**
 * Cuts as many mice off the end as there are bosses, so the order of MOUSE_IDS decides which stay
 * out.
 */
export const ALL_CARDS = [...ALL_FOODS, ...Object.values(MOUSE_IDS).slice(0, -BOSSES.length)];
const { BOY, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;

/**
 * The config tables must be loaded first, since gems and cards are looked up in them. Without a
 * second argument the player gets all foods at star 0 and no gems.
 */
export function newPlayer(
  uin: number,
  { cardIDs = ALL_FOODS, star: usual = 0, stars = {}, gemIDs = [], campGroup }: Belongings = {},
): HeadlessPlayer {
  // An id without a gem entry adds an empty list, so it vanishes instead of leaving a gap.
  const gems = gemIDs.flatMap((gemID) => {
    const gem = analysesEquipConfig.getGemLevelByID(gemID);
    return gem ? [{ gemID, baseGemID: gem.baseGemID, level: gem.level, value: gem.value, cd: gem.cd }] : [];
  });
  const equips = [BOY, MAIN_WEAPON].map((id) => ({ ...NullEquip, itemId: MathUtil.hex2int(id) }));
  // Costume and weapon go through the same lookup as the cards, so they take `star` too and end up
  // in `cards`.
  const cards = [...cardIDs, BOY, MAIN_WEAPON].flatMap((modelID) => {
    // A listed 0 counts: with `star` 6 and a single level of 0, that card gets 0.
    const star = stars[modelID] ?? usual;
    const card = analysesCardConfig.getBattleCardData(modelID, star);
    return card ? [{ ...card, star, uin, uniqueId: `${uin}-${modelID}` }] : [];
  });
  // `campGroup` is tested against undefined, so a group numbered 0 would be kept, and without one
  // the key is absent.
  return {
    data: {
      uin,
      level: 1,
      costumeEquipID: BOY,
      distEquipGems: { [BOY]: [], [MAIN_WEAPON]: gems },
      distBattleAttrs: analysesGameConfig.getRoleAllAttrAddition(0, [], equips) as Record<number, number>,
      ...(campGroup !== undefined && { campGroup }),
    },
    cards: Object.fromEntries(cards.map((card) => [card.modelID, card])),
  };
}
