/*
 * Plays the equipment workshop from the opened form down to the player's state in the sandbox.
 * openWorkshop logs in, opens one menu of the form on the costume slot, and returns the session
 * with a count of thimbles, the material that is spent here, so that a test can compare cost,
 * result and messages. Luck is fixed by replacing Math.random once the form is open, and the hook
 * after each test puts the real one back.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { THINGS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { skillsOf } from '../../../sandbox/logic/roleSkill';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { EQUIP_POS_TYPE, ROLE_SKILL_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { openAs } from '../../play/openAs';
import { confirmBox, id, pieceOf } from './fixture';

const [FORGE, REFINE] = [2, 3];

async function openWorkshop(menu: number, prepare?: (player: Player) => void) {
  const me = await openAs('demo', prepare);
  await me.finish(formMgr.openFormPath(FormPath.GODDESS_FORM, menu, EQUIP_POS_TYPE.COSTUME));
  // A function and not a number, so that each call counts what the player has at that moment.
  return { me, thimbles: () => me.player.propCount(id(PROPS.thimble)) };
}

afterEach(() => vi.restoreAllMocks());

// The chance shown is 60%, so rolls of 0.59 and 0.61 lie just on either side of it. Both rows end
// with 10 thimbles, because a failure costs as much as a success.
test.each([
  ['with luck', 0.59, 1, '打造成功'],
  ['without', 0.61, 0, '打造失败，别灰心 '],
])('forging %s costs once for a double tap', async (_name, luck, made, words) => {
  const { me, thimbles } = await openWorkshop(FORGE);
  const before = me.player.equips.size;
  expect(me.texts('probabilityLabel')).toEqual(['60%']);
  vi.spyOn(Math, 'random').mockReturnValue(luck);
  await me.tap('makeEquipBtn');
  await me.tapAgain('makeEquipBtn');
  expect({ made: me.player.equips.size - before, thimbles: thimbles() }).toEqual({ made, thimbles: 10 });
  expect([...me.toasts, ...me.texts()]).toContain(words);
  expect(me.faults()).toEqual([]);
});

test('a learnt skill raises the chance that is shown, and the one that counts', async () => {
  const { me } = await openWorkshop(FORGE, (player) => {
    skillsOf(player).find(({ skillId }) => skillId === ROLE_SKILL_ID.ITEM)!.skillLevel = 2;
  });
  expect(me.texts('probabilityLabel')).toEqual(['60%']);
  await me.tap('主武器', me.find('slideMenuNode'));
  expect(me.texts('probabilityLabel')).toEqual(['64%']);
  // 0.63 lies between the plain 60% and the raised 64%, so this forging succeeds only if the
  // raised chance is the one that counts.
  vi.spyOn(Math, 'random').mockReturnValue(0.63);
  await me.tap('makeEquipBtn');
  expect(me.toasts).toContain('打造成功');
});

test('after a lost reply nothing is forged again by itself or by a further tap', async () => {
  const { me, thimbles } = await openWorkshop(FORGE);
  me.line.lose('logic/equip/MakeEquip');
  await me.tap('makeEquipBtn');
  await me.until(() => me.texts().includes(UNHEARD));
  await me.tap('确定');
  // Counted after the loss, because the server has carried out the forging whose reply was lost.
  // The next tap must spend nothing more.
  const left = thimbles();
  await me.tap('makeEquipBtn');
  expect(thimbles()).toBe(left);
});

test('who has but one piece can go on refining after a lost reply, and has read nothing of a failure', async () => {
  const { me, thimbles } = await openWorkshop(REFINE);
  const before = thimbles();
  me.line.lose('logic/equip/TrainEquipAttr');
  await me.tap('trainEquipAttrBtn');
  await me.until(() => me.texts().includes(UNHEARD));
  await me.tap('确定');
  const price = before - thimbles();
  // The first tap after the loss only brings the reminder, so one price stays spent. The second
  // tap refines in earnest and makes it two.
  for (const left of [price, 2 * price]) {
    await me.tap('trainEquipAttrBtn');
    expect(before - thimbles()).toBe(left);
    await me.wait(1);
  }
  expect(me.toasts).toEqual([expect.stringContaining('上次没有收到回音'), '洗练成功']);
});

test('fixed attributes raise the price, stay on the piece, and stay fixed', async () => {
  const { me, thimbles } = await openWorkshop(REFINE);
  const coat = pieceOf(me.player, THINGS.winterCoat);
  const tapAttr = (name: string) => me.tap(me.find(name, me.find('equipAttrNode')).parent!);
  await tapAttr('灶佑');
  expect(await confirmBox(me)).toContain('未激活属性:灶佑, 不能固定洗练');
  // At most two can be fixed, so the third tap is refused and the first two stay fixed.
  for (const name of ['扎实', '老练', '财气']) await tapAttr(name);
  expect(await confirmBox(me)).toContain('最多只能选择两个属性固定洗练');
  expect(me.texts('costNode')).toEqual(['3000', '15']);

  await me.tap('trainEquipAttrBtn');
  expect(me.toasts).toContain('洗练成功');
  expect(coat).toMatchObject({ attrId1: 201, attrValue1: 1, attrId2: 204, attrValue2: 3 });
  expect(thimbles()).toBe(14);
  expect(me.texts('makeEquipDescLabel')).toEqual(['已固定2条属性,随机另外1条属性']);

  // Another slot holds another piece, and the fixing must not be carried over to it.
  await me.tap('主武器', me.find('slideMenuNode'));
  expect(me.texts('makeEquipDescLabel')).toEqual(['已固定0条属性,随机另外3条属性']);
  expect(me.faults()).toEqual([]);
});

test('short materials rest the button', async () => {
  const { me, thimbles } = await openWorkshop(REFINE, (player) => player.props.set(id(PROPS.thimble), 3));
  await me.tap(me.find('扎实', me.find('equipAttrNode')).parent!);
  await me.tap('trainEquipAttrBtn');
  expect(me.screens()).not.toContain('BaseTips');
  expect({ thimbles: thimbles(), toasts: me.toasts }).toEqual({ thimbles: 3, toasts: [] });
});
