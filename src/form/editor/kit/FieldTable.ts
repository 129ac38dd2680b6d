import { onTap } from '../../../components/base';
import { findChildInNode } from '../../../core/binder';
import { EditBox, Label, type Node } from '../../../engine';
import type { Field } from './fields';

/**
 * Connects a `fieldGrid` with a draft. When the user leaves a text box, its text goes into the draft, and the box then
 * shows what the draft contains.
 */
export class FieldTable<R> {
  record: R | null = null;

  constructor(
    private readonly grid: Node | null,
    private readonly fields: readonly Field<R>[],
    /** Called when the user has left a text box, even if the value is still the same. */
    private readonly onEdited?: (key: string) => unknown,
  ) {
    for (const field of fields) {
      if (field.write) this.node(field.key).on('edit-ended', () => this.take(field));
    }
  }

  /** Ends typing, so that a half-typed text still goes into the record that is shown. */
  finish(): void {
    for (const { key } of this.fields) this.node(key).getComponent(EditBox)?.finish();
  }

  /** Shows a record. Null empties all fields. */
  show(record: R | null): void {
    this.finish();
    this.record = record;
    for (const field of this.fields) this.draw(field);
  }

  /** Call this after the screen itself has changed the draft. Boxes that don't write into it keep their text. */
  refresh(): void {
    for (const field of this.fields) if (field.kind !== 'box' || field.write) this.draw(field);
  }

  /** Sets what a tap on a field does. `handler` gets the field's node, at which a drop-down list can open. */
  onPick(key: string, handler: (control: Node) => unknown): void {
    const control = this.node(key);
    onTap(control, () => handler(control));
  }

  box(key: string): EditBox {
    return this.node(key).getComponent(EditBox)!;
  }

  node(key: string): Node {
    const node = findChildInNode(key, this.grid!);
    if (!node) throw new Error(`There is no field "${key}".`);
    return node;
  }

  private take(field: Field<R>): void {
    if (this.record === null) return;
    const { text } = this.box(field.key);
    // A text that wasn't changed isn't written, since a missing number would then become a 0.
    if (text !== this.textOf(field)) field.write!(this.record, text);
    this.refresh();
    this.onEdited?.(field.key);
  }

  private draw(field: Field<R>): void {
    const shown = field.kind === 'box' ? this.box(field.key) : this.node(field.key).findComponent(Label)!;
    shown.text = this.textOf(field);
  }

  private textOf(field: Field<R>): string {
    return String((this.record === null ? null : field.read(this.record)) ?? '');
  }
}
