/** The hall knows a player by the token of his login, and names another one for the game with each visit. */
import { afterEach, expect, it, vi } from 'vitest';
import { type Handler, handlers } from '../../../sandbox/serve';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { accountServerData } from '../../../src/data/accountServerData';
import { GAME_CODE } from '../../../src/define';
import { FORM_EVENT, FormPath } from '../../../src/define/client';
import { openLoggedOut, reloadLoggedOut, type Session } from '../../play/openAs';

const VISIT = 'hall/auth/AccountAuth';
const REFUSED = { code: GAME_CODE.AUTH_CHECK_TOKEN_ERROR };

/** Changes how the stand-in answers one call. */
function change(route: string, answer: (run: Handler['run'], ...call: Parameters<Handler['run']>) => unknown): void {
  const handler = handlers.get(route)!;
  // Bound before the spy takes its place, so that run reaches the former handler and not the mock,
  // which would call itself without end.
  const run = handler.run.bind(handler);
  vi.spyOn(handler, 'run').mockImplementation((...call) => answer(run, ...call));
}
// The handlers are shared by all tests here, so a changed answer would otherwise last into the
// next one.
afterEach(() => void vi.restoreAllMocks());

async function visit(me: Session): Promise<void> {
  // The hall below has a manner of its own.
  me.line.manner = 'usual';
  // The welcome form has to open anew, as on a fresh visit, rather than be found still standing.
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
  // Listening starts before the tap, or a quick arrival could be missed.
  EventListener.once(FORM_EVENT.ENTER_ROOM_SCENE, arrived);
  // The agreement is tapped only while it is not yet marked as accepted, so this also works on a
  // later visit.
  if (!me.findAll('selectAgreementNode').length) await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  await me.until(() => arrived.mock.calls.length, 10);
}

it('a player gets in, comes back and reloads the page, though the game takes only the token of his latest visit', async () => {
  // The tokens the hall has named for the game. The hall refuses them as logins and the game takes
  // no others, so mixing up the two kinds fails on either side.
  const passes = new Set<string>();
  const me = await openLoggedOut();
  change(VISIT, (run, request, ...rest) => {
    if (passes.has((request as { token: string }).token)) return REFUSED;
    const reply = run(request, ...rest) as { token?: string };
    // A refusal by the hall carries no token and adds nothing.
    if (reply.token) passes.add(reply.token);
    return reply;
  });
  change('logic/EntryLogic', (run, request, ...rest) =>
    passes.has((request as { token: string }).token) ? run(request, ...rest) : REFUSED,
  );
  await visit(me);
  await logIn(me);
  await enter(me);

  // No login this time: the one made above has to be kept and shown to the hall again, not the
  // token named for the game.
  await visit(me);
  await enter(me);

  // What was stored locally is handed to the new session, so the login has to outlast the page.
  const again = await reloadLoggedOut(me, local.jsonData);
  await visit(again);
  await enter(again);
  expect(again.faults()).toEqual([]);
});

/** The game's server has started anew. It knows only what the hall has told it since. */
function forget(isForgotten: (token: string) => boolean): void {
  // The game answers as usual for every token the test does not pick out.
  change('logic/EntryLogic', (run, request, ...rest) =>
    isForgotten((request as { token: string }).token) ? REFUSED : run(request, ...rest),
  );
}

it('whose visit the game has forgotten gets in by another one, with the same tap', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me);
  // Taken after the login and before the entry, so it is the token the first try would use. Just
  // this one is refused, and a further visit to the hall has to bring another within the same tap.
  const known = accountServerData.getAccountToken();
  forget((token) => token === known);
  await enter(me);
  expect(me.faults()).toEqual([]);
});

it('whose login the game has forgotten, and not the hall, is told so, and gets in by a new login', async () => {
  const me = await openLoggedOut();
  await visit(me);
  await logIn(me);
  const { loginToken } = accountServerData;
  // The tokens of the visits begin with that of their login, so another visit does not help here.
  // The new login below has a token of its own, which this test on the old one lets through.
  forget((token) => token.startsWith(loginToken));
  await me.tap('agreementBtn');
  await me.tap('startGameBtn');
  expect(me.texts('descLabel')).toEqual([expect.stringContaining('请重新登录')]);
  // Confirming the message has to lead back to the login form, for which logIn waits.
  await me.tap('sureBtn');
  await logIn(me);
  await enter(me);
  expect(me.faults()).toEqual([]);
});
