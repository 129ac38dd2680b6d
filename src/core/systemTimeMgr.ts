/** What the server's clock shows, in whole seconds: corrected when the logic server answers, moved on by frames. */
export class SystemTimeMgr {
  systemTime = 0;
  /** The part of the current second that has passed. */
  secondTimeRecord = 0;
  realTime = 0;
  totalFrame = 0;

  /** Never leaves the clock more than a second ahead of the server. */
  setSystemTime(serverTime: number): void {
    if (this.systemTime > serverTime) {
      this.systemTime = serverTime + 1;
      this.secondTimeRecord = 0;
    } else if (this.systemTime < serverTime) {
      this.systemTime = serverTime;
      this.secondTimeRecord = 0.05;
    }
  }

  /** Catches up by one second a frame after a pause. */
  update(frameTime: number): void {
    this.totalFrame++;
    this.realTime += frameTime;
    this.secondTimeRecord += frameTime;
    if (this.secondTimeRecord < 1) return;
    this.systemTime++;
    this.secondTimeRecord--;
  }

  getGameFrame(): number {
    return this.totalFrame;
  }
}

export const systemTimeMgr = new SystemTimeMgr();
