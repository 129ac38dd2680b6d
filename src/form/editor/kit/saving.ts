/** How drafts reach the hall. Nothing enters a cache before the hall has it, and no failure passes untold. */
import { ObjectUtil } from '../../../core/objectUtil';
import { http } from '../../../net/HttpUtil';
import type { CallResult } from '../../../net/rpc/frames';
import { succeeded } from '../../../net/success';
import { baseTips } from '../../tips/messageBox';
import { type Reply, refusalText } from '../../tips/request';
import { track } from './drafts';

interface SaveRules<R, Res> {
  /** Gets the copy that was sent, for a cache that the hall's tables do not refresh. */
  keep?(sent: R, res: Res): unknown;
  /** Empty for no message. */
  saved?: string;
  failed?: string;
}

/**
 * Sends a copy of the draft, fetches the tables that have changed, and tells the outcome. As the handler of `onTap`
 * it also rests its button: `onTap(this.saveBtn, () => save(this.draft, (star) => http.ApiSaveCardStar(star)))`.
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
  const sent = ObjectUtil.deepCopy(draft);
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

/** Unlike a player, an editor gets to read what went wrong. */
export const tellFailure = (text: string): void => void baseTips.openVerbatim(text);
