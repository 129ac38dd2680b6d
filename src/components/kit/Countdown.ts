import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { Component, Label, register } from '../../engine';

interface CountdownOptions {
  /** Makes the text for the seconds that are left; by default "hh:mm:ss". */
  format?: (seconds: number) => string;
  onEnd?: () => unknown;
}

class Countdown extends Component {
  endTime = 0;
  options: CountdownOptions = {};
  shown = -1;

  override update(): void {
    const left = Math.max(0, Math.ceil(this.endTime - systemTimeMgr.systemTime));
    if (left === this.shown) return;
    this.shown = left;
    const { format, onEnd } = this.options;
    this.node.getComponent(Label)!.text = format ? format(left) : TimeUtil.formatTimeForSecond(left, true);
    if (left > 0) return;
    this.enabled = false;
    onEnd?.();
  }
}
register('Countdown', Countdown);

/**
 * Shows on the label how long it is until `endTime`, in seconds of the server's clock. Replaces an earlier countdown.
 */
export function startCountdown(label: Label | null, endTime: number, options: CountdownOptions = {}): void {
  if (!label) return;
  const countdown = label.node.getComponent(Countdown) ?? label.node.addComponent(Countdown);
  Object.assign(countdown, { endTime, options, shown: -1, enabled: true }).update();
}

export function stopCountdown(label: Label | null): void {
  const countdown = label?.node.getComponent(Countdown);
  if (countdown) countdown.enabled = false;
}
