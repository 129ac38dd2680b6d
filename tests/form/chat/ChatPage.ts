/** One of the clients of `twoPages`. */
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/constant';
import { assets, type Entry } from '../../../src/engine';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { joinAs } from '../../play/openAs';

const PREFABS = import.meta.glob<{ default: Entry }>(
  '../../../src/form/{base,chat,guild,menu,team,tips}/**/*.prefab.ts',
  {
    eager: true,
  },
);

export async function openPage(...seat: Parameters<typeof joinAs>) {
  const me = await joinAs(...seat);
  // What is imported later would belong to the client that was loaded last.
  assets.addPrefabs(Object.fromEntries(Object.entries(PREFABS).map(([file, module]) => [file, async () => module])));
  await me.finish(meetPlayers());
  /** With no other screen over the overlay. */
  const openOnly = (path: string, ...args: number[]) => {
    formMgr.closeAllForm([FormPath.SYSTEM_MESSAGE_FROM]);
    return me.finish(formMgr.openFormPath(path, ...args));
  };
  await openOnly(FormPath.SYSTEM_MESSAGE_FROM);
  return Object.assign(me, { openOnly });
}
