/**
 * Imported for its effect: where a failed comparison prints a node or a component, it shows one line, for example
 * `_Label$titleLabel (n332) "开张贺礼"`. Otherwise it would print the whole tree, which takes thousands of lines.
 */
import { Component, Label, Node, RichText } from '../../src/engine';

function describe(node: Node): string {
  const text = (node.getComponent(Label) ?? node.getComponent(RichText))?.text;
  return `${node.name} (${node.uuid})${text ? ` "${text}"` : ''}`;
}

/** The test runner prints what `toJSON` returns. */
function printAs<T extends object>(type: { prototype: T }, print: (one: T) => string): void {
  Object.defineProperty(type.prototype, 'toJSON', {
    configurable: true,
    value(this: T) {
      return print(this);
    },
  });
}

printAs(Node, describe);
printAs(Component, (component) => `${component.constructor.name} of ${describe(component.node)}`);
