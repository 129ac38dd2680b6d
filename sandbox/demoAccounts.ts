import type { CurrencyMap } from '../src/config/records/prop';
import { ROLE_BASE_ID, ROLE_GANDER_TYPE } from '../src/define';
import type { AwardData } from '../src/protocols/records';

const { COIN, MONEY, EXP, CHEESE, VIP, INSURANCE, HONOR, PVP_POINT, PASS_VITALITY, GUILD_COIN } = ROLE_BASE_ID;
const { BEGINNER_GUIDE_PROGRESS, UPGRADE_CARD_COUNT } = ROLE_BASE_ID;
/** The progress of the beginner's guide once its last lesson is over. */
export const GUIDE_DONE = 10;

const NO_SLOTS = {
  cardGridCount: 0,
  equipmentGridCount: 0,
  materialGridCount: 0,
  propsGridCount: 0,
  battleGridCount: 0,
};
const DEMO_SLOTS = { ...NO_SLOTS, cardGridCount: 250, equipmentGridCount: 30, propsGridCount: 60, battleGridCount: 8 };

/** What a role starts as: a beginner, or one of the two demo roles. Features look at it in `onSeed`. */
export type RoleKind = 'fresh' | 'demo' | 'demo2';

/** What a role starts with, before each feature adds its own things. */
export interface RoleStock {
  kind: RoleKind;
  sirdarId: ROLE_GANDER_TYPE;
  /** Counters by ROLE_BASE_ID. */
  values: CurrencyMap;
  slots: AwardData;
}

export const NEW_ROLE: RoleStock = {
  kind: 'fresh',
  sirdarId: ROLE_GANDER_TYPE.BOY,
  values: { [COIN]: 2000, [MONEY]: 100, [PASS_VITALITY]: 120 },
  slots: NO_SLOTS,
};

/** Start values for the `i`th of several invented players. Boys and girls take turns. */
export const seasonedRole = (i: number, seniority: number, isVip: boolean): RoleStock => ({
  ...NEW_ROLE,
  sirdarId: i % 2 ? ROLE_GANDER_TYPE.GIRL : ROLE_GANDER_TYPE.BOY,
  values: { [ROLE_BASE_ID.EXP]: 250 * seniority ** 2, [ROLE_BASE_ID.VIP]: isVip ? 40 * seniority ** 2 : 0 },
});

interface DemoAccount {
  accountName: string;
  password: string;
  roleName: string;
  stock: RoleStock;
}

/** Whoever first logs in under this name is in the editors' server group, and has what "demo" has. */
export const EDITOR_ACCOUNT = 'editor';

export const DEMO_ACCOUNTS: readonly DemoAccount[] = [
  {
    accountName: 'demo',
    password: 'demo',
    roleName: '小灶王',
    stock: {
      kind: 'demo',
      sirdarId: ROLE_GANDER_TYPE.BOY,
      values: {
        [COIN]: 500_000,
        [MONEY]: 5000,
        [EXP]: 80_000,
        [CHEESE]: 2000,
        [VIP]: 1000,
        [INSURANCE]: 3000,
        [HONOR]: 500,
        [PVP_POINT]: 120,
        [PASS_VITALITY]: 120,
        [GUILD_COIN]: 300,
        [UPGRADE_CARD_COUNT]: 12,
        [BEGINNER_GUIDE_PROGRESS]: GUIDE_DONE,
      },
      slots: DEMO_SLOTS,
    },
  },
  {
    accountName: 'demo2',
    password: 'demo2',
    roleName: '锅铲侠',
    stock: {
      kind: 'demo2',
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
    },
  },
];

export const roleNameOf = (accountName: string): string => (accountName === EDITOR_ACCOUNT ? '灶台编辑' : '');

export function stockOf(accountName: string): RoleStock {
  const like = accountName === EDITOR_ACCOUNT ? 'demo' : accountName;
  return DEMO_ACCOUNTS.find((demo) => demo.accountName === like)?.stock ?? NEW_ROLE;
}
