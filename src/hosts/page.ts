import { formMgr } from '../core/formMgr';
import { local } from '../core/local';
import { TimeUtil } from '../core/timeUtil';
import { FormPath } from '../define/client';
import type { Host } from './Host';

/**
 * The client as a normal web page. Players have accounts at the hall server, and return with their last login's token.
 */
export const pageHost: Host = {
  hasAccounts: true,
  getDeviceID: () => local.getGlobalData<string>('deviceId') || String(TimeUtil.getTimestamp()),
  getChannelID: () => local.getGlobalData<string>('channel') || 'test',
  open: (desk) => desk.checkAuth(),
  login: (desk) => desk.checkAuth(),
  switchAccount: () => formMgr.openFormPath(FormPath.LOGIN_FORM),
};
