/** Several complete clients that share one stand-in for the servers. Their clocks go forward together. */
import { expect, vi } from 'vitest';
import '../../sandbox/areas';
import { World } from '../../sandbox/World';
import type { MATCH_TYPE } from '../../src/define';
import { TestClock } from '../../src/engine/headless/clock';
import type { SocketAdapter, SocketEvents } from '../../src/net/rpc/seams';
import { Line } from '../play/Line';
import { collectComplaints } from '../play/openAs';
import { dice } from './dice';
import type { Member } from './Member';

const FRAME = 1 / 60;

/** A line whose messages take as long as `lag` says, in both directions, and never overtake each other. */
class SlowLine extends Line {
  lag: (() => number) | null = null;

  override createSocket(): SocketAdapter {
    const socket = super.createSocket();
    const [up, down] = [this.lane(), this.lane()];
    const late = (events: SocketEvents): SocketEvents => ({
      ...events,
      message: (frame) => down(() => events.message(frame)),
    });
    return {
      ...socket,
      open: (address, protocols, events) => socket.open(address, protocols, late(events)),
      send: async (frame) => up(() => socket.send(frame)) ?? null,
    };
  }

  private lane(): (arrive: () => unknown) => undefined {
    const underWay: (() => unknown)[] = [];
    return (arrive) => {
      if (!this.lag) return void arrive();
      underWay.push(arrive);
      this.clock.after(this.lag(), () => underWay.shift()!());
    };
  }
}

export class Party {
  readonly members: Member[] = [];
  private readonly complaints = collectComplaints();
  /** At noon, when the arena is open. */
  private readonly clock = new TestClock(new Date().setHours(12));
  private readonly world = new World({ clock: this.clock });
  private readonly lines: SlowLine[] = [];

  /** Logs the accounts in and connects them to the team server. From then on each message takes 30 to 120 ms. */
  static async of(...accountNames: string[]): Promise<Party> {
    const party = new Party();
    await party.world.content.refresh();
    for (const name of accountNames) await party.seat(name);
    const roll = dice(7);
    for (const line of party.lines) line.lag = () => 30 + 90 * roll();
    return party;
  }

  /** Queues the members up for a match, so that the server puts them into one battle. */
  async queueUp(matchType: MATCH_TYPE, mapId: number, members = this.members): Promise<void> {
    for (const { teamClient, uin } of members) {
      const role = { uin, name: '', logicGroupId: 1, level: 1, vip: 0, pvpLevel: 1, equipIds: [] };
      void teamClient.ApiEnterTeamMatch(matchType, { ...role, mapId, matchTime: 0, weight: 0, robot: 0 });
      await this.play(0.3);
    }
  }

  private async seat(name: string): Promise<void> {
    const { accounts } = this.world;
    const { player } = accounts.find(name) ?? accounts.create(name, name)!;
    player.unpack();
    const line = new SlowLine(this.world);
    vi.resetModules();
    const { Member } = await import('./Member');
    this.lines.push(line);
    this.members.push(await Member.join(name, player, line, this.complaints));
  }

  /** @param each runs before every frame */
  async play(seconds: number, each?: () => void): Promise<void> {
    for (let frame = 0; frame < seconds / FRAME; frame++) {
      each?.();
      await this.clock.play(FRAME);
      for (const member of this.members) await member.play(FRAME);
    }
  }

  async until(isTrue: () => unknown, seconds = 20): Promise<void> {
    for (let left = seconds; !isTrue(); left -= 0.1) {
      if (left < 0)
        throw new Error(
          `Waited in vain: ${this.complaints}\n${this.members.map(({ me }) => me.texts().join(' | ')).join('\n')}`,
        );
      await vi.dynamicImportSettled();
      await this.play(0.1);
    }
  }

  /** Compares the digests of all logic frames that both have. @returns how many were compared */
  expectSameBattle(one: Member, other: Member): number {
    const shared = [...one.digests].filter(([tick]) => other.digests.has(tick));
    expect(shared.find(([tick, digest]) => other.digests.get(tick) !== digest)).toBeUndefined();
    return shared.length;
  }
}
