/** One of the clients of `twoPages`. */
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/client';
import type { Entry } from '../../../src/engine';
import { joinWith, type Seat } from '../../play/openAs';
import { believed } from './fixture';

/**
 * Eager, so the prefab modules are already loaded when `openPage` hands them to `joinWith`.
 */
const PREFABS = import.meta.glob<{ default: Entry }>('../../../src/form/{base,menu,tips,trade}/**/*.prefab.ts', {
  eager: true,
});

/**
 * `believed` goes along with the session, so that `twoPages` can ask this page's client what it
 * holds.
 */
export async function openPage(...seat: Seat) {
  const me = await joinWith(PREFABS, ...seat);
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM));
  return Object.assign(me, { believed });
}
