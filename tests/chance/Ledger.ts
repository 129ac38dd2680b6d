import type { Player } from '../../sandbox/Player';
import { handlers } from '../../sandbox/serve';
import { ROLE_BASE_ID } from '../../src/define';
import { BaseClient } from '../../src/net/ServerClient';

const { COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT } = ROLE_BASE_ID;
const CURRENCIES = [COIN, MONEY, INSURANCE, CHEESE, HONOR, GUILD_COIN, PASS_VITALITY, PVP_POINT];

/** A call that the stand-in has carried out, with what the player had to give for it. */
interface Charge {
  route: string;
  request: string;
  /** How many inputs he had made when the client asked. */
  step: number;
}

type Purse = Map<string, number>;

const purseOf = ({ values, props }: Player): Purse =>
  new Map([
    ...CURRENCIES.map((id) => [`counter ${id}`, values[id] ?? 0] as const),
    ...[...props].map(([id, count]) => [`prop ${id}`, count] as const),
  ]);

const hasPaid = (before: Purse, after: Purse) => [...before].some(([what, count]) => (after.get(what) ?? 0) < count);

/** Watches the stand-in: what is called, and what it costs. */
export class Ledger {
  private readonly charges: Charge[] = [];
  /** When each route was called: a stalled line brings the calls of many inputs at once. */
  private readonly sent = new Map<string, number[]>();
  private readonly call = BaseClient.prototype.call;
  private readonly answers = new Map([...handlers].map(([route, { run }]) => [route, run]));

  /** Counts the calls of each route. `steps` tells how many inputs the player has made. */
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
        // The latest, since calls that were lost on the way stay behind.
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

  /** What was paid for twice between two inputs: the player has asked for it only once. */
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
