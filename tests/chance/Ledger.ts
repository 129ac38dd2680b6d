import { AsyncLocalStorage } from 'node:async_hooks';
import type { Player } from '../../sandbox/Player';
import { handlers } from '../../sandbox/serve';
import { BATTLE_RESULT_TYPE, ROLE_BASE_ID } from '../../src/define';
import { BaseClient } from '../../src/net/BaseClient';
import type { Req } from '../../src/protocols';

const { COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT } = ROLE_BASE_ID;
const CURRENCIES = [COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT];

/** A call for which the player has paid. */
interface Charge {
  route: string;
  request: string;
  /** The input that led to the call, if only through the replies to earlier calls. */
  step: number;
}

type Purse = Map<string, number>;

const purseOf = ({ values, props }: Player): Purse =>
  new Map([
    ...CURRENCIES.map((id) => [`counter ${id}`, values[id] ?? 0] as const),
    ...[...props].map(([id, count]) => [`prop ${id}`, count] as const),
  ]);

const hasPaid = (before: Purse, after: Purse) => [...before].some(([what, count]) => (after.get(what) ?? 0) < count);

/** The id of a won battle whose result is sent by this call, or null. */
function winIn(route: string, request: unknown): string | null {
  if (route !== 'logic/battle/SendBattleGameOver') return null;
  const { battleGameOverData } = request as Req<typeof route>;
  return battleGameOverData.battleResult === BATTLE_RESULT_TYPE.SUCCESS ? battleGameOverData.passUniqueId : null;
}

/**
 * Watches the stand-in server: counts its calls, notes those that the player pays for, and finds the won battles of
 * which it never hears.
 */
export class Ledger {
  private readonly charges: Charge[] = [];
  /** Which input the code that runs now goes back to. */
  private readonly origin = new AsyncLocalStorage<number>();
  /**
   * For each route, the inputs after which its calls were sent: a stalled line delivers the calls of many inputs at
   * once.
   */
  private readonly sent = new Map<string, number[]>();
  /** Won battles whose result has been sent, but neither arrived nor been refused. */
  private readonly unheard = new Set<string>();
  /** Those whose page has ended meanwhile. */
  private readonly owed = new Set<string>();
  private readonly call = BaseClient.prototype.call;
  private readonly answers = new Map([...handlers].map(([route, { run }]) => [route, run]));

  /**
   * @param calls gets the number of calls of each route
   * @param steps tells how many inputs the player has made
   */
  constructor(calls: Record<string, number>, steps: () => number) {
    const { sent, unheard, call, origin } = this;
    BaseClient.prototype.call = async function (route, request) {
      sent.set(route, [...(sent.get(route) ?? []), origin.getStore() ?? steps()]);
      const win = winIn(route, request);
      if (win) unheard.add(win);
      const result = await Reflect.apply(call, this, [route, request]);
      if (win && (result.isSucc || result.err.type === 'ServerError')) unheard.delete(win);
      return result;
    };
    for (const [route, handler] of handlers) {
      const run = this.answers.get(route)!;
      handler.run = async (request, caller, later) => {
        calls[route] = (calls[route] ?? 0) + 1;
        for (const wins of [unheard, this.owed]) wins.delete(winIn(route, request) ?? '');
        if (!('props' in caller)) return run(request, caller, later);
        const before = purseOf(caller);
        // The latest one: calls that were lost on the way stay in the list.
        const step = sent.get(route)?.pop() ?? steps();
        const reply = await run(request, caller, later);
        if (hasPaid(before, purseOf(caller))) this.charges.push({ route, request: JSON.stringify(request), step });
        return reply;
      };
    }
  }

  /**
   * Makes an input, and counts all calls for it that it leads to. After a stall the gifts of two purchases are opened at
   * the same moment, which is no fault.
   */
  follow(step: number, input: () => void): void {
    this.origin.run(step, input);
  }

  close(): void {
    BaseClient.prototype.call = this.call;
    for (const [route, run] of this.answers) handlers.get(route)!.run = run;
  }

  /** Whether the player has paid for the latest call of this route. Ask before its reply arrives. */
  hasJustCharged(route: string): boolean {
    return this.charges.at(-1)?.route === route;
  }

  /** Call this when the client's page has ended. */
  endPage(): void {
    for (const win of this.unheard) this.owed.add(win);
    this.unheard.clear();
  }

  /** Won battles that were lost with their page. Ask when the player has been back for a while, on a sound line. */
  lostWins(): string[] {
    const lost = [...this.owed].map((win) => `a won battle was lost with its page: ${win}`);
    this.owed.clear();
    return lost;
  }

  /** Calls that the player has paid for twice between two inputs, although he has asked for them only once. */
  twice(): string[] {
    const seen = new Set<string>();
    return this.charges.splice(0).flatMap(({ route, request, step }) => {
      const one = `${step} ${route} ${request}`;
      if (seen.has(one)) return `charged twice: ${route} ${request}`;
      seen.add(one);
      return [];
    });
  }
}
