/*
 * Checks what the player wears and how it shows on the role screen, in the town and in a battle,
 * followed by the experience bar, the attribute sheet and the profile of another player. A piece
 * tapped in the list is put on, and one tapped in the frames is taken off. Tests that need the
 * town start from inTown, the others from openAs. Several of them make the server lose or refuse a
 * request, to see that the screen keeps showing what is true.
 */
import { expect, test } from 'vitest';
import { BADGES, FOOD_IDS, THINGS, TRINKETS } from '../../../content/cast';
import { formMgr } from '../../../src/core/formMgr';
import { guideData, MISS_HELP_DATA } from '../../../src/data/guide';
import { LOCKED_ID } from '../../../src/data/items';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, ROLE_TAB } from '../../../src/define/client';
import { RoleView } from '../../../src/form/base/RoleView';
import { roomClient } from '../../../src/net/RoomClient';
import { enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';
import { addVisitor, inTown } from '../../town/fixture';
import { cellsIn, confirmBox, id, openRole, pieceOf, tapItem } from './fixture';

const { iceBlowpipe, winterCoat, potLid, kettle } = THINGS;
const { wings, necklace, ring, title } = TRINKETS;
/**
 * The order counts: it is that of the frames on the screen, and the cells found there are compared
 * with IDS one by one.
 */
const OUTFIT = [iceBlowpipe, winterCoat, potLid, wings, kettle, necklace, BADGES[0]!, ring, title];
const IDS = OUTFIT.map(({ modelID }) => id(modelID));

test('a piece at each position is worn and taken off, here and for the town', async () => {
  const { me } = await inTown();
  await openRole(me, ROLE_TAB.WEAR);
  // What the drawn figure has on, as opposed to what the frames list.
  const figure = () => me.find('figureNode').findComponent(RoleView)!.arrRoleWearEquipIdList;
  // Asks the room server, so it tells what others in the town get to see. A failed request gives
  // null, which can't be mistaken for the empty list of someone who wears nothing.
  async function inRoom() {
    const reply = await me.finish(roomClient.ApiGetRoomRoleDataByUin(me.player.uin));
    return reply.isSucc ? reply.res.roomRoleData!.equipIds : null;
  }

  for (const { modelID } of OUTFIT) await tapItem(me, modelID);
  expect(cellsIn(me, 'framesNode').map(({ itemData }) => itemData!.itemId)).toEqual(IDS);
  // The figure and the room may hold the ids in another order than the frames, so these two are
  // compared as sets.
  expect(new Set(figure())).toEqual(new Set(IDS));
  expect(new Set(await inRoom())).toEqual(new Set(IDS));

  for (const { modelID } of OUTFIT) await tapItem(me, modelID, 'framesNode');
  expect(cellsIn(me, 'framesNode')).toEqual([]);
  // The undressed figure still has one id of its own to draw, while the room is told of no
  // equipment whatever.
  expect(figure()).toHaveLength(1);
  expect(await inRoom()).toEqual([]);
  expect(me.screens()).not.toContain('BaseTips');
  expect(me.faults()).toEqual([]);
});

test('a lost reply neither holds up the next piece nor keeps the look from the town', async () => {
  const { me } = await inTown();
  await openRole(me, ROLE_TAB.WEAR);
  for (const { modelID } of [winterCoat, wings]) {
    // The reply is lost anew for each of the two pieces, so the second is put on while the first
    // is still without an answer.
    me.line.lose('logic/equip/WearEquip');
    await tapItem(me, modelID);
  }
  // Leaves the unanswered requests time to come to an end. Only the last update sent to the room
  // is then looked at, and it must carry both pieces.
  await me.wait(21);
  expect(me.line.calls('room/UpdateRoomRoleData').at(-1)?.equipIds).toEqual(
    expect.arrayContaining([id(winterCoat.modelID), id(wings.modelID)]),
  );
});

test('the next battle is fought in what was put on', async () => {
  const me = await openAs('demo');
  await openRole(me, ROLE_TAB.WEAR);
  for (const { modelID } of OUTFIT) await tapItem(me, modelID);
  await me.tap('closeBtn');
  const scene = await enterBattle(me);
  await me.tap('startBattleBtn');
  // The battle's models come in after the start button, so the test polls for them before looking
  // up the player's by his uin.
  await me.until(() => scene.battle.distBattlePlayerModels.size);
  await me.wait(3);
  const avatar = scene.battle.distBattlePlayerModels.get(me.player.uin)!;
  // The coat decides the model of the body, and the kettle becomes the separate super weapon.
  expect(avatar.modelData.modelID).toBe(winterCoat.modelID);
  expect(avatar.supperWeaponEntityModel?.modelData.modelID).toBe(kettle.modelID);
  expect(me.faults()).toEqual([]);
});

test('the list shows its empty cells, and those that the bag can still open', async () => {
  const me = await openAs('demo', ({ slots }) => Object.assign(slots, { equipmentGridCount: 2 }));
  const { shelf } = await openRole(me, ROLE_TAB.WEAR);
  shelf.list.updateListData(shelf.entries, -1);
  await me.wait(1);
  const ids = cellsIn(me, 'propsScrollViewNode').map(({ itemData }) => itemData!.id);
  // The last twelve cells are four empty ones with the id 0, followed by eight that can still be
  // opened. The order matters, as locked cells belong at the very end.
  expect(ids.slice(-12)).toEqual([...Array(4).fill(0), ...Array(8).fill(LOCKED_ID)]);
});

test('a title stays in its frame when taking it off is refused, and a worn piece in the list only tells', async () => {
  const me = await openAs('demo', (player) => Object.assign(pieceOf(player, title), { status: 1 }));
  await openRole(me, ROLE_TAB.WEAR);
  me.line.refuse('logic/equip/WearEquip', GAME_CODE.EQUIP_NOT_EXIST);
  // A tap in the frames asks the server to take the title off. As that is refused, the title must
  // still be in its frame once the message is confirmed.
  await tapItem(me, title.modelID, 'framesNode');
  expect(await confirmBox(me)).toContain('找不到这件装备');
  expect(cellsIn(me, 'framesNode').map(({ itemData }) => itemData!.itemId)).toContain(id(title.modelID));
  // The same title tapped in the list opens its tip, for it is already worn.
  await tapItem(me, title.modelID);
  expect(me.screens()).toContain('GridTipsForm');
});

test('the bars of the town and of the role screen aim at the experience that wins the next level', async () => {
  const { me } = await inTown();
  await openRole(me, ROLE_TAB.WEAR);
  const shown = me.texts('levelLabel')[0]!;
  for (const form of ['TownForm', 'RoleForm']) expect(me.texts(me.find('levelLabel', me.find(form)))).toEqual([shown]);
  const [exp, goal] = shown.split('/').map(Number) as [number, number];
  const { level } = me.player;
  // Stops one point short of the goal. With 30/100 shown, 69 points lead to 99/100 on the same
  // level, and the single point given next wins the level.
  await me.finish(me.player.changeValues({ [ROLE_BASE_ID.EXP]: goal - exp - 1 }));
  expect({ level: me.player.level, shown: me.texts('levelLabel') }).toEqual({ level, shown: [`${goal - 1}/${goal}`] });
  await me.finish(me.player.changeValues({ [ROLE_BASE_ID.EXP]: 1 }));
  expect(me.player.level).toBe(level + 1);
});

test('the sheet adds up an attribute over what is worn, and the last level has no next one', async () => {
  const me = await openAs('demo', (player) => {
    // Far beyond the last level, so the label is the bare number, without a slash and a goal.
    player.values[ROLE_BASE_ID.EXP] = 2_000_000_000;
    // The attributes are set by hand, with the second one empty, so that the sums on the sheet
    // don't depend on the piece's own values.
    Object.assign(pieceOf(player, necklace), { status: 1, attrId1: 201, attrValue1: 3, attrId2: 0 });
  });
  await openRole(me, ROLE_TAB.ATTRS);
  expect(me.texts('levelLabel')).toEqual(['2000000000']);
  await me.tap('lv.4', me.find('roleEquipAttrNode'));
  expect(await confirmBox(me)).toContain('扎实:人物生命增加250,相同属性累加数值');
  await me.tap('更多详情');
  expect(me.texts('attrScrollViewNode')).toEqual(expect.arrayContaining(['人物生命增加', '250', '未有装备解锁属性']));
  expect(me.faults()).toEqual([]);
});

test('another player shows his best cards first and can be made a friend', async () => {
  const { me } = await inTown();
  const { player, uin } = addVisitor(me.player, 300);
  player.updateCards([5, 9, 3].map((stars) => player.newCard(Number(FOOD_IDS.xiaolong), stars)));
  const form = await me.finish(formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
  expect(me.texts(form!.node)).toEqual(expect.arrayContaining(['路人', '暂无公会']));
  // The cards were given as 5, 9 and 3 stars. The one with 3 is left out and the rest are sorted
  // from the best down.
  expect(form!.cardList.arrItemGridDatas.map((card) => card!.level)).toEqual([9, 5]);
  // The refusal holds for one request. The first tap ends in a toast, and the button must still
  // work for the second.
  me.line.refuse('logic/friend/AddFriendData', GAME_CODE.FRIEND_LIST_FULL);
  await me.tap('加为好友');
  expect(me.toasts).toEqual(['出了点岔子，稍后再试']);
  await me.tap('加为好友');
  expect(await confirmBox(me)).toContain('添加成功');
  expect(roleServerData.getFriendDataByUin(uin)).toBeDefined();
});

test('of a player without strong cards the list says so', async () => {
  const { me } = await inTown();
  // This visitor is given no cards, so the list has nothing to show but its notice.
  const { uin } = addVisitor(me.player, 300);
  const form = await me.finish(formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
  expect(me.texts(form!.node)).toContain('还没有五星以上的卡牌');
});

test("the guide's page about the role leads there, and gets out of the way", async () => {
  const me = await openAs('demo');
  // The page is picked by a phrase in its talk, so it is found wherever it stands in the list.
  await me.finish(guideData.show(MISS_HELP_DATA.find(({ talk }) => talk?.includes('角色界面'))));
  await me.wait(1);
  await me.tap('立即前往');
  await me.wait(1);
  // The guide has to be closed by now, or it would lie over the button that is tapped next.
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  await me.tap('更多详情');
  expect(me.screens()).toContain('EquipAttrForm');
});
