import { store } from '../engine';
import { arrLogList } from './gameLog';
import { decrypt, encrypt } from './scramble';

const MARK = '@';

/**
 * The few values that the client remembers between runs, stored together as one item. All windows of a browser share
 * it: each takes over what another has written before it reads or changes a value.
 */
export class LocalStorage {
  /** The item's key in the device's store. */
  prefix = 'dream';
  jsonData: Record<string, unknown> = {};
  /** The stored item as this window has last read or written it. */
  private known: string | null = null;

  init(prefix = 'dream'): void {
    this.prefix = prefix;
    this.known = null;
    if (!store.exists) return;
    if (store.get(prefix)) this.catchUp();
    else arrLogList.push('内容为空');
  }

  getGlobalData<T = unknown>(key: string): T | undefined {
    this.catchUp();
    return this.jsonData[key] as T | undefined;
  }

  setGlobalData(key: string, value: unknown): void {
    this.catchUp();
    this.jsonData[key] = value;
    this.save();
  }

  save(): void {
    if (!store.exists) return;
    store.set(this.prefix, MARK + encrypt(JSON.stringify(this.jsonData, withoutPassword)));
    // A full store keeps the old item; the new values then last as long as the window.
    this.known = store.get(this.prefix);
  }

  private catchUp(): void {
    const item = store.get(this.prefix);
    if (!item || item === this.known) return;
    this.known = item;
    try {
      const data: unknown = JSON.parse(item.startsWith(MARK) ? decrypt(item.slice(MARK.length)) : item);
      if (!isRecord(data)) throw new Error('no record');
      this.jsonData = data;
    } catch {
      arrLogList.push('异常');
    }
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Passwords are never stored: they last only as long as the window. */
const withoutPassword = (key: string, value: unknown) => (key === 'password' ? '' : value);

export const local = new LocalStorage();
