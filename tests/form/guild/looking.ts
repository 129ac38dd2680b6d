/** What a player does and sees in the guild's window. */
import type { Session } from '../../play/openAs';

const MEMBER_BUTTONS = ['提升职位', '降低职位', '转让会长', '踢出公会', '添加好友'];
const SETTINGS_BUTTONS = ['保存条件', '更新公告', '修改公会名', '退出公会', '解散公会'];

const among = (me: Session, texts: string[]) => texts.filter((text) => me.texts().includes(text));

export const memberButtons = (me: Session) => among(me, MEMBER_BUTTONS);
export const settingsButtons = (me: Session) => among(me, SETTINGS_BUTTONS);

/** The texts of all labels of that name, from the top down. */
export const column = (me: Session, label: string) => me.findAll(label).flatMap((node) => me.texts(node));

export const rowOf = (me: Session, roleName: string) => me.texts(me.find(roleName, me.find('panelNode')).parent!);

export const markedLimits = (me: Session) =>
  me.findAll('selectNode', me.find('panelNode')).flatMap((mark) => me.texts(mark.parent!));

export const dottedEntries = (me: Session) =>
  me.findAll('setRedDot', me.find('slideMenuNode')).map((dot) => me.texts(dot.parent!)[0]);

export async function choose(me: Session, ...entries: string[]): Promise<void> {
  for (const entry of entries) await me.tap(entry, me.find('slideMenuNode'));
  await me.wait();
}

/** Waits for the message box with this text, and confirms it. */
export async function confirm(me: Session, message: string): Promise<void> {
  await me.until(() => me.texts().some((text) => text.trim() === message), 3);
  await me.tap('sureBtn');
  await me.wait(0.5);
}
