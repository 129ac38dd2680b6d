/*
 * Checks what the accounts file carries from one run to the next. A restart is played by closing a
 * server or a World and opening another on the same file, in a folder made for each test. The
 * first test goes through real clients; the others use World directly, to compare whole players
 * and to damage the file between two runs.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '../../sandbox/areas';
import { World } from '../../sandbox/World';
import { GAME_CODE } from '../../src/define';
import { startSandbox, TestClient } from './client';
import { buildTables, SUGAR } from './content';

const content = buildTables();
let folder: string;
let file: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'accounts-'));
  file = join(folder, 'accounts.json');
});
afterEach(() => rmSync(folder, { recursive: true }));

it('lets a player go on after a restart, and writes neither his password nor his token', async () => {
  const first = await startSandbox({ content, file });
  const before = new TestClient(first.host);
  await before.login('cook', 'leek soup');
  // The odd value 0.25 serves as a mark that can be found in the file.
  await before.call('logic/game/SaveSetupData', { accountId: '', setupData: '{"music":0.25}' });
  // The server writes while it runs, since a crash leaves it no time at the end.
  await expect.poll(() => readFileSync(file, 'utf8')).toContain('0.25');
  first.close();
  expect(readFileSync(file, 'utf8')).not.toMatch(new RegExp(`leek soup|${before.token}`));
  // Nothing else may be left in the folder, such as a half-written copy.
  expect(readdirSync(folder)).toEqual(['accounts.json']);

  const second = await startSandbox({ content, file });
  const after = new TestClient(second.host);
  await after.sockets.logic!.connect();
  // The client binds with the identity from before the restart and without a new login, so the old
  // token must still be recognised although the file doesn't hold it.
  expect(await after.call('logic/LogicBind', before.identity)).toMatchObject({ code: 0 });
  expect(await after.call('logic/game/GetSetupData', { accountId: '' })).toMatchObject({ setupData: '{"music":0.25}' });
  const logIn = (password: string) =>
    after.call('hall/auth/AccountLogin', { accountName: 'cook', password, loginType: 1 });
  expect({ wrongPassword: (await logIn('other')).code, rightPassword: (await logIn('leek soup')).code }).toEqual({
    wrongPassword: GAME_CODE.LOGIN_PASSWORD_ERROR,
    rightPassword: 0,
  });
  await after.close();
  second.close();
});

it('gives a role back with all that it owns, and stocks it only once', async () => {
  // Called twice: the first call stocks the role, the second must take it from the file.
  const open = async () => {
    const world = new World({ content, file });
    await world.content.refresh();
    const { player } = world.accounts.find('demo')!;
    player.unpack();
    return player;
  };
  const before = await open();
  // Taking three away reveals a second stocking, which would bring them back.
  before.changeProps(new Map([[Number(SUGAR), -3]]));
  before.maps.set(7, { mapId: 7, mapStar: 2, passTime: 5 });
  before.role.roleName = '改了名';
  before.world.close();
  const after = await open();
  // The two players belong to different worlds, so that field is blanked. Everything else is
  // compared, so a new field of the player that isn't saved makes this fail.
  expect({ ...after, world: null }).toEqual({ ...before, world: null });
});

it.each([
  ['cut off', (text: string) => text.slice(0, 100)],
  ['empty', () => ''],
  ['of another shape', (text: string) => text.replace('"cards":[', '"cards":[7')],
])('sets a file aside that is %s, and names it', (_name, damage) => {
  // A first run leaves an intact file to damage.
  new World({ content, file }).close();
  const damaged = damage(readFileSync(file, 'utf8'));
  writeFileSync(file, damaged);
  const log = vi.fn();
  const world = new World({ content, file, log });
  world.close();
  const aside = join(folder, readdirSync(folder).find((name) => name.includes('damaged'))!);
  // The damaged text must survive unchanged, although the new world has been opened and closed on
  // the same path.
  expect(readFileSync(aside, 'utf8')).toBe(damaged);
  expect(log).toHaveBeenCalledWith(expect.stringContaining(aside));
  expect(world.accounts.find('demo')).toBeDefined();
});
