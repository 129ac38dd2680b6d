/** Halls differ in what the token is that comes with each visit. Players get in at all of them, also after a reload. */
import { afterEach, expect, it, vi } from 'vitest';
import { type Handler, handlers } from '../../../sandbox/serve';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { accountServerData } from '../../../src/data/accountServerData';
import { GAME_CODE } from '../../../src/define';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { LOGIC_MESSAGE } from '../../../src/net/BaseClient';
import { teamClient } from '../../../src/net/TeamClient';
import { openAs, openLoggedOut, reloadLoggedOut, type Session } from '../../play/openAs';

const VISIT = 'hall/auth/AccountAuth';
const REFUSED = { code: GAME_CODE.AUTH_CHECK_TOKEN_ERROR };

/** Changes how the stand-in answers one call. */
function change(route: string, answer: (run: Handler['run'], ...call: Parameters<Handler['run']>) => unknown): void {
  const handler = handlers.get(route)!;
  const run = handler.run.bind(handler);
  vi.spyOn(handler, 'run').mockImplementation((...call) => answer(run, ...call));
}
afterEach(() => void vi.restoreAllMocks());

const HALLS: Record<string, () => void> = {
  'repeats no token': () =>
    change(VISIT, (run, ...call) => ({ ...(run(...call) as object), token: undefined, accountData: undefined })),

  'ends the former token with each visit'() {
    const spent = new Set<string>();
    const check = (route: string) =>
      change(route, (run, request, ...rest) =>
        spent.has((request as { token: string }).token) ? REFUSED : run(request, ...rest),
      );
    check('logic/EntryLogic');
    change(VISIT, (run, request, caller, later) => {
      const { token } = request as { token: string };
      if (spent.has(token) || !('world' in caller)) return REFUSED;
      const account = caller.world.accounts.findByToken(token);
      const reply = run(request, caller, later) as object;
      spent.add(token);
      return account ? { ...reply, token: caller.world.accounts.login(account) } : REFUSED;
    });
  },

  'gives each visit a token that only the game takes'() {
    const passes = new Set<string>();
    change(VISIT, (run, request, ...rest) => {
      if (passes.has((request as { token: string }).token)) return { code: GAME_CODE.FAILED };
      const reply = run(request, ...rest) as { token?: string };
      if (reply.token) passes.add(reply.token);
      return reply;
    });
    change('logic/EntryLogic', (run, request, ...rest) =>
      passes.has((request as { token: string }).token) ? run(request, ...rest) : REFUSED,
    );
  },
};

async function visit(me: Session): Promise<void> {
  // The hall below has a manner of its own.
  me.line.manner = 'usual';
  formMgr.destroyAllForm();
  await me.finish(formMgr.openFormPath(FormPath.WELCOME_FORM));
}

async function logIn(me: Session): Promise<void> {
  await me.until(() => me.screens().includes('LoginForm'));
  await me.type('accountNameEditBox', 'demo');
  await me.type('passwordEditBox', 'demo');
  await me.tap('loginBtn');
}

async function enter(me: Session): Promise<void> {
  const arrived = vi.fn();
  EventListener.once(FORM_EVENT.ENTER_ROOM_SCENE, arrived);
  if (!me.findAll('selectAgreementNode').length) await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  await me.until(() => arrived.mock.calls.length, 10);
}

it.each(Object.keys(HALLS))('at a hall that %s, a player gets in, comes back and reloads the page', async (name) => {
  const first = await openLoggedOut();
  HALLS[name]!();
  await visit(first);
  await logIn(first);
  await enter(first);

  await visit(first);
  await enter(first);

  const me = await reloadLoggedOut(first, local.jsonData);
  await visit(me);
  await enter(me);
  expect(me.faults()).toEqual([]);
});

it.each(Object.keys(HALLS))('at a hall that %s, a page that ends before its answer shuts nobody out', async (name) => {
  const first = await openLoggedOut();
  HALLS[name]!();
  await visit(first);
  await logIn(first);
  await enter(first);
  first.line.endsAt = (way, route) => way === 'down' && route === VISIT;
  await visit(first);

  const me = await reloadLoggedOut(first, local.jsonData);
  await visit(me);
  // The new token may have been lost with the page.
  await me.wait(1);
  if (me.screens().includes('LoginForm')) await logIn(me);
  await enter(me);
  expect(me.faults()).toEqual([]);
});

/** The game's server has started anew. It knows only what the hall has told it since. */
function forget(isForgotten: (token: string) => boolean): void {
  change('logic/EntryLogic', (run, request, ...rest) =>
    isForgotten((request as { token: string }).token) ? REFUSED : run(request, ...rest),
  );
}

it('whose visit the game has forgotten gets in by another one, with the same tap', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me);
  const { newestToken } = accountServerData;
  forget((token) => token === newestToken);
  await enter(me);
  expect(me.faults()).toEqual([]);
});

it('whose login the game has forgotten, and not the hall, is told so, and gets in by a new login', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me);
  const { loginToken } = accountServerData;
  forget((token) => token.startsWith(loginToken));
  await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  expect(me.texts('descLabel')).toEqual([expect.stringContaining('请重新登录')]);
  await me.tap('sureBtn');
  await logIn(me);
  await enter(me);
  expect(me.faults()).toEqual([]);
});

it.each([true, false])('a player in the game whom only the team server refuses logs in again: %s', async (hasEnded) => {
  const me = await openAs('demo');
  const told = vi.fn();
  EventListener.on(FORM_EVENT.LOGIC_MESSAGE_INFO, told);
  change('team/EnterTeam', () => REFUSED);
  if (hasEnded) change(VISIT, () => REFUSED);
  await me.finish(teamClient.connServer());
  await me.wait(1);
  EventListener.off(FORM_EVENT.LOGIC_MESSAGE_INFO, told);
  expect(told.mock.calls.map(([kind]) => kind)).toEqual(hasEnded ? [LOGIC_MESSAGE.LOGIN_AGAIN] : []);
});
