/** Players tap the same spot twice per second until something happens. What comes next there is not what they have chosen. */
import { expect, test } from 'vitest';
import { sendMail } from '../../sandbox/logic/mail/post';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { reconnectForm } from '../../src/dialog/connection';
import { play, tapBlindly } from '../../src/engine/headless';
import type { ApiRoute } from '../../src/protocols';
import { openAs, type Session } from '../play/openAs';
import { GUILD_HELP, openGuildAt } from './guild/fixture';

/**
 * The three mails give the mail form enough for three deletions; the wish form does not need them.
 */
async function openScreen(path: typeof FormPath.WISH_AWARD_FORM | typeof FormPath.MAIL_FORM): Promise<Session> {
  const me = await openAs('demo', (player) => {
    for (const subject of ['早', '午', '晚']) sendMail(player, { subject, text: '吃了吗？' });
  });
  await me.finish(formMgr.openFormPath(path));
  return me;
}

/** How many different calls the player has made. A server may tell late what has changed: then one is repeated, and refused. */
const deedsOf = ({ line }: Session, route: ApiRoute) =>
  new Set(line.calls(route).map((request) => JSON.stringify(request))).size;

test('the ten wishes that cost coins can be seen before a finger that taps on and on reaches them', async () => {
  const route = 'logic/award/RequestGetWishAward';
  const me = await openScreen(FormPath.WISH_AWARD_FORM);
  await me.wait(1);
  // The button lies under the finger all the time, yet this first stretch may draw only once.
  await me.tapOn('wishTenBtn', 2);
  expect(deedsOf(me, route)).toBe(1);
  // The longer stretch has to get through to another draw: the pause holds a hasty finger back but
  // does not lock the button.
  await me.tapOn('wishTenBtn', 8);
  expect({ goesOn: deedsOf(me, route) > 1, faults: me.faults() }).toEqual({ goesOn: true, faults: [] });
});

test.each<{ deed: string; open(): Promise<Session>; button: string; route: ApiRoute }>([
  {
    deed: 'lets one applicant in',
    // A function, so that the session begins when its test runs and not when the table is built.
    open: () => openGuildAt(GUILD_HELP, 1),
    button: 'agreeGuildApplyBtn',
    route: 'logic/guild/DealWithGuildApply',
  },
  {
    deed: 'deletes one mail',
    open: () => openScreen(FormPath.MAIL_FORM),
    button: 'deleteBtn',
    route: 'logic/mail/DeleteMailDataById',
  },
])('who clears a list is quick: each tap $deed', async ({ open, button, route }) => {
  const me = await open();
  me.line.manner = 'usual';
  await me.wait(1);
  await me.tapOn(button, 3);
  // Equal requests count once, so three deeds mean three different applicants or mails, not one
  // that was sent again.
  expect({ deeds: deedsOf(me, route), faults: me.faults() }).toEqual({ deeds: 3, faults: [] });
});

test('for a moment after the notice of the lost line has gone, no tap anywhere counts', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.MAGIC_SHOP_FORM));
  // Found while the shop is still uncovered, and tapped again after the notice has gone.
  const [goods] = me.findAll('购买');
  await me.finish(reconnectForm.openView('网络断开连接,正在重连'));
  reconnectForm.closeView();
  const seen = [];
  // The pauses add up, since the notice is closed only once: the first tap comes 0.3 seconds after
  // it, the second at least 0.2 later.
  for (const pause of [0.3, 0.2]) {
    await play(pause);
    tapBlindly(goods!);
    await me.wait();
    seen.push(me.screens());
  }
  // The first tap opened nothing, while the second raised the question about the purchase.
  expect(seen).toEqual([['MagicShopForm'], ['MagicShopForm', 'BaseTips']]);
});
