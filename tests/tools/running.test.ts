/*
 * Checks how a start finds out from a lock file whether the program runs already. The lock is
 * taken once for the whole file, and the first test needs it intact, so it has to run before the
 * second, which overwrites it with remains of crashes.
 */
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { beRunning, findRunning } from '../../tools/running';

const folder = mkdtempSync(join(tmpdir(), 'running-'));
const file = join(folder, 'lock');
let left: string;
beforeAll(async () => {
  const tell = await beRunning(file);
  tell('http://localhost:5173/');
  // A true record of a running program, from which the remains of a crash are made below.
  left = readFileSync(file, 'utf8');
});
afterAll(() => rmSync(folder, { recursive: true }));

test('a second start learns where the first one runs', async () => {
  expect(await findRunning(file)).toMatchObject({ pid: process.pid, address: 'http://localhost:5173/' });
});

test('what a crash has left keeps nobody from starting, even if another program has got the port', async () => {
  // Port 0 lets the system choose a free one. This server answers, but not as the program would.
  const mailServer = createServer((socket) => socket.end('220 mail')).listen(0, '127.0.0.1');
  await once(mailServer, 'listening');
  const { port } = mailServer.address() as AddressInfo;
  const findAfter = (remains: string) => {
    writeFileSync(file, remains);
    return findRunning(file);
  };
  const crashed = JSON.stringify({ ...JSON.parse(left), port });
  const whilePortIsTaken = await findAfter(crashed);
  mailServer.close();
  // Three remains: a port that another program holds, the same port once closed, and a record cut
  // off after 20 characters.
  const found = [whilePortIsTaken, await findAfter(crashed), await findAfter(left.slice(0, 20))];
  expect(found).toEqual([null, null, null]);
});
