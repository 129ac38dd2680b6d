/** The panels of the guild's battles, and the keys that they take. */
import { GUILD_PROPS } from '../../../content/tables/guildWarProps';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import type { Session } from '../../play/openAs';

/**
 * The values are the `sub` that `open` passes on to the form.
 */
export const [BOSS, EXPEDITION, TEAM] = [1, 2, 3];
export const KEY = Number(GUILD_PROPS.key.propID);
/**
 * Hours from 25 to 26 lie beyond any time of day, so no clock falls within them.
 */
export const CLOSED = { startData: '25:00:00', endData: '26:00:00' };

export async function open(me: Session, sub: number): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, sub));
  await me.wait(0.3);
}

export async function keepKeys(me: Session, count: number): Promise<void> {
  // Takes the surplus away: from 20 keys, a `count` of 3 removes 17. It is meant for counts up to
  // what the player holds.
  me.player.takeProp(KEY, me.player.propCount(KEY) - count);
  await me.wait(0.1);
}
