/** Saves drafts on the hall server. Caches change only after the server has accepted them; failures are always told. */
import { baseTips } from '../../../dialog/messageBox';
import { type Reply, refusalText } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import type { CallResult } from '../../../net/rpc/frames';
import { succeeded } from '../../../net/success';
import { changesOf, track } from './drafts';

interface SaveRules<R extends object, Res> {
  /**
   * Finds the record that the hall has now: undefined if it has none. The changes of the author are put into that one, so
   * that his colleagues' work stays. Called when the tables have been fetched.
   */
  stored(): R | undefined | Promise<R | undefined>;
  /** What the author has changed, if not all that differs since the draft was opened or last saved. */
  changes?: Partial<R>;
  /** Set for a record that is added: what is told if the hall has one with this id already. */
  taken?: string;
  /** Called after a success, for what else depends on the record. */
  keep?(sent: R, res: Res): unknown;
  /** The message after a success; '' for none. */
  saved?: string;
  failed?: string;
}

/**
 * Puts the draft's changes into the hall's record and sends it, fetches the tables that have changed, and tells the user
 * the result. Used in `onTap`, it also keeps the button from being tapped again meanwhile:
 *
 *     onTap(this.saveBtn, () =>
 *       save(this.draft, (star) => http.ApiSaveCardStar(star), {
 *         stored: () => analysesCardConfig.distCardStars[this.draft.modelID],
 *       }),
 *     );
 */
export function save<R extends object, Res extends Reply>(
  draft: R,
  send: (record: R) => Promise<CallResult<Res>>,
  rules: SaveRules<R, Res>,
): Promise<boolean> {
  return track(draft, () => saveChanges(draft, send, rules));
}

async function saveChanges<R extends object, Res extends Reply>(
  draft: R,
  send: (record: R) => Promise<CallResult<Res>>,
  { stored, changes = changesOf(draft), taken, keep, saved = '保存成功', failed }: SaveRules<R, Res>,
): Promise<boolean> {
  const mine = structuredClone(draft);
  const changed = structuredClone(changes);
  await http.ApiGetGameConfigUniqueIdList();
  const present = await stored();
  if (present && taken) return tellFailure(taken);
  const sent = present ? { ...structuredClone(present), ...changed } : mine;
  const reply = await send(sent);
  if (!succeeded(reply))
    return tellFailure(failed ?? `保存失败,error=${reply.isSucc ? refusalText(reply.res.code) : reply.err.message}`);
  keep?.(sent, reply.res);
  await http.ApiGetGameConfigUniqueIdList();
  if (saved) void baseTips.openView(saved);
  return true;
}

/** Lets the calls for a record wait for each other, so that they stay in order. `latest` holds the latest one of each. */
export function inTurn<K, T>(latest: Map<K, Promise<unknown>>, id: K, work: () => Promise<T>): Promise<T> {
  const call = Promise.allSettled([latest.get(id)]).then(work);
  latest.set(id, call);
  return call;
}

/** Shows the error itself. Users of the editor need to know it, while players would get a general message. */
export function tellFailure(text: string): false {
  void baseTips.openVerbatim(text);
  return false;
}
