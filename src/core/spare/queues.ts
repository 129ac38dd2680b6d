// Spare: for work that has to wait for its turn.

/** A value and how urgent it is. */
export class PriorityElement<T> {
  constructor(
    readonly data: T,
    readonly pIdx: number,
  ) {}
}

/** Gives the value with the highest priority first. Values of equal priority come in any order. */
export class PriorityQueue<T> {
  /** A heap: the element at i stands over those at 2i + 1 and 2i + 2. */
  queue: PriorityElement<T>[] = new Array(32);
  size = 0;

  enqueue(data: T, priority = 0): void {
    if (this.size === this.queue.length) this.queue.length = Math.round(1.2 * this.size) + 1;
    const element = new PriorityElement(data, priority);
    let at = this.size++;
    while (at > 0) {
      const parent = (at - 1) >> 1;
      if (priority <= this.queue[parent]!.pIdx) break;
      this.queue[at] = this.queue[parent]!;
      at = parent;
    }
    this.queue[at] = element;
  }

  dequeue(): T | null {
    if (this.size === 0) return null;
    const first = this.queue[0]!;
    const last = this.queue[--this.size]!;
    delete this.queue[this.size];
    if (this.size > 0) this.sink(last);
    return first.data;
  }

  /** Finds a place for the element from the top down. */
  private sink(element: PriorityElement<T>): void {
    let at = 0;
    for (let child = 1; child < this.size; child = 2 * at + 1) {
      if (child + 1 < this.size && this.queue[child + 1]!.pIdx > this.queue[child]!.pIdx) child++;
      if (element.pIdx >= this.queue[child]!.pIdx) break;
      this.queue[at] = this.queue[child]!;
      at = child;
    }
    this.queue[at] = element;
  }

  toString(): string {
    return this.queue
      .slice(0, this.size)
      .map(({ data }) => data)
      .join('');
  }
}

/** First in, first out. */
export class Queue<T> {
  items = new Map<number, T>();
  /** The number that the next added value gets. */
  count = 0;
  /** The number of the front value. */
  lowestCount = 0;

  enqueue(value: T): void {
    this.items.set(this.count++, value);
  }

  dequeue(): T | undefined {
    if (this.isEmpty()) return undefined;
    const value = this.peek();
    this.items.delete(this.lowestCount++);
    return value;
  }

  peek(): T | undefined {
    return this.items.get(this.lowestCount);
  }

  size(): number {
    return this.count - this.lowestCount;
  }

  isEmpty(): boolean {
    return this.size() === 0;
  }

  clear(): void {
    this.items.clear();
    this.count = this.lowestCount = 0;
  }

  toString(): string {
    return [...this.items.values()].join();
  }
}
