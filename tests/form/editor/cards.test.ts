/*
 * Edits a card, its stars and its skill in the editor's windows, and checks what becomes of each
 * change. Typing alters only the window; a save sends it to the hall, whose tables are read
 * through `world.content`, and then to the client's cache in `analysesCardConfig`. Tests compare
 * these places separately, since a refused or partial save must not leave them at odds. `editCard`
 * opens the card window, from which the star and skill windows are reached by button.
 */
import { expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../../content/cast';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import type { CardInfo, CardSkillAttr, CardStar } from '../../../src/config/records/card';
import { formMgr } from '../../../src/core/formMgr';
import { CARD_MAX_STAR, CARD_SKILL_TYPE, GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { readNumber } from '../../../src/form/editor/kit';
import { openAs, type Session } from '../../play/openAs';

const CARD = FOOD_IDS.xiaolong;
const MOUSE = MOUSE_IDS.scout;
const SAVE_CARD = 'hall/admin/info/model/SaveCardInfo';
const SAVE_FILE = 'hall/config/SaveGameConfigByJsonFile';
const LOAD_FILE = 'hall/config/LoadGameConfigByJsonFile';

async function editCard(account = 'editor', modelID: string = CARD) {
  const me = await openAs(account);
  await me.finish(formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, analysesCardConfig.getModelInfoByID(modelID)!));
  return me;
}

/**
 * Reads the hall's table, not the client's cache, and only the row of `CARD`. `Row` is the
 * caller's word for the type and is not checked.
 */
const stored = <Row>(me: Session, table: 'cardInfos' | 'cardStars' | 'cardSkillAttrs') =>
  me.player.world.content.table<Row>(table)[CARD]!;
/**
 * The rows share the name `valueEditBox`, so the box is looked for beneath the parent of the
 * caption that belongs to it.
 */
const typeValue = (me: Session, caption: string, text: string) =>
  me.type(me.find('valueEditBox', me.find(caption).parent!), text);

// Blanks around a number are ignored and an empty box counts as 0. Hexadecimal is read, 0x1F being
// 16 + 15 = 31, but binary is not. 1e999 is too large for a number and becomes infinite, so it is
// turned down like the word itself.
it.each([
  [' 12 ', 12],
  ['', 0],
  ['-1.5e2', -150],
  ['.5', 0.5],
  ['0x1F', 31],
  ['12a', null],
  ['1e999', null],
  ['Infinity', null],
  ['0b11', null],
  ['1 2', null],
  ['-', null],
])('reads "%s" as %s', (text, number) => expect(readNumber(text)).toBe(number));

it('saves what was typed and picked, and puts the old value back for a text that is no number', async () => {
  const me = await editCard();
  const before = stored<CardInfo>(me, 'cardInfos');
  await me.type('fireCost', '75');
  await me.type('defaultHp1', 'many');
  expect(me.typed('defaultHp1')).toBe(String(before.defaultHp1));
  await me.tap('battleCardTypeRow');
  await me.tap('【生产型】产生火苗');
  await me.type('pvpLevel', '2');
  // `trade` is 0 or 1 here, and subtracting it from 1 gives the other value whatever the card had
  // before.
  await me.type('trade', String(1 - before.trade));
  await me.tap('conditionType');
  await me.tap('水上');
  await me.tap('closeBtn');
  // Nothing may reach the cache before the save, or other screens would use values that the hall
  // does not have.
  expect(analysesCardConfig.getCardInfoByID(CARD)).toEqual(before);
  await me.tap('saveBtn');
  expect(me.texts()).toContain('保存成功');
  const battleCardType = Number(me.typed('battleCardType'));
  expect(battleCardType).not.toBe(before.battleCardType);
  const typed = { fireCost: 75, pvpLevel: 2, trade: 1 - before.trade };
  // Conditions are bits of one number. The pick adds the bit of value 4 and leaves the others as
  // they were.
  const picked = { battleCardType, conditionType: before.conditionType | 4 };
  expect(stored(me, 'cardInfos')).toEqual({ ...before, ...typed, ...picked });
  expect(analysesCardConfig.getBattleCardData(CARD, 0)!.fireCost).toBe(75);
  expect(me.faults()).toEqual([]);
});

it.each([
  ['by a failed call', 'demo', '没有编辑权限'],
  ['by its code', 'editor', '没有成功，请再试一次 '],
])('tells a save that is refused %s, and keeps the edit out of the cache', async (_, account, words) => {
  const me = await editCard(account);
  await me.type('fireCost', '1');
  // The account without the right to edit fails by itself; for the editor the hall has to be made
  // to answer with a failure code.
  if (account === 'editor') me.line.refuse(SAVE_CARD, GAME_CODE.FAILED);
  await me.tap('saveBtn');
  // The entry of the list must match in full, which includes the blank at the end of one of the
  // two messages.
  expect(me.texts()).toContain(`保存失败,error=${words}`);
  expect(analysesCardConfig.getCardInfoByID(CARD)!.fireCost).not.toBe(1);
});

it('fills the stars with a series, which the next battle goes by', async () => {
  const me = await editCard();
  await me.tap('starBtn');
  await typeValue(me, 'star-0', '0.1');
  await me.type('stepEditBox', '0.1');
  // The series runs from star 0 in steps of 0.1 and fills all later stars. Star 3 is then
  // overwritten by hand, and star 4 returns to its 0.5 after the unreadable text.
  await me.tap('stepBtn');
  await typeValue(me, '星级-3', '9000');
  await typeValue(me, '星级-4', 'x');
  await me.tap('saveBtn');
  // Plain addition of 0.1 and 0.2 gives 0.30000000000000004, so an exact 0.3 also shows that the
  // series is rounded.
  expect(stored<CardStar>(me, 'cardStars').arrStarValues.slice(0, 5)).toEqual([0.1, 0.2, 0.3, 9000, 0.5]);
  expect(Object.values(analysesCardConfig.getBattleCardData(CARD, 3)!)).toContain(9000);
});

// 2100 is 21 steps of 100 from zero. In the other row the last step of 200 is carried on: 500 + 21
// × 200 = 4700.
it.each([
  ['a new mouse', undefined, 100, 2100],
  ['one whose stars end too early', [500, 700, 900], null, 4700],
])('gives %s as much life at the highest star as its series says', async (_, arrStarValues, step, life) => {
  const me = await editCard('editor', MOUSE);
  const stars = analysesCardConfig.distCardStars;
  if (arrStarValues) stars[MOUSE] = { ...stars[MOUSE]!, arrStarValues };
  else delete stars[MOUSE];
  // The hall knows no other stars either.
  const hallFile = { jsonFile: 'cardStars.json', jsonData: JSON.stringify(stars) };
  me.line.reply('hall/config/LoadGameConfigByJsonFile', { code: GAME_CODE.SUCCESS, ...hallFile });
  await me.tap('starBtn');
  if (step) await me.type('stepEditBox', String(step));
  if (step) await me.tap('stepBtn');
  await me.tap('saveBtn');
  expect(me.player.world.content.table<CardStar>('cardStars')[MOUSE]!.arrStarValues[CARD_MAX_STAR]).toBe(life);
});

it('lets skills be edited at a hall that keeps no table of them yet: all others go there with the first', async () => {
  const me = await editCard();
  const all = Object.keys(analysesCardConfig.distCardSkillAttrs);
  for (const button of ['skillBtn', 'saveBtn']) {
    // Success without any data stands for a hall that has no such table. It is planted before each
    // of the two taps, as the table is loaded both on opening and on saving.
    me.line.reply(LOAD_FILE, { code: GAME_CODE.SUCCESS });
    await me.tap(button);
    await me.wait(0.2);
    if (button === 'skillBtn') await typeValue(me, 'skill-2', '45');
  }
  expect(me.texts()).toContain('保存成功');
  const table = JSON.parse(me.line.calls(SAVE_FILE)[0]!.jsonData);
  // The whole table has to go along with the first edit. Sending only this card would leave the
  // hall with a table that lacks all others.
  expect(Object.keys(table)).toEqual(all);
  expect(table[CARD].arrSkillAttrValues[2]).toBe(45);
});

it('saves a skill of another type into both tables, and nothing else of this or any other card', async () => {
  const me = await editCard();
  const { content } = me.player.world;
  const before = stored<CardInfo>(me, 'cardInfos');
  await me.type('fireCost', '1');
  await me.tap('skillBtn');
  // A colleague saves meanwhile.
  const [otherID, other] = Object.entries(content.table<CardSkillAttr>('cardSkillAttrs')).find(([id]) => id !== CARD)!;
  // Put into the hall after the window has loaded its copy. A save that wrote this copy back would
  // wipe out the colleague's text.
  content.edits.set('cardSkillAttrs', { [otherID]: { ...other, skillDesc: '同事改的' } });
  await me.tap('skillType');
  await me.tap('[火苗产量]增加');
  await typeValue(me, 'skill-2', '44');
  await me.tap('saveBtn');
  const skillType = CARD_SKILL_TYPE.HIGH_PRODUCTION;
  expect(me.line.calls(SAVE_FILE).map(({ jsonFile }) => jsonFile)).toEqual(['cardSkillAttrs.json', 'cardInfos.json']);
  // The new type is there, but not the cost of 1 that is still unsaved in the card window.
  expect(stored(me, 'cardInfos')).toEqual({ ...before, skillType });
  expect(stored<CardSkillAttr>(me, 'cardSkillAttrs').arrSkillAttrValues[2]).toBe(44);
  expect(content.table<CardSkillAttr>('cardSkillAttrs')[otherID]!.skillDesc).toBe('同事改的');

  await me.tap('确定');
  await me.tap('closeBtn');
  await me.tap('saveBtn');
  // The card window must have taken over the new type. Otherwise its own save would put the old
  // one back.
  expect(stored(me, 'cardInfos')).toEqual({ ...before, skillType, fireCost: 1 });
});

it('neither edits nor saves skills without their table', async () => {
  const me = await editCard();
  me.line.refuse(LOAD_FILE);
  await me.tap('skillBtn');
  expect(me.screens()).not.toContain('EditorCardSkillForm');
  await me.tap('确定');
  await me.tap('skillBtn');
  // The window did open this time, so only the load that precedes the save is refused. Without it
  // the table cannot be completed, and nothing may be written.
  me.line.refuse(LOAD_FILE);
  await me.tap('saveBtn');
  expect(me.texts()).toContain('保存失败');
  expect(me.line.calls(SAVE_FILE)).toEqual([]);
});

it("edits a card's own stars, not those of the base card that it is about to leave", async () => {
  const me = await openAs('editor');
  const { content } = me.player.world;
  const card = analysesCardConfig.getCardInfoByID(FOOD_IDS.stove)!;
  const before = stored<CardStar>(me, 'cardStars');
  content.saveRecords('cardInfos', { [card.modelID]: { ...card, baseCardId: Number(CARD) } });
  await me.finish(
    formMgr.openFormPath(FormPath.EDITOR_CARD_INFO_FORM, analysesCardConfig.getModelInfoByID(card.modelID)!),
  );
  // The hall still has `CARD` as the base of this card, and the change back to the card itself is
  // only typed. The stars must already go by what is typed.
  await me.type('baseCardId', card.modelID);
  await me.tap('starBtn');
  await typeValue(me, 'star-0', '77');
  await me.tap('saveBtn');
  expect(stored(me, 'cardStars')).toEqual(before);
  expect(content.table<CardStar>('cardStars')[card.modelID]!.arrStarValues[0]).toBe(77);
});

it('ends a slow save of a skill after both screens were closed', async () => {
  const me = await editCard();
  await me.tap('skillBtn');
  await me.tap('skillType');
  await me.tap('[火苗产量]增加');
  await typeValue(me, 'skill-2', '44');
  const arrive = me.line.delay(SAVE_FILE);
  await me.tap('saveBtn');
  // Closed through the form manager while the save is pending, so its end finds neither window and
  // must still complete without a fault.
  for (const path of [FormPath.EDITOR_CARD_SKILL_FORM, FormPath.EDITOR_CARD_INFO_FORM]) formMgr.closeFormPath(path);
  arrive();
  await me.wait(1);
  expect(stored<CardSkillAttr>(me, 'cardSkillAttrs').arrSkillAttrValues[2]).toBe(44);
  expect(me.faults()).toEqual([]);
});
