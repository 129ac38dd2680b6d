import type { CurrencyMap } from '../src/config/records/prop';
import { ROLE_BASE_ID, ROLE_GANDER_TYPE } from '../src/define';
import type { AwardData } from '../src/protocols/records';

const { COIN, MONEY, EXP, CHEESE, VIP, INSURANCE, HONOR, PVP_POINT, PASS_VITALITY, GUILD_COIN } = ROLE_BASE_ID;
const { BEGINNER_GUIDE_PROGRESS } = ROLE_BASE_ID;
/** Past the last lesson of the beginner's guide. */
const GUIDE_DONE = 10;

const NO_SLOTS = {
  cardGridCount: 0,
  equipmentGridCount: 0,
  materialGridCount: 0,
  propsGridCount: 0,
  battleGridCount: 0,
};
const DEMO_SLOTS = { ...NO_SLOTS, cardGridCount: 150, battleGridCount: 8 };

/** What a role starts with. Cards, props and tasks are those of the demo tables. */
export interface RoleStock {
  sirdarId: ROLE_GANDER_TYPE;
  /** Counters by ROLE_BASE_ID. */
  values: CurrencyMap;
  slots: AwardData;
  /** How many kinds of cards, and the star levels of each kind's copies. */
  cardKinds: number;
  cardStars: readonly number[];
  /** Of every prop. */
  propCount: number;
  /** Whether all equipment hangs in the wardrobe, or just what is worn. */
  allEquips: boolean;
  /** Maps of the first chapter that were passed with three stars. */
  passedMaps: number;
  /** Tasks whose awards wait to be taken. */
  doneTasks: number;
}

export const NEW_ROLE: RoleStock = {
  sirdarId: ROLE_GANDER_TYPE.BOY,
  values: { [COIN]: 2000, [MONEY]: 100, [PASS_VITALITY]: 120 },
  slots: NO_SLOTS,
  cardKinds: 4,
  cardStars: [0],
  propCount: 0,
  allEquips: false,
  passedMaps: 0,
  doneTasks: 0,
};

interface DemoAccount {
  accountName: string;
  password: string;
  roleName: string;
  stock: RoleStock;
}

export const DEMO_ACCOUNTS: readonly DemoAccount[] = [
  {
    accountName: 'demo',
    password: 'demo',
    roleName: '小灶王',
    stock: {
      sirdarId: ROLE_GANDER_TYPE.BOY,
      values: {
        [COIN]: 500_000,
        [MONEY]: 5000,
        [EXP]: 20_000,
        [CHEESE]: 2000,
        [VIP]: 1000,
        [INSURANCE]: 3000,
        [HONOR]: 500,
        [PVP_POINT]: 120,
        [PASS_VITALITY]: 120,
        [GUILD_COIN]: 300,
        [BEGINNER_GUIDE_PROGRESS]: GUIDE_DONE,
      },
      slots: DEMO_SLOTS,
      cardKinds: Number.POSITIVE_INFINITY,
      cardStars: [3, 1, 1, 0, 0, 0],
      propCount: 20,
      allEquips: true,
      passedMaps: 2,
      doneTasks: 2,
    },
  },
  {
    accountName: 'demo2',
    password: 'demo2',
    roleName: '锅铲侠',
    stock: {
      sirdarId: ROLE_GANDER_TYPE.GIRL,
      values: {
        [COIN]: 80_000,
        [MONEY]: 800,
        [EXP]: 6000,
        [CHEESE]: 500,
        [INSURANCE]: 400,
        [HONOR]: 60,
        [PVP_POINT]: 40,
        [PASS_VITALITY]: 120,
        [BEGINNER_GUIDE_PROGRESS]: GUIDE_DONE,
      },
      slots: DEMO_SLOTS,
      cardKinds: Number.POSITIVE_INFINITY,
      cardStars: [2, 1, 0, 0],
      propCount: 5,
      allEquips: true,
      passedMaps: 1,
      doneTasks: 1,
    },
  },
];
