/** A client for `twoPages`, with the guild's screens. */
import { formMgr } from '../../../src/core/formMgr';
import { guideData } from '../../../src/data/guide';
import { FormPath } from '../../../src/define/client';
import type { Entry } from '../../../src/engine';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { joinWith, type Seat } from '../../play/openAs';

const PREFABS = import.meta.glob<{ default: Entry }>('../../../src/form/{base,chat,guild,menu,tips}/**/*.prefab.ts', {
  eager: true,
});

export async function openPage(...seat: Seat) {
  const me = await joinWith(PREFABS, ...seat);
  await me.finish(meetPlayers());
  /** Opens the guild's screen as the town's button does. */
  const openGuild = () => {
    formMgr.closeFormPath(FormPath.GUILD_FORM);
    return me.finish(guideData.checkOpenForm(FormPath.GUILD_FORM));
  };
  return Object.assign(me, { openGuild });
}
