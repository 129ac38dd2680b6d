import { expect, it } from 'vitest';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { press, tap } from '../../../src/engine/headless';
import { LimitGrid } from '../../../src/form/setup/LimitGrid';
import { SetupForm } from '../../../src/form/setup/SetupForm';
import { VolumeItem } from '../../../src/form/setup/VolumeItem';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs, type Session } from '../../play/openAs';

const LOAD = 'logic/game/GetSetupData';
let me: Session;

/** The account has this record, but the client has not got it yet. */
async function logInWith(record: object) {
  me = await openAs('demo');
  await logicClient.call('logic/game/SaveSetupData', {
    accountId: me.player.account.accountId,
    setupData: JSON.stringify(record),
  });
  Object.assign(accountServerData, { hasSetupData: false, setupData: { music: 0, sound: 0 } });
}

async function stored() {
  const reply = await logicClient.call(LOAD, { accountId: me.player.account.accountId });
  return reply.isSucc && JSON.parse(reply.res.setupData!);
}

async function open() {
  const form = (await me.finish(formMgr.openForm(SetupForm)))!;
  // They wait for the account's record.
  await me.until(() => form.node.findComponents(LimitGrid).length);
  const [music, sound] = form.node.findComponents(VolumeItem);
  return { music: music!, sound: sound!, switches: form.node.findComponents(LimitGrid) };
}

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
  tap(sound.tickBoxNode);
  expect([AudioMgr.instance().soundVolume, sound.valueLabel.text]).toEqual([0.5, '50']);
});

it('saves what was switched, beside what other screens have stored', async () => {
  await logInWith({ music: 0.5, sound: 0.5, 1: 1, cardUpgrade: 3 });
  const { switches } = await open();
  expect(switches.map((cell) => cell.selectNode.active)).toEqual([true, ...Array(6).fill(false)]);
  tap(switches[0]!.node);
  tap(switches[5]!.node);
  await me.tap('closeBtn');
  expect(await stored()).toEqual({ music: 0.5, sound: 0.5, 1: 0, 6: 1, cardUpgrade: 3 });
});

it('never saves over a record that it could not load', async () => {
  const record = { music: 0.5, sound: 0.5, cardUpgrade: 3 };
  await logInWith(record);
  me.line.lose(LOAD);
  const first = await open();
  tap(first.switches[1]!.node);
  me.line.lose(LOAD);
  await me.tap('closeBtn');
  await me.wait(5);
  expect(await stored()).toEqual(record);

  me.line.lose(LOAD);
  const second = await open();
  tap(second.switches[2]!.node);
  await me.tap('closeBtn');
  expect(await stored()).toEqual({ ...record, 3: 1 });
});
