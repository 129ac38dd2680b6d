import { randomBytes } from 'node:crypto';
import { GAME_CODE } from '../src/define';
import { DEMO_ACCOUNTS, NEW_ROLE, type RoleStock } from './demoAccounts';
import { Player } from './Player';
import type { Caller, ServerName } from './serve';
import type { World } from './World';

export interface Account {
  accountId: string;
  accountName: string;
  /** None for accounts of a channel, which checks its players itself. */
  password: string | null;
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
  private readonly extras = new Map<number, Player>();
  private readonly byName = new Map<string, Account>();
  private readonly byToken = new Map<string, Account>();
  private readonly tokens = new Map<Account, string[]>();

  constructor(private readonly world: World) {
    for (const { accountName, password, roleName, stock } of DEMO_ACCOUNTS) {
      this.create(accountName, password, stock, roleName);
    }
  }

  /** Null when the town is full. New roles carry their number for a name until they choose one. */
  create(accountName: string, password: string | null, stock: RoleStock = NEW_ROLE, roleName = ''): Account | null {
    if (this.players.length >= MAX_ACCOUNTS) return null;
    const uin = FIRST_UIN + this.players.length;
    const account = { accountId: String(uin), accountName, password };
    const player = new Player(this.world, uin, account, roleName || String(uin), stock);
    this.players.push(player);
    const created = { ...account, player };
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
    return [...this.players, ...this.extras.values()];
  }

  findPlayer(uin: number): Player | undefined {
    return this.players[uin - FIRST_UIN] ?? this.extras.get(uin);
  }

  /** A role without an account. */
  addExtra(uin: number, roleName: string, stock: RoleStock): Player {
    const player = new Player(this.world, uin, { accountId: String(uin), accountName: '' }, roleName, stock);
    this.extras.set(uin, player);
    return player;
  }

  login(account: Account): string {
    const token = randomBytes(16).toString('hex');
    const tokens = [...(this.tokens.get(account) ?? []), token];
    if (tokens.length > MAX_TOKENS) this.byToken.delete(tokens.shift()!);
    this.tokens.set(account, tokens);
    this.byToken.set(token, account);
    return token;
  }

  /** Ends every login of the account. */
  logout(account: Account): void {
    for (const token of this.tokens.get(account) ?? []) this.byToken.delete(token);
    this.tokens.delete(account);
  }

  findByToken(token: string): Account | undefined {
    return this.byToken.get(token);
  }
}

/**
 * Makes a connection that of the token's player. Nobody speaks for another:
 * a player number that does not belong to the token is refused with null, as is a connection that has gone.
 */
export function bindPlayer({ world, connection }: Caller, server: ServerName, token: string, uin?: number) {
  const player = world.accounts.findByToken(token)?.player;
  if (!player || !connection?.isOpen || (uin !== undefined && uin !== player.uin)) return null;
  player.connected(connection, server);
  return player;
}

/** Answers the calls that say whose a connection is, and nothing else. */
export const bindTo =
  (server: ServerName) =>
  ({ token, uin }: { token: string; uin: number }, caller: Caller): GAME_CODE =>
    bindPlayer(caller, server, token, uin) ? GAME_CODE.SUCCESS : GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
