/** What the player has chosen on a bad line reaches the server once, as it is by then. */
import { expect, test } from 'vitest';
import { logIn } from '../../src/gallery/logIn';
import { logicClient } from '../../src/net/LogicClient';
import { CALM_AFTER } from '../play/faults';
import { openAs, type Session } from '../play/openAs';

const SAVE = 'logic/game/UpdateRoleTempDataById';
const CHAPTER = 1;
const choose = (value: number, id = CHAPTER) => logicClient.ApiUpdateRoleTempDataById(id, String(value));
/**
 * Lists the saves that the line has recorded as "id: value", which shows both their number and
 * their content.
 */
const sent = (me: Session) => me.line.calls(SAVE).map(({ id, value }) => `${id}: ${value}`);

async function stored() {
  const reply = await logicClient.call('logic/game/GetRoleTempDataList', {});
  return reply.isSucc && reply.res.distRoleTempDataList;
}

test('twelve choices on a dead line are sent as one for each subject', async () => {
  const me = await openAs('demo');
  me.line.cut(9);
  await me.wait();
  // Even values go to id 1 and odd ones to id 2, so the last choices are 12 and 11, and the ten
  // before them must not be sent.
  for (let value = 1; value <= 12; value++) void choose(value, CHAPTER + (value % 2));
  await me.wait(CALM_AFTER);
  expect(sent(me).sort()).toEqual(['1: 12', '2: 11']);
});

test('a choice is not lost that is made while the one before is under way', async () => {
  const me = await openAs('demo');
  // Holds the first save back until `arrive` is called. The second is refused meanwhile, so '2'
  // can be stored only if it is sent again after the first.
  const arrive = me.line.delay(SAVE);
  void choose(1);
  await me.wait();
  me.line.refuse(SAVE);
  void choose(2);
  await me.wait(1);
  arrive();
  await me.wait(10);
  expect(await stored()).toMatchObject({ [CHAPTER]: '2' });
});

test('nobody who logs in later gets what a player has chosen', async () => {
  const me = await openAs('demo');
  // The refusal leaves the choice waiting to be sent when the account changes; `stored` then asks
  // as 'demo2'.
  me.line.refuse(SAVE);
  void choose(3);
  await me.wait();
  me.line.cut();
  await me.finish(logIn('demo2'));
  await me.wait(CALM_AFTER);
  expect(await stored()).not.toHaveProperty(String(CHAPTER));
});
