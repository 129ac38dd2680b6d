/*
 * Drives the rename pop-up through a played session: a test opens it, types into its box, taps the
 * button and compares toasts, calls sent and cards held. Some tests open the form directly through
 * show, while those that start in the town with a nameless role wait for it to come up by itself.
 * Replies are lost or held back through me.line, which has to be arranged before the step whose
 * reply it concerns.
 */
import { expect, it } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { refusalText } from '../../../src/dialog/request';
import { device } from '../../../src/engine/headless';
import type { Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { cellWith } from '../base/fixture';
import { held, owning } from './dialogs';

const RENAME = 'logic/role/ChangeRoleName';
const show = (me: Session) => me.finish(formMgr.openFormPath(FormPath.CHANGE_NAME_FORM));
const typed = (me: Session) => me.typed('roleNameEditBox');

// The name is judged without its outer spaces: ' 灶 ' comes down to one character and is too short,
// and '小灶王 ' equals the present name. With 0 cards even a good name is refused. A null objection
// means that the client lets the name through and the server turns it down.
it.each([
  [0, '新名字', '需要购买改名卡'],
  [1, '   ', '角色名不能为空或不能小于两个字'],
  [1, ' 灶 ', '角色名不能为空或不能小于两个字'],
  [1, '小灶王 ', '角色名不能和原来一样'],
  [1, '锅铲侠', null],
])('with %i cards does not take "%s"', async (rename, name, objection) => {
  const me = await owning({ rename });
  await show(me);
  await me.type('roleNameEditBox', name);
  await me.tap('sureBtn');
  expect(me.toasts).toEqual([objection ?? refusalText(GAME_CODE.ROLE_NAME_IS_EXIST)]);
  // Whoever refuses, the box keeps the text with its spaces and no card is spent. Only the last
  // row gets as far as one call.
  expect({ typed: typed(me), cards: held('rename'), calls: me.line.calls(RENAME).length }).toEqual({
    typed: name,
    cards: rename,
    calls: objection ? 0 : 1,
  });
});

it('opens without a random name when none comes, and gets one at a tap', async () => {
  const me = await owning({});
  // Arranged before the form opens, because it is the name fetched at the opening that must get
  // lost. The later tap on randomBtn gets its answer.
  me.line.lose('logic/role/RandomRoleName');
  await show(me);
  expect(typed(me)).toBe('');
  await me.tap('randomBtn');
  expect(typed(me).length).toBeGreaterThan(1);
  // The plate under a figure cuts off what is longer.
  expect(MathUtil.substring(typed(me), 10)).toBe(typed(me));
});

it('does not put a late random name in the way of a word that is being composed', async () => {
  const me = await owning({});
  const release = me.line.delay('logic/role/RandomRoleName');
  // Not awaited, as the random name is still held back; the test polls for the screen instead.
  void formMgr.openFormPath(FormPath.CHANGE_NAME_FORM);
  await me.until(() => me.screens().includes('ChangeNameForm'));
  await me.typeInto('roleNameEditBox', '');
  // Puts the word straight into the open text entry, and only then is the random name released.
  // The tap on sureBtn must send this word, not the late name.
  device().textEntry!.text = '饭团';
  release();
  await me.wait();
  await me.tap('sureBtn');
  expect(me.line.calls(RENAME)).toMatchObject([{ roleName: '饭团' }]);
});

/**
 * A role whose name is just its uin counts as nameless, which is what makes the town open the
 * form.
 */
const nameless = ({ role, uin }: Player) => void Object.assign(role, { roleName: String(uin) });

it.each([false, true])('asks a grown role without a name, and tells the town; closed early: %s', async (leaves) => {
  const { me } = await inTown('demo', nameless);
  await me.until(() => me.screens().includes('ChangeNameForm'));
  // Taps wait for late replies: he would find nothing left to close.
  if (leaves) me.line.manner = 'usual';
  // The stock is whatever "demo" starts with, so it is read before the rename and the result is
  // given as one less.
  const cards = held('rename');
  await me.type('roleNameEditBox', ' 饭团 ');
  const release = me.line.delay(RENAME);
  // The town looks for a missing name each second.
  me.line.delay('logic/notify/NotifyRoleData');
  // Both taps fall before the held reply, and together they may cost only one card.
  await Promise.all([me.tap('sureBtn'), me.tap('sureBtn')]);
  if (leaves) await me.tap('取消');
  release();
  // Longer than the second between two looks of the town, so a form that wrongly came back would
  // be seen below.
  await me.wait(1.2);
  expect({ name: roleServerData.getRoleData()!.roleName, cards: held('rename'), toasts: me.toasts }).toEqual({
    name: '饭团',
    cards: cards - 1,
    toasts: [],
  });
  expect(me.line.calls('room/UpdateRoomRoleData').at(-1)).toMatchObject({ name: '饭团' });
  expect(me.texts()).toEqual(expect.arrayContaining(['饭团和我一起抵御老鼠大军的进攻吧.', '饭团']));
  expect(me.screens()).not.toContain('ChangeNameForm');
});

it('stays behind the tip about its card, though the town still misses the name', async () => {
  const { me } = await inTown('demo', nameless);
  await me.until(() => me.screens().includes('ChangeNameForm'));
  await me.tap(cellWith(PROPS.rename));
  await me.wait(1.2);
  await me.tap('点击空白区域关闭');
  // The exact list shows both that the tip is gone and that the town has not opened a second form
  // during the wait.
  expect(me.screens()).toEqual(['TownForm', 'ChangeNameForm']);
});

it('costs one card and shows the new name, though the reply was lost', async () => {
  const me = await owning({ rename: 2 });
  await show(me);
  await me.type('roleNameEditBox', '饭团');
  // Without the reply, the client has to learn of its new name and of the spent card in another
  // way, so the test waits for the text with the new name before it compares.
  me.line.lose(RENAME);
  await me.tap('sureBtn');
  await me.until(() => me.texts().includes('饭团和我一起抵御老鼠大军的进攻吧.'));
  expect({ cards: held('rename'), name: roleServerData.getRoleData()!.roleName, screens: me.screens() }).toEqual({
    cards: 1,
    name: '饭团',
    screens: ['BaseTips'],
  });
});
