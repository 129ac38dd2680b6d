import { Component, register } from '../../engine';

/**
 * The base of whatever binds named nodes to its fields: screens, cells, menus and panels. A part that every prefab
 * brings is declared as `closeBtn!: Button`, one that may be absent as `vipSprite: Sprite | null = null`.
 */
export class BinderForm extends Component {
  /** The uuid of the node whose tree was bound last. */
  $collector: string | null = null;
}
register('BinderForm', BinderForm);
