import { local } from '../core/local';
import { roleServerData } from './roleServerData';

/**
 * A value that the device keeps for each player. Several may share the device, and each finds only his own:
 *
 *     const seenNotice = onDevice<number>('seenNotice');
 *     if (seenNotice.get() !== notice.id) seenNotice.set(notice.id);
 */
export function onDevice<Value>(storedAs: string) {
  const all = () => local.getGlobalData<Record<number, Value>>(storedAs) ?? {};
  return {
    get: (): Value | undefined => all()[roleServerData.getCurrentUin()],
    /** Without a value, the device forgets what it has kept. */
    set: (value?: Value): void => local.setGlobalData(storedAs, { ...all(), [roleServerData.getCurrentUin()]: value }),
  };
}
