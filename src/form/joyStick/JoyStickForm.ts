// Spare: the town is steered by drags and keys without it.

import { BaseForm, listen } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { PLAYER_ANI_TYPE } from '../../define';
import { FORM_TYPE, FormPath } from '../../define/client';
import { input, type KeyEvent, type Node, type NodeTouchEvent, type Point, register } from '../../engine';
import { dragDirection, keyDirection, LETTER_KEYS, STILL } from '../../scene/town/directions';

/**
 * Gets the animation to play and the direction to move in; what it returns is ignored.
 */
type CommandInput = (animation: PLAYER_ANI_TYPE, direction: Readonly<Point>) => unknown;

/** A joystick on the screen, steered by drags anywhere and by W, A, S and D. */
export class JoyStickForm extends BaseForm {
  static override prefabPath = FormPath.JOYSTICK_FORM;
  override formType = FORM_TYPE.UI_FIXED;

  disk!: Node;
  stick!: Node;
  clickNode!: Node;

  private commandInput: CommandInput | null = null;
  private heldKeys = 0;

  static openView(): Promise<JoyStickForm | null> {
    return formMgr.openForm(JoyStickForm);
  }

  closeView(): void {
    // Dropped before closing, so that a touch or key event that still arrives calls nobody.
    this.commandInput = null;
    this.close();
  }

  /**
   * One callback is held at a time: a second call replaces the first. Until one is set, input
   * moves the stick and the marker but steers nothing.
   */
  setCommandInput(callback: CommandInput): void {
    this.commandInput = callback;
  }

  override onEnable(): void {
    const { onTouchStart, onTouchMove, onTouchEnd, onKey } = this;
    const touches = { 'touch-start': onTouchStart, 'touch-move': onTouchMove, 'touch-end': onTouchEnd };
    // Both key events share `onKey`, which tells them apart by the event's type.
    listen(this, { ...touches, 'key-down': onKey, 'key-up': onKey }, input);
  }

  private onTouchStart({ touch }: NodeTouchEvent): void {
    this.clickNode.active = true;
    this.clickNode.worldPosition = touch;
  }

  private onTouchMove({ touch }: NodeTouchEvent): void {
    // Only the sideways distance from where the touch began counts: a drag from x 200 to x 260
    // passes 60. The callback is called directly, not through `steer`, so the drawn stick doesn't
    // follow the drag.
    this.commandInput?.(PLAYER_ANI_TYPE.RUN, dragDirection(touch.x - touch.startX, 1));
  }

  private onTouchEnd(): void {
    this.clickNode.active = false;
    this.onStickEnd();
  }

  /** Spare: steers when the stick itself is dragged. Whoever connects it must also connect `onStickEnd`. */
  onStickMove({ touch }: NodeTouchEvent): void {
    const { x, y } = this.disk.toLocal(touch);
    // At the very centre the length would be 0, and `|| 1` avoids dividing by it. A touch at (30,
    // 40) has length 50 and gives the direction (0.6, 0.8).
    const length = Math.hypot(x, y) || 1;
    this.steer(PLAYER_ANI_TYPE.RUN, { x: x / length, y: y / length }, length);
  }

  onStickEnd(): void {
    this.steer(PLAYER_ANI_TYPE.IDLE, STILL);
  }

  private onKey({ type, key }: KeyEvent): void {
    // Keys that don't steer have no bit and are ignored.
    const bit = LETTER_KEYS[key];
    if (!bit) return;
    const isDown = type === 'key-down';
    // One bit for each held key, so that several can be down together and a repeated key-down
    // changes nothing. With bits 1 and 4, holding both gives 5, and letting go of the first leaves
    // 4.
    this.heldKeys = isDown ? this.heldKeys | bit : this.heldKeys & ~bit;
    this.steer(isDown ? PLAYER_ANI_TYPE.RUN : PLAYER_ANI_TYPE.IDLE, keyDirection(this.heldKeys));
  }

  private steer(animation: PLAYER_ANI_TYPE, direction: Readonly<Point>, reach = Infinity): void {
    // The stick goes no further from the centre than a quarter of the disk's width. On a disk 200
    // wide that is 50: a reach of 30 stays 30, a reach of 80 is cut to 50. Without a reach, as for
    // keys, the stick goes all the way.
    const radius = Math.min(reach, this.disk.width / 4);
    this.stick.setPosition(direction.x * radius, direction.y * radius);
    this.commandInput?.(animation, direction);
  }
}
register('JoyStickForm', JoyStickForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.JOYSTICK_FORM]: JoyStickForm;
  }
}
