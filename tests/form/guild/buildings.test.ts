/*
 * Checks how a guild's building is raised by donations, both on its screen and at the server.
 * `atBuilding` opens the panel of one building, the test donates through the picker or calls the
 * server directly, and the shown texts are compared with the materials held. The numbers hang
 * together: the battlefield lacks 5 pieces for its next level and the player holds 20, so the
 * level sets the limit until his stock runs low. Some tests change the shared config or the
 * server's guild record, and a change to the config has to be undone before the test ends.
 */
import { expect, test } from 'vitest';
import { GUILD_PROPS } from '../../../content/tables/guildWarProps';
import { pushBuilding } from '../../../sandbox/logic/guild/records';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { formMgr } from '../../../src/core/formMgr';
import { DIST_GUILD_BUILDING_TYPE, GAME_CODE, GUILD_BUILDING_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { logicClient } from '../../../src/net/LogicClient';
import { patiently } from '../../../src/net/patiently';
import { openAs, type Session } from '../../play/openAs';

const { TASK, BATTLE } = GUILD_BUILDING_ID;
const DONATE = 'logic/guild/GuildBuildingLevelUp';
const IRON = Number(GUILD_PROPS.iron.propID);
/**
 * The total of materials at which the battlefield has all its levels.
 */
const ALL_LEVELS = 2100;

/** Opens a building. The battlefield has 95 of the 100 props for its second level, and "demo" holds 20 of them. */
async function atBuilding(buildingId = BATTLE): Promise<Session> {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_BUILDING, buildingId));
  await me.wait(0.2);
  return me;
}

async function setMaterials(me: Session, buildingId: number, total: number): Promise<void> {
  const guild = guildOf(me.player)!;
  // Writes the server's record directly. The client learns of it only through the push that
  // follows, without which the screen would keep the old number.
  guild.materials[buildingId] = total;
  pushBuilding(me.player.world, guild, buildingId);
  await me.wait(0.1);
}

const works = (me: Session, button: string) => me.find(button).getComponent(Button)!.interactable;

test('a donation raises the building, the contributions follow, and the new level earns its award once', async () => {
  const me = await atBuilding();
  const total = guildOf(me.player)!.contribution;
  expect({ level: me.texts('levelBar'), canClaim: works(me, 'getAwardBtn') }).toEqual({
    level: ['95/100'],
    canClaim: false,
  });
  await me.tap('levelUpBtn');
  await me.tap('最多');
  expect(me.texts()).toContain('增加个人公会战场2贡献和公会2贡献');
  await me.tap('sureBtn');
  // This second tap must not donate again: 5 pieces fill 95 to 100, so 15 are left and not fewer.
  await me.tapAgain('sureBtn');
  expect({ toasts: me.toasts, iron: me.player.propCount(IRON) }).toEqual({ toasts: ['增加贡献2'], iron: 15 });
  expect(me.texts()).toContain('lv.2公会战场');
  await me.tap('取消');
  expect(me.texts()).toEqual(
    expect.arrayContaining(['lv.2', '0/200', '锅底铁:15', '我的公会贡献:16', `公会总贡献:${total + 2}`]),
  );

  // Read just before the claim, so that the difference is the award alone.
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  await me.tap('领取奖励');
  await me.wait(0.3);
  expect({ coinsEarned: me.player.value(ROLE_BASE_ID.COIN) - coins, canClaim: works(me, 'getAwardBtn') }).toEqual({
    coinsEarned: 2000,
    canClaim: false,
  });
  expect({ nextAward: me.texts('awardDescLabel'), faults: me.faults() }).toEqual({
    nextAward: ['建筑达到3级，我的贡献等级达到2级'],
    faults: [],
  });
});

test('nobody donates again before he has seen what the next level takes', async () => {
  const me = await atBuilding();
  await me.tap('levelUpBtn');
  await me.tap('最多');
  // Only the notice of the new level is held back. Until it arrives the dialog cannot know what
  // the next level takes, so the second tap must send nothing.
  const tell = me.line.delay('logic/notify/NotifyUpdateGuildBuilding');
  for (const _time of [1, 2]) {
    await me.tap('sureBtn');
    await me.wait(1);
  }
  expect({ calls: me.line.calls(DONATE).length, toasts: me.toasts }).toEqual({ calls: 1, toasts: [] });
  tell();
  await me.wait(0.1);
  expect({ toasts: me.toasts, title: me.texts('formTitleLabel') }).toEqual({
    toasts: ['增加贡献2'],
    title: ['lv.2公会战场'],
  });
});

test('the count moves in steps of one point, up to what the level still needs', async () => {
  const me = await atBuilding();
  await me.tap('levelUpBtn');
  const counts = [];
  for (const button of ['nextBtn', 'nextBtn', 'prevBtn', 'startBtn', 'prevBtn', 'endBtn']) {
    await me.tap(button);
    counts.push(Number(me.texts('countLabel')[0]));
  }
  // The picker opens at 2. Two steps forward give 4 and 5, where the level is full although 20
  // pieces are held. Going back gives 3, then 2, below which it does not go, and the last button
  // jumps to 5 again.
  expect(counts).toEqual([4, 5, 3, 2, 2, 5]);
});

test('where a piece brings two points, whole pieces are given', async () => {
  const me = await atBuilding();
  const levels = analysesGuildConfig.arrContributionLevelUpList;
  // Puts a changed copy in place and leaves `levels` untouched, so it can be restored before the
  // final expectation. One piece now brings two points, and the stock falls only from 20 to 19.
  analysesGuildConfig.arrContributionLevelUpList = levels.map((level) => ({ ...level, ratio: 0.5 }));
  await me.tap('levelUpBtn');
  expect(me.texts()).toContain('增加个人公会战场2贡献和公会2贡献');
  await me.tap('sureBtn');
  analysesGuildConfig.arrContributionLevelUpList = levels;
  expect(me.player.propCount(IRON)).toBe(19);
});

test('a push redraws only the building that is shown, and a finished one takes nothing more', async () => {
  const me = await atBuilding();
  await setMaterials(me, TASK, 299);
  // The push was for the other building, so the bar on the screen has to stay.
  expect(me.texts('levelBar')).toEqual(['95/100']);
  await setMaterials(me, BATTLE, ALL_LEVELS - 3);
  // At 2097 of 2100 only 3 of the 10 pieces offered are taken, which leaves 17 of 20.
  await me.finish(logicClient.ApiGuildBuildingLevelUp(guildOf(me.player)!.guildId, BATTLE, 10));
  expect({ level: me.texts('levelBar'), canDonate: works(me, 'levelUpBtn'), iron: me.player.propCount(IRON) }).toEqual({
    level: ['已满级'],
    canDonate: false,
    iron: 17,
  });
});

test("the bar of one's own gifts goes with the level", async () => {
  const me = await atBuilding();
  const shown = [];
  // A full bar does not yet raise the level: 20 is still 20/20, and 21 is the first point of the
  // next 50. At 370, the 20, 50 and 100 of the lower levels are used up and 200 remain.
  for (const total of [20, 21, 370]) {
    await me.finish(me.player.setValues({ [DIST_GUILD_BUILDING_TYPE[BATTLE]!]: total }));
    shown.push({ level: me.texts('contributionLevelLabel')[0]!.at(-1), bar: me.texts('contributionBar') });
  }
  expect(shown).toEqual([
    { level: '1', bar: ['20/20'] },
    { level: '2', bar: ['1/50'] },
    { level: '4', bar: ['200/200'] },
  ]);
});

test('without its material a building cannot be raised', async () => {
  const me = await atBuilding();
  expect(works(me, 'levelUpBtn')).toBe(true);
  me.player.takeProp(IRON, 20);
  await me.wait();
  expect({ material: me.texts('materialLabel'), canDonate: works(me, 'levelUpBtn') }).toEqual({
    material: ['锅底铁:0'],
    canDonate: false,
  });
});

test('a gift is never more than what is left, and with nothing left none can be given', async () => {
  const me = await atBuilding();
  // Leaves 7 pieces. The first gift is limited to 5 by the level, the second to 2 by the stock,
  // and then nothing is left to give.
  me.player.takeProp(IRON, 13);
  await me.tap('levelUpBtn');
  await me.tap('最多');
  const picker = () => ({ count: me.texts('countLabel'), canDonate: works(me, 'sureBtn') });
  expect(picker()).toEqual({ count: ['5'], canDonate: true });
  await me.tap('sureBtn');
  await me.wait(1);
  expect(picker()).toEqual({ count: ['2'], canDonate: true });
  await me.tap('sureBtn');
  await me.wait(1);
  expect(me.screens()).not.toContain('BaseTips');
  expect({ picker: picker(), iron: me.player.propCount(IRON) }).toEqual({
    picker: { count: ['0'], canDonate: false },
    iron: 0,
  });
});

test('a donation whose answer is lost is not sent again', async () => {
  const me = await atBuilding(TASK);
  await me.tap('levelUpBtn');
  // Without the answer the client cannot tell whether the server has taken the pieces, so sending
  // again could take them twice.
  me.line.lose(DONATE);
  await me.tap('sureBtn');
  await me.wait(6);
  await me.tap('sureBtn');
  expect(me.line.calls(DONATE).length).toBe(1);
});

// 21 is one more than the player holds. The other rows are malformed: a negative count, a
// fraction, and a building that does not exist.
test.each([
  [BATTLE, 21, GAME_CODE.PROP_NOT_ENOUGH],
  [BATTLE, -2, GAME_CODE.INVALID_PARAM],
  [BATTLE, 1.5, GAME_CODE.INVALID_PARAM],
  [9, 2, GAME_CODE.INVALID_PARAM],
])('the server refuses building %i a count of %d', async (buildingId, count, code) => {
  const me = await openAs('demo');
  // Calls the server directly, since the picker would not offer such counts. A refusal must leave
  // all 20 pieces in place.
  const donation = logicClient.ApiGuildBuildingLevelUp(guildOf(me.player)!.guildId, buildingId, count);
  const reply = await me.finish(patiently(donation));
  expect({ code: reply.isSucc && reply.res.code, iron: me.player.propCount(IRON) }).toEqual({ code, iron: 20 });
});
