/** One of several clients at the same stand-in: this file is loaded anew for each, and with it a whole client. */
import { formMgr } from '../../../src/core/formMgr';
import { guideData } from '../../../src/data/guide';
import { FormPath } from '../../../src/define/constant';
import { assets, type Entry } from '../../../src/engine';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { joinAs } from '../../play/openAs';

const PREFABS = import.meta.glob<{ default: Entry }>('../../../src/form/{base,chat,guild,menu,tips}/**/*.prefab.ts', {
  eager: true,
});

export async function openPage(...seat: Parameters<typeof joinAs>) {
  const me = await joinAs(...seat);
  // What is imported later would belong to the client that was loaded last.
  const loaders = Object.entries(PREFABS).map(([file, module]) => [file, async () => module]);
  assets.addPrefabs(Object.fromEntries(loaders));
  await me.finish(meetPlayers());
  /** As the town's button does. */
  const openGuild = () => {
    formMgr.closeFormPath(FormPath.GUILD_FORM);
    return me.finish(guideData.checkOpenForm(FormPath.GUILD_FORM));
  };
  return Object.assign(me, { openGuild });
}
