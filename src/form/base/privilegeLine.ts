import { Component, Label, register } from '../../engine';
import { type Privilege, timeLeft } from './privilege';

interface PrivilegeLine {
  current(): Privilege;
  /** The text before the remaining time. */
  words(held: Privilege): string;
  /** The whole text while the player has no such privilege. */
  idle: string;
  /** Called when the privilege has begun or ended. Draw the prices and chances again that depend on it. */
  changed?(): void;
}

class PrivilegeClock extends Component {
  line: PrivilegeLine | null = null;
  private updateTime = 0;
  private shownValue = 0;

  override onEnable(): void {
    this.draw();
  }

  override update(dt: number): void {
    this.updateTime += dt;
    if (this.updateTime < 1) return;
    const before = this.shownValue;
    this.draw();
    if (this.shownValue !== before) this.line?.changed?.();
  }

  draw(): void {
    if (!this.line) return;
    const { current, words, idle } = this.line;
    const held = current();
    this.updateTime = 0;
    this.shownValue = held.value;
    this.node.getComponent(Label)!.text = held.value > 0 ? `${words(held)} 剩余:${timeLeft(held)}` : idle;
  }
}
register('PrivilegeClock', PrivilegeClock);

/** From now on the label shows the privilege and its remaining time, updated once a second. */
export function showPrivilege(label: Label, line: PrivilegeLine): void {
  const clock = label.node.addComponent(PrivilegeClock);
  clock.line = line;
  clock.draw();
}
