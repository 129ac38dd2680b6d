import type { Player } from '../../sandbox/Player';
import { handlers } from '../../sandbox/serve';
import { ROLE_BASE_ID } from '../../src/define';
import { BaseClient } from '../../src/net/ServerClient';

const { COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT } = ROLE_BASE_ID;
const CURRENCIES = [COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT];

/** A call for which the player has paid. */
interface Charge {
  route: string;
  request: string;
  /** How many inputs the player had made when the client sent the call. */
  step: number;
}

type Purse = Map<string, number>;

const purseOf = ({ values, props }: Player): Purse =>
  new Map([
    ...CURRENCIES.map((id) => [`counter ${id}`, values[id] ?? 0] as const),
    ...[...props].map(([id, count]) => [`prop ${id}`, count] as const),
  ]);

const hasPaid = (before: Purse, after: Purse) => [...before].some(([what, count]) => (after.get(what) ?? 0) < count);

/** Watches the stand-in server: counts its calls, and notes those that the player pays for. */
export class Ledger {
  private readonly charges: Charge[] = [];
  /**
   * For each route, the inputs after which its calls were sent: a stalled line delivers the calls of many inputs at
   * once.
   */
  private readonly sent = new Map<string, number[]>();
  private readonly call = BaseClient.prototype.call;
  private readonly answers = new Map([...handlers].map(([route, { run }]) => [route, run]));

  /**
   * @param calls gets the number of calls of each route
   * @param steps tells how many inputs the player has made
   */
  constructor(calls: Record<string, number>, steps: () => number) {
    const { sent, call } = this;
    BaseClient.prototype.call = function (route, request) {
      sent.set(route, [...(sent.get(route) ?? []), steps()]);
      return Reflect.apply(call, this, [route, request]);
    };
    for (const [route, handler] of handlers) {
      const run = this.answers.get(route)!;
      handler.run = async (request, caller, later) => {
        calls[route] = (calls[route] ?? 0) + 1;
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

  close(): void {
    BaseClient.prototype.call = this.call;
    for (const [route, run] of this.answers) handlers.get(route)!.run = run;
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
