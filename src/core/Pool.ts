interface Pooled {
  /** Called when the object is taken. */
  use?(): void;
  /** Called when the object is given back. */
  free?(): void;
}

/** Keeps spare objects of one kind, so that they need not be made anew. */
export class Pool<T extends Pooled> {
  private readonly spare: T[];

  constructor(
    private readonly create: () => T,
    size: number,
  ) {
    this.spare = Array.from({ length: size }, create);
  }

  alloc(): T {
    const object = this.spare.pop() ?? this.create();
    object.use?.();
    return object;
  }

  free(object: T): void {
    object.free?.();
    this.spare.push(object);
  }

  /** Removes all spare objects, and hands each to the callback. */
  clear(discard: (object: T) => void): void {
    for (const object of this.spare.splice(0)) discard(object);
  }
}
