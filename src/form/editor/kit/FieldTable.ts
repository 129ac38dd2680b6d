import { onTap } from '../../../components/base';
import { findChildInNode } from '../../../core/binder';
import { EditBox, Label, type Node } from '../../../engine';
import type { Field } from './fields';

/** Keeps a `fieldGrid` and a draft alike. A box writes when its editing ends, and then shows what the draft holds. */
export class FieldTable<R> {
  record: R | null = null;

  constructor(
    private readonly grid: Node | null,
    private readonly fields: readonly Field<R>[],
    /** After a box has been edited, whether the value is another one or not. */
    private readonly onEdited?: (key: string) => unknown,
  ) {
    for (const field of fields) {
      if (field.write) this.node(field.key).on('edit-ended', () => this.take(field));
    }
  }

  /** What is half typed belongs to the record that is shown. */
  finish(): void {
    for (const { key } of this.fields) this.node(key).getComponent(EditBox)?.finish();
  }

  /** Without a record all fields are empty. */
  show(record: R | null): void {
    this.finish();
    this.record = record;
    for (const field of this.fields) this.draw(field);
  }

  /** After the screen has changed the draft. Boxes that write nothing keep what was typed. */
  refresh(): void {
    for (const field of this.fields) if (field.kind !== 'box' || field.write) this.draw(field);
  }

  /** What a tap on a pick does; it gets the control, to hang a list from. */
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
    // Who only looks into a box changes nothing, not even a missing number into the 0 that stands for it.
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
