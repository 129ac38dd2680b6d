import { Component, type NodeTouchEvent, register, Toggle } from '../../engine';

/** The words beside a check box. A tap on them counts as a tap on the box. */
export class ToggleWords extends Component {
  override get touchRole() {
    return 'control' as const;
  }

  override onTouch(event: NodeTouchEvent): void {
    this.node.parent!.getComponent(Toggle)!.onTouch(event);
  }
}
register('ToggleWords', ToggleWords);
