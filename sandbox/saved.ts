/** Turns accounts and their roles into plain data for the saved file, and back. */
import type { Account } from './accounts';
import { PASSWORD_HASH } from './secrets';
import { type Fits, isRecord, isText, listOf, recordOf } from './shapes';

export type SavedAccount = ReturnType<typeof savedOf>;

export function savedOf({ accountName, passwordHash, tokenHashes, entryHash, player }: Account) {
  const { role, values, slots, kept, isNew, isStocked } = player;
  return {
    accountName,
    passwordHash,
    tokenHashes,
    entryHash,
    role,
    values,
    slots,
    kept,
    isNew,
    isStocked,
    cards: [...player.cards],
    equips: [...player.equips],
    props: [...player.props],
    maps: [...player.maps],
  };
}

export function restore(account: Account, saved: SavedAccount): void {
  const { passwordHash, tokenHashes, entryHash, isNew, isStocked } = saved;
  const { player } = account;
  Object.assign(account, { passwordHash, tokenHashes, entryHash });
  Object.assign(player, { isNew, isStocked });
  for (const part of ['role', 'values', 'slots', 'kept'] as const) Object.assign(player[part], saved[part]);
  for (const part of ['cards', 'equips', 'props', 'maps'] as const) {
    const entries: Map<unknown, unknown> = player[part];
    for (const [key, value] of saved[part]) entries.set(key, value);
  }
}

const isFlag = (value: unknown) => typeof value === 'boolean';
const entriesOf = (fits: Fits) => listOf((entry) => Array.isArray(entry) && fits(entry[1]));

const FITS: Record<keyof SavedAccount, Fits> = {
  accountName: isText,
  passwordHash: (value) => value === null || (isText(value) && PASSWORD_HASH.test(value)),
  tokenHashes: listOf(isText),
  entryHash: isText,
  role: isRecord,
  values: (value) => isRecord(value) && Object.values(value).every(Number.isFinite),
  slots: isRecord,
  kept: isRecord,
  isNew: isFlag,
  isStocked: isFlag,
  cards: entriesOf(isRecord),
  equips: entriesOf(isRecord),
  props: entriesOf(Number.isFinite),
  maps: entriesOf(isRecord),
};

const areAccounts = listOf(recordOf(FITS));

/**
 * The saved file. It holds the accounts and what they share, so that goods on their way from a bag to the market are
 * never in both places, or in neither.
 */
export interface SavedWorld {
  accounts: SavedAccount[];
  kept: Record<string, object>;
}

/** Reads a saved file; null if it is damaged. Older files hold only the list of accounts. */
export function savedWorldOf(value: unknown): SavedWorld | null {
  const world = Array.isArray(value) ? { accounts: value, kept: {} } : value;
  return isRecord(world) && areAccounts(world.accounts) && isRecord(world.kept)
    ? (world as unknown as SavedWorld)
    : null;
}
