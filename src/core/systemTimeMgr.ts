import { FORM_EVENT } from '../define/constant';
import { EventListener } from './EventListener';
import { news } from './news';
import { TimeUtil } from './timeUtil';

const MINUTE = 60;
const minuteOf = (time: number) => Math.floor(time / MINUTE);

/**
 * What the server's clock shows, in whole seconds: corrected when the logic server answers, moved on by frames. Much of
 * what a screen shows hangs on the time, so each new minute is news; a new day is an event besides.
 */
export class SystemTimeMgr {
  systemTime = 0;
  /** The part of the current second that has passed. */
  secondTimeRecord = 0;
  realTime = 0;
  totalFrame = 0;
  /** What the clock showed when it was news last; 0 until a server has set it. */
  private toldTime = 0;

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

  /** Catches up by one second a frame after a short pause, and at once after a long one. */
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
