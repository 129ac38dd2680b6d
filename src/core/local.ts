import { store } from '../engine';
import { arrLogList } from './gameLog';
import { decrypt, encrypt } from './scramble';

const MARK = '@';

/** The few values that the client remembers between runs, stored together as one item. */
export class LocalStorage {
  /** The item's key in the device's store. */
  prefix = 'dream';
  jsonData: Record<string, unknown> = {};

  init(prefix = 'dream'): void {
    this.prefix = prefix;
    if (!store.exists) return;
    const item = store.get(prefix);
    if (!item) {
      arrLogList.push('内容为空');
      return;
    }
    try {
      const data: unknown = JSON.parse(item.startsWith(MARK) ? decrypt(item.slice(MARK.length)) : item);
      if (!isRecord(data)) throw new Error('no record');
      this.jsonData = data;
    } catch {
      arrLogList.push('异常');
    }
  }

  getGlobalData<T = unknown>(key: string): T | undefined {
    return this.jsonData[key] as T | undefined;
  }

  setGlobalData(key: string, value: unknown): void {
    this.jsonData[key] = value;
    this.save();
  }

  save(): void {
    if (store.exists) store.set(this.prefix, MARK + encrypt(JSON.stringify(this.jsonData, withoutPassword)));
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Passwords live in this run's memory alone. */
const withoutPassword = (key: string, value: unknown) => (key === 'password' ? '' : value);

export const local = new LocalStorage();
