/*
 * Fills a stage with nodes at random places around its origin, and empties it again.
 */
import type { Node } from '../../../engine';

const AREA = { width: 500, height: 600 };

/**
 * Whole steps around the middle: a length of 500 gives -250 to 249.
 */
const somewhereIn = (length: number) => Math.floor(length * Math.random()) - length / 2;

/** Puts so many new nodes anywhere on a stage. */
export function scatter(stage: Node, count: number, make: () => Node): void {
  for (let i = 0; i < count; i++) {
    const node = make();
    node.setPosition(somewhereIn(AREA.width), somewhereIn(AREA.height));
    stage.addChild(node);
  }
}

export function clearStage(stage: Node): void {
  // Loops over a copy, since destroying nodes can change the list of children.
  for (const node of [...stage.children]) node.destroy();
}
