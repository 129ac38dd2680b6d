import { Component, type NodeTouchEvent, register, Toggle } from '../../engine';

/** The words beside a check box: a tap on them is one on the box. */
export class ToggleWords extends Component {
  override get touchRole() {
    return 'control' as const;
  }

  override onTouch(event: NodeTouchEvent): void {
    this.node.parent!.getComponent(Toggle)!.onTouch(event);
  }
}
register('ToggleWords', ToggleWords);
