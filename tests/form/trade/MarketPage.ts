/** One of the clients of `twoPages`. */
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/constant';
import { assets, type Entry } from '../../../src/engine';
import { joinAs } from '../../play/openAs';
import { believed } from './fixture';

const PREFABS = import.meta.glob<{ default: Entry }>('../../../src/form/{base,menu,tips,trade}/**/*.prefab.ts', {
  eager: true,
});

export async function openPage(...seat: Parameters<typeof joinAs>) {
  const me = await joinAs(...seat);
  // What is imported later would belong to the client that was loaded last.
  assets.addPrefabs(Object.fromEntries(Object.entries(PREFABS).map(([file, module]) => [file, async () => module])));
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM));
  return Object.assign(me, { believed });
}
