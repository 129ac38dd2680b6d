import type { RawData, WebSocket } from 'ws';
import { HEARTBEAT_FRAME, isHeartbeat } from '../src/net/rpc/frames';
import { answer } from './dispatch';
import type { Player } from './Player';
import type { ServerName } from './serve';
import type { World } from './World';

/** Unsent bytes after which a client that reads nothing is cut off, so that it can't fill our memory. */
const MAX_UNSENT = 8 << 20;
/** Pings find clients whose network is gone, since these never say goodbye. Browsers answer even for hidden pages. */
const PING_MS = 30_000;

/** One socket of a client. The call that enters a server names the player, and later calls can only act for him. */
export class Connection {
  player: Player | null = null;
  server: ServerName | null = null;
  private hasAnswered = true;

  constructor(
    private readonly world: World,
    private readonly host: string,
    private readonly socket: WebSocket,
    readonly address?: string,
  ) {
    socket.on('message', (data, isBinary) => this.receive(data, isBinary));
    socket.on('close', () => this.player?.disconnected(this));
    // Oversized or malformed messages raise an error, and the socket closes by itself.
    socket.on('error', () => {});
    socket.on('pong', () => {
      this.hasAnswered = true;
    });
    this.watch();
  }

  get isOpen(): boolean {
    return this.socket.readyState === this.socket.OPEN;
  }

  send(frame: Uint8Array): void {
    if (!this.isOpen) return;
    if (this.socket.bufferedAmount > MAX_UNSENT) this.socket.terminate();
    else this.socket.send(frame);
  }

  /** Closes the socket once everything that was sent has arrived. */
  close(reason: string): void {
    this.socket.close(1000, reason);
  }

  private watch(): void {
    this.world.after(PING_MS, () => {
      if (!this.isOpen) return;
      if (!this.hasAnswered) {
        this.socket.terminate();
        return;
      }
      this.hasAnswered = false;
      this.socket.ping();
      this.watch();
    });
  }

  private async receive(data: RawData, isBinary: boolean): Promise<void> {
    const bytes = new Uint8Array(data as Buffer);
    if (isBinary && isHeartbeat(bytes)) {
      this.send(HEARTBEAT_FRAME);
      return;
    }
    if (!isBinary) return;
    await this.world.guard(async () => {
      const answered = await answer(bytes, { world: this.world, host: this.host, connection: this });
      if (answered.frame) this.send(answered.frame);
      for (const step of answered.later) void this.world.guard(step);
    });
  }
}
