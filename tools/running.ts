/** Which process serves the game of this folder. A second one would overwrite the accounts that the first has saved. */
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, connect, createServer } from 'node:net';
import { text } from 'node:stream/consumers';
import { setTimeout } from 'node:timers/promises';

interface Running {
  pid: number;
  /** Where the game can be opened; empty while it starts. */
  address: string;
  /** The process is known by the word that it says at this port: a crash leaves the file, but closes the port. */
  port: number;
  word: string;
}

const HOST = '127.0.0.1';
/** A process that was suspended takes the call, but says nothing. It still counts. */
const PATIENCE_MS = 5000;

export async function findRunning(file: string): Promise<Running | null> {
  try {
    const running: Running = JSON.parse(readFileSync(file, 'utf8'));
    const socket = connect(running.port, HOST);
    const said = await Promise.race([text(socket), setTimeout(PATIENCE_MS, running.word, { ref: false })]);
    socket.destroy();
    return said === running.word ? running : null;
  } catch {
    return null;
  }
}

/** Makes this process the running one until it ends. Returns what tells others the address. */
export async function beRunning(file: string): Promise<(address: string) => void> {
  const word = randomUUID();
  const server = createServer((socket) => socket.on('error', () => {}).end(word)).listen(0, HOST);
  await once(server, 'listening');
  server.unref();
  const { port } = server.address() as AddressInfo;
  const tell = (address: string) =>
    writeFileSync(file, JSON.stringify({ pid: process.pid, address, port, word } satisfies Running));
  tell('');
  process.on('exit', () => rmSync(file, { force: true }));
  return tell;
}
