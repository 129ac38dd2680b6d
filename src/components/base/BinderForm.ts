import { Component, register } from '../../engine';

/** The base of whatever binds named nodes to its fields: screens, cells, menus and panels. Declare such fields `= null`. */
export class BinderForm extends Component {
  /** The node whose tree was bound last. */
  $collector: string | null = null;
}
register('BinderForm', BinderForm);
