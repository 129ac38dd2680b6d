import { FORM_EVENT } from '../define/client';
import { EventListener } from './EventListener';
import { news } from './news';
import { TimeUtil } from './timeUtil';

const MINUTE = 60;
const minuteOf = (time: number) => Math.floor(time / MINUTE);

/**
 * The server's time in whole seconds. Each frame moves it on, and the logic server's answers correct it. Each new
 * minute counts as `news`, so that open screens draw again what depends on it. A new day is also sent as an event.
 */
export class SystemTimeMgr {
  systemTime = 0;
  /** The part of the current second that has passed. */
  secondTimeRecord = 0;
  /** Seconds and frames since the client started. */
  realTime = 0;
  totalFrame = 0;
  /** The time at which screens last heard of the clock; 0 until a server has set it. */
  private toldTime = 0;

  /** False until the login has been answered. Until then `systemTime` counts from 0, and is no time to keep. */
  get isSet(): boolean {
    return this.toldTime > 0;
  }

  /** Never leaves the clock more than a second ahead of the server. */
  setSystemTime(serverTime: number): void {
    this.toldTime ||= serverTime;
    if (this.systemTime > serverTime) {
      this.systemTime = serverTime + 1;
      this.secondTimeRecord = 0;
    } else if (this.systemTime < serverTime) {
      this.systemTime = serverTime;
      this.secondTimeRecord = 0.05;
    }
  }

  /** After a pause the clock catches up by one second a frame, or at once when it lasted more than a minute. */
  update(frameTime: number): void {
    this.totalFrame++;
    this.realTime += frameTime;
    this.secondTimeRecord += frameTime;
    const due = Math.floor(this.secondTimeRecord);
    const added = due > MINUTE ? due : Math.min(due, 1);
    this.systemTime += added;
    this.secondTimeRecord -= added;
    if (this.toldTime && minuteOf(this.systemTime) !== minuteOf(this.toldTime)) this.tell();
  }

  /** Spare. */
  getGameFrame(): number {
    return this.totalFrame;
  }

  private tell(): void {
    const isNewDay = !TimeUtil.isSameDay(this.toldTime, this.systemTime);
    this.toldTime = this.systemTime;
    news.count += 1;
    if (isNewDay) EventListener.emit(FORM_EVENT.NEW_DAY);
  }
}

export const systemTimeMgr = new SystemTimeMgr();
