/** One of the clients of `twoPages`. */
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/client';
import type { Entry } from '../../../src/engine';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { joinWith, type Seat } from '../../play/openAs';

const PREFABS = import.meta.glob<{ default: Entry }>(
  '../../../src/form/{base,chat,guild,menu,team,tips}/**/*.prefab.ts',
  {
    eager: true,
  },
);

export async function openPage(...seat: Seat) {
  const me = await joinWith(PREFABS, ...seat);
  await me.finish(meetPlayers());
  /** Closes all screens except the overlay with the messages, and opens this one. */
  const openOnly = (path: string, ...args: number[]) => {
    formMgr.closeAllForm([FormPath.SYSTEM_MESSAGE_FROM]);
    return me.finish(formMgr.openFormPath(path, ...args));
  };
  await openOnly(FormPath.SYSTEM_MESSAGE_FROM);
  return Object.assign(me, { openOnly });
}
