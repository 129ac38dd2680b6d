import { Component, Label, register } from '../../engine';
import { type Privilege, timeLeft } from './privilege';

class PrivilegeClock extends Component {
  write: () => string = () => '';
  updateTime = 0;

  override onEnable(): void {
    this.draw();
  }

  override update(dt: number): void {
    this.updateTime += dt;
    if (this.updateTime >= 1) this.draw();
  }

  draw(): void {
    this.updateTime = 0;
    this.node.getComponent(Label)!.text = this.write();
  }
}
register('PrivilegeClock', PrivilegeClock);

/** From now on the label tells the privilege and its time left, once a second, or `idle` while there is none. */
export function showPrivilege(
  label: Label,
  current: () => Privilege,
  words: (held: Privilege) => string,
  idle: string,
): void {
  const clock = label.node.addComponent(PrivilegeClock);
  clock.write = () => {
    const held = current();
    return held.value > 0 ? `${words(held)} 剩余:${timeLeft(held)}` : idle;
  };
  clock.draw();
}
