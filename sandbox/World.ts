import { HOUR } from '../src/core/timeUtil';
import { Frames } from '../src/net/rpc/frames';
import type { Clock } from '../src/net/rpc/seams';
import type { Msg, MsgRoute } from '../src/protocols';
import { wholeProto } from '../src/protocols/admin';
import { Accounts } from './accounts';
import { Content } from './Content';
import { Edits } from './Edits';
import { Memory } from './Memory';
import type { Player } from './Player';
import type { Resident } from './room/residents';
import type { ServerName } from './serve';

export interface SandboxOptions {
  /** The host name whose pages may call this sandbox. Pages from localhost or an IP address need none. */
  hostName?: string;
  /** Folder of the built demo content. */
  content?: string;
  /** The file that keeps the accounts from one run to the next; without it they end with the process. */
  file?: string;
  /** The folder for what the editor saves; without it, that is lost when the process ends. */
  edits?: string;
  /** The hour that the served clock shows at the start, to try what opens at certain hours. */
  hour?: number;
  /** Who walks in the town in place of its usual residents. */
  residents?: readonly Resident[];
  /** After a lost connection, the server tells nothing by itself. Otherwise it repeats the player's lists. */
  isSilent?: boolean;
  /** Who loses his line stays in his team or queue until he leaves it. */
  keepsTeams?: boolean;
  /** Tests pass a clock of their own. */
  clock?: Clock;
  log?: (...parts: unknown[]) => void;
  /** Called with the route of every call that no feature answers. */
  unanswered?: (route: string) => void;
}

const REAL_CLOCK: Clock = {
  now: () => performance.now(),
  after(ms, step) {
    const timer = setTimeout(step, ms);
    return () => clearTimeout(timer);
  },
};

/** Everything that one sandbox knows. */
export class World {
  readonly proto = wholeProto;
  readonly frames = new Frames(wholeProto);
  readonly content: Content;
  readonly accounts: Accounts;
  /** What each feature remembers of all players together, by the name that it gave to `keptByWorld`. */
  readonly kept: Record<string, object>;
  readonly memory: Memory | null;
  readonly log: (...parts: unknown[]) => void;
  /** For spans of time, in milliseconds. The date is told by `now`. */
  readonly clock: Clock;
  private readonly timers = new Set<() => void>();
  private readonly clockOffset: number;

  constructor(readonly options: SandboxOptions = {}) {
    this.content = new Content(options.content, new Edits(options.edits));
    this.clock = options.clock ?? REAL_CLOCK;
    this.log = options.log ?? console.error;
    this.clockOffset = options.hour === undefined ? 0 : (options.hour - new Date().getHours()) * HOUR;
    this.memory = options.file ? new Memory(this, options.file) : null;
    const saved = this.memory?.read();
    this.kept = saved?.kept ?? {};
    this.accounts = new Accounts(this, saved?.accounts);
  }

  /** The date that clients are told, in whole seconds since 1970. */
  now(): number {
    return Math.floor(Date.now() / 1000) + this.clockOffset;
  }

  /** Runs a step after so many milliseconds, unless the returned function is called before. */
  after(ms: number, step: () => void): () => void {
    const cancel = this.clock.after(ms, () => {
      this.timers.delete(cancel);
      void this.guard(step);
    });
    this.timers.add(cancel);
    return () => {
      cancel();
      this.timers.delete(cancel);
    };
  }

  /** Sends a message to these players. Whoever is not connected misses it. */
  push<R extends MsgRoute>(players: Iterable<Player>, route: R, message: Msg<R>): void {
    const written = this.frames.push(route, message);
    if (!written.isSucc) throw new Error(`${route}: ${written.err.message}`);
    const server = route.split('/')[0] as ServerName;
    for (const player of players) player.connections[server]?.send(written.frame);
  }

  /** All players who are connected to this server. */
  online(server: ServerName): Player[] {
    return this.accounts.players.filter((player) => player.connections[server]);
  }

  /** Runs a step and logs its error, so that it can't stop other steps. */
  async guard(step: () => unknown): Promise<void> {
    try {
      await step();
    } catch (error) {
      this.log(error);
    }
  }

  close(): void {
    for (const cancel of this.timers) cancel();
    this.timers.clear();
    void this.guard(() => this.memory?.write());
  }
}
