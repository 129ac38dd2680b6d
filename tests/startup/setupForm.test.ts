/*
 * Drives the setup form by touch and compares what it stores with the record of a pretended
 * server. `stored` is that record: each test sets it before opening the form, and the mocked call
 * reads or replaces it. Saved values are checked after closing, so `close` belongs to the steps
 * under test.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { AudioMgr } from '../../src/core/AudioMgr';
import { formMgr } from '../../src/core/formMgr';
import { accountServerData } from '../../src/data/accountServerData';
import { GAME_CODE } from '../../src/define';
import { play, press, tap } from '../../src/engine/headless';
import { LimitGrid } from '../../src/form/setup/LimitGrid';
import { SetupForm } from '../../src/form/setup/SetupForm';
import { VolumeItem } from '../../src/form/setup/VolumeItem';
import { logicClient } from '../../src/net/LogicClient';
import { openStage } from '../core/stage';

/** The account's record on the server; null while the server is out of reach. */
let stored: Record<string, number> | null = {};

beforeAll(async () => {
  for (const name of ['log', 'warn'] as const) vi.spyOn(console, name).mockReturnValue();
  await openStage();
  // Both loading and saving are answered here, with the record as JSON text. While `stored` is
  // null, each call fails by its reply, without throwing, and a save changes nothing.
  vi.spyOn(logicClient, 'call').mockImplementation(async (route, request) => {
    if (!stored) return { isSucc: false, err: {} } as never;
    if (route === 'logic/game/SaveSetupData') stored = JSON.parse((request as { setupData: string }).setupData);
    return { isSucc: true, res: { code: GAME_CODE.SUCCESS, setupData: JSON.stringify(stored) } } as never;
  });
});

// Form and client data start afresh, so that no test finds settings that an earlier one has
// loaded.
beforeEach(() => {
  formMgr.destroyAllForm();
  Object.assign(accountServerData, { hasSetupData: false, setupData: { music: 0, sound: 0 } });
});

async function open() {
  const form = (await formMgr.openForm(SetupForm))!;
  const [music, sound] = form.node.findComponents(VolumeItem);
  const close = async () => {
    tap(form.closeBtn!.node);
    // Gives the closing and its saving time to run before a test looks at `stored`.
    await play(0.1);
  };
  return { close, music: music!, sound: sound!, switches: form.node.findComponents(LimitGrid) };
}

// 100 * 0.29 is slightly less than 29 in floating point, as it is with 0.57 and 0.58, so a label
// that cut off decimals would show 28. The last two rows drag beyond the ends.
it.each([
  [0, 0],
  [29, 0.29],
  [57, 0.57],
  [58, 0.58],
  [200, 1],
  [-30, 0],
])('drags the volume to %i %%', async (percent, volume) => {
  stored = { music: 0.5, sound: 0.5 };
  const { music, close } = await open();
  const travel = music.trackNode!.width - 20;
  // The handle starts at the stored half, so 29 % is a move by -0.21 of the way, and 200 % one by
  // 1.5. The 30 across the track must not matter.
  press(music.handleNode!).moveBy((percent / 100 - 0.5) * travel, 30);
  expect(music.valueLabel!.text).toBe(String(Math.round(100 * volume)));
  expect(music.tickNode!.active).toBe(volume > 0);
  await close();
  expect(stored).toMatchObject({ music: volume, sound: 0.5 });
});

it('mutes with the tick, and comes back with half the volume', async () => {
  // 0.8 differs from the half that is expected later; with 0.5 here, a return to the former volume
  // would look the same.
  stored = { music: 0.5, sound: 0.8 };
  const { sound } = await open();
  tap(sound.tickBoxNode!);
  expect(AudioMgr.instance().soundVolume).toBe(0);
  tap(sound.tickBoxNode!);
  expect([AudioMgr.instance().soundVolume, sound.valueLabel!.text]).toEqual([0.5, '50']);
});

it('saves what was switched, beside what other screens have stored', async () => {
  stored = { music: 0.5, sound: 0.5, 1: 1, cardUpgrade: 3 };
  const { switches, close } = await open();
  expect(switches.map((cell) => cell.selectNode!.active)).toEqual([true, ...Array(6).fill(false)]);
  tap(switches[0]!.node);
  tap(switches[5]!.node);
  await close();
  // A switch is stored under its index plus one: the first goes from 1 to 0 under key 1, the sixth
  // to 1 under key 6. `cardUpgrade` has no switch here and must survive.
  expect(stored).toEqual({ music: 0.5, sound: 0.5, 1: 0, 6: 1, cardUpgrade: 3 });
});

it('never saves over a record that it could not load', async () => {
  const record = { music: 0.5, sound: 0.5, cardUpgrade: 3 };
  stored = null;
  const first = await open();
  tap(first.switches[1]!.node);
  await first.close();
  expect(stored).toBeNull();

  const second = await open();
  tap(second.switches[2]!.node);
  // The server comes back between the tap and the closing. The late save must build on the record
  // it holds, so only key 3 is added and nothing is reset to defaults.
  stored = record;
  await second.close();
  expect(stored).toEqual({ ...record, 3: 1 });
});
