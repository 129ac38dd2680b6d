/** Saves drafts on the hall server. Caches change only after the server has accepted them; failures are always told. */
import { baseTips } from '../../../dialog/messageBox';
import { type Reply, refusalText } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import type { CallResult } from '../../../net/rpc/frames';
import { succeeded } from '../../../net/success';
import { basisOf, track } from './drafts';
import type { Shelf } from './together';

interface SaveRules<R extends object, Res> {
  /** Where the record belongs. It is kept there, and what colleagues have saved meanwhile stays. */
  on?: Shelf<R>;
  /** The record on which the author's version is based, if that isn't the draft's basis. */
  base?: R;
  /** Set for a record that is added: what is told if the hall has one with this id already. */
  taken?: string;
  /** Called with the saved copy, for what else depends on it. Returns the record that is kept. */
  keep?(sent: R, res: Res): R;
  /** The message after a success; '' for none. */
  saved?: string;
  failed?: string;
}

/**
 * Sends a copy of the draft, fetches the tables that have changed, and tells the user the result. Used in `onTap`, it
 * also keeps the button from being tapped again meanwhile:
 * onTap(this.saveBtn, () => save(this.draft, (star) => http.ApiSaveCardStar(star)));
 */
export function save<R extends object, Res extends Reply>(
  draft: R,
  send: (copy: R) => Promise<CallResult<Res>>,
  rules: SaveRules<R, Res> = {},
): Promise<boolean> {
  return track(draft, () => sendCopy(draft, send, rules));
}

async function sendCopy<R extends object, Res extends Reply>(
  draft: R,
  send: (copy: R) => Promise<CallResult<Res>>,
  rules: SaveRules<R, Res>,
): Promise<boolean> {
  const { on, keep, saved = '保存成功', failed } = rules;
  const sent = on
    ? await withColleagues(structuredClone(draft), rules.base ?? basisOf(draft), on, rules.taken)
    : structuredClone(draft);
  if (!sent) return false;
  const reply = await send(sent);
  if (!succeeded(reply)) {
    on?.doubt(sent);
    tellFailure(failed ?? `保存失败,error=${reply.isSucc ? refusalText(reply.res.code) : reply.err.message}`);
    return false;
  }
  const kept = keep?.(sent, reply.res) ?? sent;
  await (on ? on.keep(kept) : http.ApiGetGameConfigUniqueIdList());
  if (saved) void baseTips.openView(saved);
  return true;
}

/** The author's version with what others have saved meanwhile; null if it can't be saved like this. */
async function withColleagues<R extends object>(
  mine: R,
  base: R | undefined,
  on: Shelf<R>,
  taken?: string,
): Promise<R | null> {
  const known = on.known(mine);
  const theirs = await on.latest(mine);
  if (!theirs || on.hasAll(theirs, mine)) return mine;
  if (!taken) return on.join(mine, base ?? known ?? theirs, theirs);
  // The author's own record, whose save got no answer: some halls add fields, such as the time.
  if (on.hasAll(theirs, { ...theirs, ...mine })) return mine;
  tellFailure(taken);
  return null;
}

/** Shows the error itself. Users of the editor need to know it, while players would get a general message. */
export const tellFailure = (text: string): void => void baseTips.openVerbatim(text);
