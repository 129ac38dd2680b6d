/** The props by name. Those that the game itself knows have its ids. */
import { CARD_FRESH_INFO, GAME_PROP_ID } from '../../src/define';

export const PROPS = {
  coin: GAME_PROP_ID.COIN_PROPS_ID,
  ingot: GAME_PROP_ID.MONEY_PROPS_ID,
  exp: GAME_PROP_ID.EXP_PROPS_ID,
  cheese: GAME_PROP_ID.CHEESE_PROPS_ID,
  diamond: GAME_PROP_ID.INSURANCE_PROPS_ID,
  vitality: '0x00000089',

  flour: '0x12100010',
  spice: '0x12500010',
  thimble: '0x12100020',
  jujube: '0x12100030',
  clover: '0x12320010',
  goldClover: '0x12320020',
  recipe: '0x12200010',
  skillBook: '0x12600010',
  charm: '0x12900010',
  boundCharm: '0x12900011',
  transfer: '0x12a00010',
  talentWater: CARD_FRESH_INFO.freshPropsID,
  talentSeal: CARD_FRESH_INFO.foreverPropsID,

  rename: GAME_PROP_ID.ROLE_CHANGE_NAME,
  loudspeaker: GAME_PROP_ID.LOUDSPEAKER,
  battleSlot: GAME_PROP_ID.BATTLE_SLOT,
  cardShelf: '0x13c91240',
  equipShelf: '0x13c90240',
  materialShelf: '0x13c92240',
  propShelf: '0x13c92360',
  speed: '0x12310051',
  doubleExp: '0x13120010',
  monthCard: '0x12310021',
  wish: GAME_PROP_ID.WISH_PROP,

  starterGift: '0x20002000',
  beginnerCards: GAME_PROP_ID.SYSTEM_GIFT_ID,
  xiaolongGift: '0x20002001',
  iceGift: '0x20002002',
  bunGift: '0x20002003',
  eggGift: '0x20002020',
  coinBag: '0x20002004',
  lunchBox: '0x20002005',
  coinGift: GAME_PROP_ID.BUY_COIN,
  diamondGift: GAME_PROP_ID.BUY_INSURANCE,
  chest: '0x20003001',
  pickleJar: '0x20003002',
  pickChest: '0x20003003',
  key: '0x13c00020',
  cookGift: '0x20002006',
  coatGift: '0x20002007',
  trialCard: '0x20002008',

  fireGem: '0x1480f011',
  starGem: '0x1480e011',
  strongGem: '0x1480d011',
  catGem: '0x1480a011',
  gemChip: '0x14900010',
} as const;

export type PropName = keyof typeof PROPS;

/** The last digit of a gem's id is its level. */
export const gemID = (gem: PropName, level: number) => PROPS[gem].slice(0, -1) + level;

/** The id of a talent's level in the collection book. Among the clovers' ids the client would take it for a clover. */
export const talentID = (attrId: number, level: number) => `0x1233${attrId.toString(16).padStart(3, '0')}${level}`;

/** The id of the bag in which shops sell a card or a piece of equipment. It is made from the content's id. */
export const wrapped = (modelID: string) => `0x3${modelID.slice(3)}`;
