import { GAME_CODE } from '../src/define';
import { DEMO_ACCOUNTS, type RoleStock, roleNameOf, stockOf } from './demoAccounts';
import { Player } from './Player';
import { restore, type SavedAccount, savedOf } from './saved';
import { HASH_COST, hashPassword, hashToken, randomText } from './secrets';
import type { Caller, ServerName } from './serve';
import type { World } from './World';

export interface Account {
  accountId: string;
  accountName: string;
  /** Null for accounts of a channel, which checks its players itself. */
  passwordHash: string | null;
  /** The account's valid logins, oldest first. */
  tokenHashes: string[];
  /** The token that entered the game last. Only this one may act for the role. */
  entryHash: string;
  player: Player;
}

const FIRST_UIN = 10001;
const MAX_ACCOUNTS = 10_000;
/** Logins of one account that stay valid; the oldest goes first. */
const MAX_TOKENS = 8;

/** The accounts with their one role each, and who is logged in. */
export class Accounts {
  readonly players: Player[] = [];
  /** Roles that the server itself plays. */
  private readonly invented = new Map<number, Player>();
  private readonly byName = new Map<string, Account>();
  private readonly byToken = new Map<string, Account>();

  constructor(
    private readonly world: World,
    saved?: SavedAccount[] | null,
  ) {
    if (saved) for (const one of saved) this.takeOver(one);
    else for (const demo of DEMO_ACCOUNTS) this.create(demo.accountName, demo.password, demo.stock, demo.roleName);
  }

  /** All accounts for the saved file, in the order of their player numbers. */
  saved(): SavedAccount[] {
    return [...this.byName.values()].map(savedOf);
  }

  private takeOver(saved: SavedAccount): void {
    const account = this.create(saved.accountName, null);
    if (!account) return;
    restore(account, saved);
    for (const hash of account.tokenHashes) this.byToken.set(hash, account);
  }

  /** Null when there are too many accounts. A new role is named by its number until the player chooses a name. */
  create(
    accountName: string,
    password: string | null,
    stock = stockOf(accountName),
    roleName = roleNameOf(accountName),
  ): Account | null {
    if (this.players.length >= MAX_ACCOUNTS) return null;
    const uin = FIRST_UIN + this.players.length;
    const account = { accountId: String(uin), accountName };
    const player = new Player(this.world, uin, account, roleName || String(uin), stock);
    this.players.push(player);
    const created: Account = { ...account, passwordHash: null, tokenHashes: [], entryHash: '', player };
    if (password !== null) this.setPassword(created, password);
    this.byName.set(accountName, created);
    return created;
  }

  find(accountName: string): Account | undefined {
    return this.byName.get(accountName);
  }

  findById(accountId: string): Account | undefined {
    return [...this.byName.values()].find((account) => account.accountId === accountId);
  }

  /** The players, and the roles that the server plays. */
  get everybody(): Player[] {
    return [...this.players, ...this.invented.values()];
  }

  findPlayer(uin: number): Player | undefined {
    return this.players[uin - FIRST_UIN] ?? this.invented.get(uin);
  }

  /** Adds a role that the server plays, without an account. */
  addInvented(uin: number, roleName: string, stock: RoleStock): Player {
    const player = new Player(this.world, uin, { accountId: String(uin), accountName: '' }, roleName, stock);
    this.invented.set(uin, player);
    return player;
  }

  /** A new password ends every login of the account. */
  setPassword(account: Account, password: string): void {
    account.passwordHash = hashPassword(password, this.world.memory ? HASH_COST.stored : HASH_COST.inMemory);
    for (const hash of account.tokenHashes.splice(0)) this.byToken.delete(hash);
  }

  login(account: Account): string {
    const token = randomText();
    const { tokenHashes } = account;
    tokenHashes.push(hashToken(token));
    if (tokenHashes.length > MAX_TOKENS) this.byToken.delete(tokenHashes.shift()!);
    this.byToken.set(hashToken(token), account);
    return token;
  }

  findByToken(token: string): Account | undefined {
    return this.byToken.get(hashToken(loginOf(token)));
  }
}

const loginOf = (token: string) => token.split('.')[0]!;

/** Two pages of one browser share a login, so each visit gets a token of its own. */
export const visitToken = (token: string) => `${loginOf(token)}.${randomText()}`;

/** Whether another visit has entered the game since this one. */
export const isSuperseded = ({ entryHash }: Account, token: string) =>
  entryHash !== '' && entryHash !== hashToken(token);

/**
 * Makes the connection belong to the token's player. Returns null for a player number that is not the token's, for a
 * token that a later visit has replaced, and for a closed connection.
 */
export function bindPlayer({ world, connection }: Caller, server: ServerName, token: string, uin?: number) {
  const account = world.accounts.findByToken(token);
  if (!account || isSuperseded(account, token) || !connection?.isOpen) return null;
  const { player } = account;
  if (uin !== undefined && uin !== player.uin) return null;
  player.connected(connection, server);
  return player;
}

/** Answers the calls that only say which player a connection belongs to. */
export const bindTo =
  (server: ServerName) =>
  ({ token, uin }: { token: string; uin: number }, caller: Caller): GAME_CODE =>
    bindPlayer(caller, server, token, uin) ? GAME_CODE.SUCCESS : GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
