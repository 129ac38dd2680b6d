/*
 * Changes volumes and switches in the setup form, closes it, and compares what the server then
 * holds for the account. logInWith has to come first: it puts a record on the server, resets the
 * client's copy, and leaves the session in the shared variable that open and stored use. Closing
 * the form is what sets off the save. The later tests lose, refuse or hold up the calls, to see
 * that a change still arrives and that an unloaded record is not overwritten.
 */
import { expect, it } from 'vitest';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { GAME_CODE } from '../../../src/define';
import { press, tap } from '../../../src/engine/headless';
import { LimitGrid } from '../../../src/form/setup/LimitGrid';
import { SetupForm } from '../../../src/form/setup/SetupForm';
import { VolumeItem } from '../../../src/form/setup/VolumeItem';
import { logicClient } from '../../../src/net/LogicClient';
import { CALM_AFTER } from '../../play/faults';
import { openAs, type Session } from '../../play/openAs';

const LOAD = 'logic/game/GetSetupData';
const SAVE = 'logic/game/SaveSetupData';
let me: Session;

/** The account has this record, but the client has not got it yet. */
async function logInWith(record: object) {
  me = await openAs('demo');
  await logicClient.call(SAVE, {
    accountId: me.player.account.accountId,
    setupData: JSON.stringify(record),
  });
  // With the flag and both volumes reset, the values that the form shows have to come from the
  // server's record.
  Object.assign(accountServerData, { hasSetupData: false, setupData: { music: 0, sound: 0 } });
}

async function stored() {
  const reply = await logicClient.call(LOAD, { accountId: me.player.account.accountId });
  return reply.isSucc && JSON.parse(reply.res.setupData!);
}

async function open() {
  const form = (await me.finish(formMgr.openForm(SetupForm)))!;
  // The switches appear when the account's record has arrived.
  await me.until(() => form.node.findComponents(LimitGrid).length);
  const [music, sound] = form.node.findComponents(VolumeItem);
  const switches = form.node.findComponents(LimitGrid);
  const flip = (id: string) => tap(switches.find(({ itemData }) => itemData!.id === id)!.node);
  return { music: music!, sound: sound!, switches, flip };
}

// 29, 57 and 58 are awkward in floating point: 0.29 * 100 gives 28.999999999999996, so cutting off
// instead of rounding would show 28. 200 and -30 leave the track and must stop at 1 and 0.
it.each([
  [0, 0],
  [29, 0.29],
  [57, 0.57],
  [58, 0.58],
  [200, 1],
  [-30, 0],
])('drags the volume to %i %%', async (percent, volume) => {
  await logInWith({ music: 0.5, sound: 0.5 });
  const { music } = await open();
  const travel = music.trackNode.width - 20;
  // The handle starts at 0.5, so the move is relative: 29% means -0.21 of the travel. The 30 goes
  // across the track and must not count.
  press(music.handleNode).moveBy((percent / 100 - 0.5) * travel, 30);
  expect(music.valueLabel.text).toBe(String(Math.round(100 * volume)));
  expect(music.tickNode.active).toBe(volume > 0);
  await me.tap('closeBtn');
  expect(await stored()).toMatchObject({ music: volume, sound: 0.5 });
});

it('mutes with the tick, and comes back with half the volume', async () => {
  await logInWith({ music: 0.5, sound: 0.8 });
  const { sound } = await open();
  tap(sound.tickBoxNode);
  expect(AudioMgr.instance().soundVolume).toBe(0);
  // The earlier 0.8 does not return; unmuting sets 0.5.
  tap(sound.tickBoxNode);
  expect({ volume: AudioMgr.instance().soundVolume, label: sound.valueLabel.text }).toEqual({
    volume: 0.5,
    label: '50',
  });
});

it('saves what was switched, beside what other screens have stored', async () => {
  await logInWith({ music: 0.5, sound: 0.5, 1: 1, cardUpgrade: 3 });
  const { switches, flip } = await open();
  expect(switches.map((cell) => cell.selectNode.active)).toEqual([true, ...Array(6).fill(false)]);
  flip('1');
  flip('6');
  await me.tap('closeBtn');
  expect(await stored()).toEqual({ music: 0.5, sound: 0.5, 1: 0, 6: 1, cardUpgrade: 3 });
});

it('never saves over a record that it could not load', async () => {
  const record = { music: 0.5, sound: 0.5, cardUpgrade: 3 };
  await logInWith(record);
  me.line.lose(LOAD);
  const first = await open();
  first.flip('2');
  // Closing tries to load once more. With that reply lost too, there is no record to merge the
  // flip into, so the change is dropped.
  me.line.lose(LOAD);
  await me.tap('closeBtn');
  await me.wait(9);
  expect(await stored()).toEqual(record);

  me.line.lose(LOAD);
  const second = await open();
  second.flip('3');
  await me.tap('closeBtn');
  // Here the load at closing succeeds, so switch 3 joins the record and cardUpgrade survives. The
  // dropped flip of 2 does not come back.
  expect(await stored()).toEqual({ ...record, 3: 1 });
});

it('sends what was changed on a dead line when that is back, as it is by then', async () => {
  await logInWith({ music: 0.5, sound: 0.5 });
  await open();
  // This round on a good line gives the client the record, without which it would not save later.
  await me.tap('closeBtn');
  me.line.cut(9);
  // Switch 1 goes on and off again, and 2 goes on, so the state to send is 1: 0 and 2: 1.
  for (const id of ['1', '2', '1']) {
    const { flip } = await open();
    flip(id);
    await me.tap('closeBtn');
  }
  // Earlier saves, such as the one in logInWith, must not count. The three closings have to come
  // down to one call.
  const earlier = me.line.calls(SAVE).length;
  await me.wait(CALM_AFTER);
  expect({ stored: await stored(), calls: me.line.calls(SAVE).length - earlier }).toEqual({
    stored: { music: 0.5, sound: 0.5, 1: 0, 2: 1 },
    calls: 1,
  });
});

it('sends again what a server could not save that has just started', async () => {
  await logInWith({ music: 0.5, sound: 0.5 });
  const { flip } = await open();
  flip('2');
  me.line.refuse(SAVE, GAME_CODE.SERVER_NOT_OPEN);
  await me.tap('closeBtn');
  expect(await stored()).toMatchObject({ 2: 1 });
});

it('closes at once on a silent line, and saves when that is back', async () => {
  await logInWith({ music: 0.5, sound: 0.5 });
  const { flip } = await open();
  flip('2');
  me.line.stall(30);
  await me.tap('closeBtn');
  await me.wait(0.5);
  expect(me.screens()).not.toContain('SetupForm');
  await me.wait(CALM_AFTER);
  expect(await stored()).toMatchObject({ 2: 1 });
});
