/** Saves drafts on the hall server. Caches change only after the server has accepted them; failures are always told. */
import { baseTips } from '../../../dialog/messageBox';
import { type Reply, refusalText } from '../../../dialog/request';
import { http } from '../../../net/HttpUtil';
import type { CallResult } from '../../../net/rpc/frames';
import { succeeded } from '../../../net/success';
import { track } from './drafts';

interface SaveRules<R, Res> {
  /** Called with the saved copy, for caches that aren't updated by the changed tables of the server. */
  keep?(sent: R, res: Res): unknown;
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

async function sendCopy<R, Res extends Reply>(
  draft: R,
  send: (copy: R) => Promise<CallResult<Res>>,
  { keep, saved = '保存成功', failed }: SaveRules<R, Res>,
): Promise<boolean> {
  const sent = structuredClone(draft);
  const reply = await send(sent);
  if (!succeeded(reply)) {
    tellFailure(failed ?? `保存失败,error=${reply.isSucc ? refusalText(reply.res.code) : reply.err.message}`);
    return false;
  }
  keep?.(sent, reply.res);
  await http.ApiGetGameConfigUniqueIdList();
  if (saved) void baseTips.openView(saved);
  return true;
}

/** Shows the error itself. Users of the editor need to know it, while players would get a general message. */
export const tellFailure = (text: string): void => void baseTips.openVerbatim(text);
