/*
 * Opens screens that show maps while the loading of their enemies fails, and expects them to open
 * without a fault. The failure is set up after the session has started, so only the screen meets
 * it.
 */
import { expect, test, vi } from 'vitest';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../../../src/define/client';
import { openAs } from '../../play/openAs';

const { GUILD_FORM, ELITE_FORM, DEMONIC_FORM, FOUR_MATCH_FORM, SEA_GOD_FORM, TRIAL_FORM } = FormPath;

test.each<[name: string, ...Parameters<typeof formMgr.openFormPath>]>([
  ["the guild's boss", GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.BOSS],
  ["the guild's expedition", GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.EXPEDITION],
  ['the elite stages', ELITE_FORM],
  ['the golems', DEMONIC_FORM],
  ['the match of four', FOUR_MATCH_FORM],
  ['the god of the sea', SEA_GOD_FORM],
  ['the trials', TRIAL_FORM],
])('the screen of %s opens although the files of its maps are missing', async (_name, path, ...args) => {
  const me = await openAs('demo');
  vi.spyOn(analysesConfig, 'loadPackagedMapEnemies').mockRejectedValue(new Error('404'));
  await me.finish(formMgr.openFormPath(path, ...args));
  // Leaves time for a rejection that nobody awaited to turn up among the faults.
  await me.wait(1);
  // A screen goes by the last part of its path; others may be open beside it.
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({
    screens: expect.arrayContaining([path.split('/').at(-1)]),
    faults: [],
  });
});
